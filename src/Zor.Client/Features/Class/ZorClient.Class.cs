/*
 * Carries choices from the two class windows to the server and the answers back. The tick methods
 * collect a choice once and send it as an intent. A branch counts as taken when the character's
 * own role becomes WantedRole, and only its refusal is applied as an answer; the card gets a
 * result for either outcome.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly ClassAdvancePanel ClassAdvance = new();
        public readonly ClassChangePanel ClassChange = new();

        /// <summary>The branch just asked for; none when the answer is known.</summary>
        public RoleId WantedRole;
    }

    void TickClassAdvance()
    {
        // Without the first test a character that has no role yet would match an empty wish and be
        // congratulated.
        if (!_connection.WantedRole.IsNone && Me?.Role == _connection.WantedRole)
        {
            ShowNotice(Loc.T("Đã chuyển sang phái ") + IdCatalog.Current.Roles.DisplayName(_connection.WantedRole) + Loc.T(". Chiêu mới đợi trong bảng Kỹ năng."));
            _connection.WantedRole = RoleId.None;
        }

        // Refreshed here because the level may rise while the window is open.
        if (Me is { } me) _connection.ClassAdvance.Level = me.Level;
        var role = _connection.ClassAdvance.TakeChoice();
        if (role.IsNone) return;
        SendClassAdvance(role);
        _connection.WantedRole = role;
        _connection.ClassAdvance.Close();
    }

    void ApplyClassAdvanceRejected(ClassAdvanceRejection reason)
    {
        _connection.WantedRole = RoleId.None;
        _connection.ClassAdvance.Failure = ClassAdvancePanel.Describe(reason);
        // The window was closed when the choice was sent, so this notice is what tells the player.
        ShowNotice(_connection.ClassAdvance.Failure);
    }

    void SendClassAdvance(RoleId role)
    {
        if (!role.IsNone) Send(new ClassAdvanceIntentPacket { Role = role });
    }

    void UseClassCard(GoodsDefinition card, GoodsUse use)
    {
        if (Me is not { } me) return;
        // Both obstacles are told before the window opens, the level first.
        if (me.Level < use.NeedLevel) ShowNotice(LevelWanted(card, use));
        else if (ClassChangePanel.IsHiddenRole(me.Role)) ShowNotice(ClassChangePanel.Describe(ClassChangeResult.UsingScriptureClass, ""));
        else _connection.ClassChange.Open(me.Faction, me.Role);
    }

    void TickClassChange()
    {
        var role = _connection.ClassChange.TakeChoice();
        if (!role.IsNone && MyEntityId != 0) Send(new ClassChangeIntentPacket { Role = role });
    }

    void ApplyClassChange(ClassChangeResultPacket change) => ApplyClassChangeResult(change.Result, change.Role, change.ItemName);

    void ApplyClassChangeResult(ClassChangeResult result, RoleId role, string itemName)
    {
        var classChange = _connection.ClassChange;
        // Ends the wait for either outcome, so that after a refusal the window, which stays open,
        // lets the player choose again.
        classChange.Answer.Answered();
        if (result != ClassChangeResult.Ok)
        {
            classChange.Failure = ClassChangePanel.Describe(result, itemName);
            ShowNotice(classChange.Failure);
            return;
        }

        classChange.Close();
        var name = IdCatalog.IsLoaded ? IdCatalog.Current.Roles.DisplayName(role) : "";
        ShowNotice(Loc.T("Đã chuyển sang phái ") + name + Loc.T(". Mở bảng Kỹ năng để học lại chiêu."));
    }
}
