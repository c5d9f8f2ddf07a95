namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly FirstTopUp FirstTopUp = new();
    }

    /// <summary>The gift for the first top-up.</summary>
    internal sealed class FirstTopUp
    {
        public readonly FirstTopUpPanel Panel = new();

        /// <summary>None until the account service has told of it.</summary>
        public FirstTopUpDto? Gift;
        public bool Wanted, Busy;
    }

    void TickFirstTopUp()
    {
        var first = _character.FirstTopUp;
        if (first.Panel.TakeRetry()) first.Wanted = true;
        if (first.Panel.TakeTopUp())
        {
            first.Panel.Close();
            _character.TopUp.Panel.Open();
        }

        if (first is { Wanted: true, Busy: false } && _loginToken.Length > 0) Routines.Start(LoadFirstTopUp(first));
    }

    IEnumerator LoadFirstTopUp(FirstTopUp first)
    {
        (first.Busy, first.Wanted) = (true, false);
        if (first.Gift == null) first.Panel.SetLoading();
        FirstTopUpDto? gift = null;
        yield return AskService(url => AuthApi.GetFirstTopUp(url, _loginToken, ServerId, answer => gift = answer, null));
        first.Busy = false;
        first.Gift = gift ?? first.Gift;
        if (gift != null) first.Panel.SetData(gift);
        else first.Panel.SetError(Loc.T("Không tải được thông tin quà nạp lần đầu."));
    }
}
