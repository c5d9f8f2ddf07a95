namespace Zor.Client;

public sealed partial class ZorClient
{
    VipDto? _vip;
    bool _vipWanted, _vipBusy;
    double _vipFetchedAt = -999;
    int _vipGeneration;

    FirstTopUpDto? _firstTopUp;
    bool _firstTopUpWanted, _firstTopUpBusy;
    int _firstTopUpGeneration;

    IEnumerator LoadVip(int generation)
    {
        (_vipBusy, _vipWanted) = (true, false);
        if (_vip == null) _vipPanel.SetLoading();
        VipDto? vip = null;
        yield return AuthApi.GetVip(AuthUrl, _loginToken, ServerId, answer => vip = answer, null);
        if (generation != _vipGeneration) yield break;
        _vipBusy = false;
        if (vip == null)
        {
            _vipPanel.SetError(Loc.T("Không tải được thông tin VIP."));
            yield break;
        }

        (_vip, _vipFetchedAt) = (vip, Clock.RealTime);
        _vipPanel.SetVip(vip);
    }

    void TickFirstTopUp()
    {
        if (_firstTopUpPanel.TakeRetry()) _firstTopUpWanted = true;
        if (_firstTopUpPanel.TakeTopUp())
        {
            _firstTopUpPanel.Close();
            _topUp.Open();
        }

        if (!_firstTopUpWanted || _firstTopUpBusy || _loginToken.Length == 0) return;
        Routines.Start(LoadFirstTopUp(_firstTopUpGeneration));
    }

    IEnumerator LoadFirstTopUp(int generation)
    {
        (_firstTopUpBusy, _firstTopUpWanted) = (true, false);
        if (_firstTopUp == null) _firstTopUpPanel.SetLoading();
        FirstTopUpDto? gift = null;
        yield return AuthApi.GetFirstTopUp(AuthUrl, _loginToken, ServerId, answer => gift = answer, null);
        if (generation != _firstTopUpGeneration) yield break;
        _firstTopUpBusy = false;
        _firstTopUp = gift ?? _firstTopUp;
        if (gift != null) _firstTopUpPanel.SetData(gift);
        else _firstTopUpPanel.SetError(Loc.T("Không tải được thông tin quà nạp lần đầu."));
    }
}
