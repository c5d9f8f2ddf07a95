/*
 * Handles the choice of a title and its picks, grants titles and notices when one runs out. The
 * title in force is worked out from the clock, while ShownTitle remembers the one last announced.
 * Tick compares the two, and Show brings them together, recalculates the player and tells both him
 * and his viewers.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Titles: which are owned, which is shown, and the bonuses picked of it.</summary>
sealed class TitleFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// The time before which Tick does not compare titles again.
    /// </summary>
    double _lookAt;

    public override void Register(Handlers on) => on.On<TitleIntentPacket>((player, intent) =>
    {
        var now = GameTicket.UtcNow;
        var rejection = TitleRejection.None;
        switch (intent.Action)
        {
            case TitleAction.Unselect:
                player.Titles.Unselect();
                break;
            // The guard itself performs the selection. On success no case matches, and rejection
            // stays None; the body runs only on failure. SetPicks below works the same way.
            case TitleAction.Select when !player.Titles.Select(intent.Title, now):
                rejection = TitleRejection.NotOwned;
                break;
            // A failure has two possible causes, so ownership is asked afterwards to tell BadPicks
            // from NotOwned.
            case TitleAction.SetPicks
                when !player.Titles.SetPicks(intent.Title, intent.Picks, OptionsOf(intent.Title).Count, now):
                rejection = player.Titles.Owns(intent.Title, now) ? TitleRejection.BadPicks : TitleRejection.NotOwned;
                break;
        }

        Show(player, rejection);
    });

    /// <summary>
    /// Setting ShownTitle here keeps the next Tick from taking the title for a change.
    /// </summary>
    public override void Enter(Player player)
    {
        player.ShownTitle = player.Title;
        SendState(player, TitleRejection.None);
    }

    /// <summary>A title whose time is up is taken off, and its bonuses with it.</summary>
    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + 1;
        foreach (var player in World.Players)
            if (player.ShownTitle != player.Title) Show(player, TitleRejection.NotOwned);
    }

    /// <summary>
    /// Returns false when the title book refuses the grant, and then nothing is announced.
    /// </summary>
    public bool Grant(Player player, GoodsTitleUse title)
    {
        if (!player.Titles.Grant(title.Id, title.Days, GameTicket.UtcNow, title.Stats.Count)) return false;
        Show(player, TitleRejection.None);
        return true;
    }

    /// <summary>
    /// ShownTitle must be updated here, or Tick would announce the same change on each pass.
    /// </summary>
    void Show(Player player, TitleRejection rejection)
    {
        player.ShownTitle = player.Title;
        player.Recalculate();
        SendState(player, rejection);
        player.Zone.SendToViewers(player, new EntityTitlePacket { EntityId = player.Id, Title = player.Title });
    }

    /// <summary>
    /// An unknown title has no options, so SetPicks is given a count of 0. Picks are indexes into
    /// this list.
    /// </summary>
    IReadOnlyList<TitleStatOption> OptionsOf(ushort title) =>
        World.Content.Goods.TryGetTitle(title, out var card) ? card.Stats : [];

    static void SendState(Player player, TitleRejection rejection)
    {
        // Titles and SecondsLeft are built from the same list, so equal indexes belong together.
        // Picks follows the same title order, and a title without picks adds nothing to it.
        var titles = new List<(ushort Title, long Until)>();
        player.Titles.CopyValid(GameTicket.UtcNow, titles);
        player.Send(new TitleStatePacket
        {
            Active = player.Title,
            Rejection = rejection,
            Titles = [.. titles.Select(title => title.Title)],
            SecondsLeft = [.. titles.Select(title => MountFeature.Left(title.Until))],
            Picks = [.. titles.SelectMany(title => player.Titles.Picks(title.Title) ?? [])],
        });
    }
}

sealed partial class Player
{
    TitleBook? _titles;

    /// <summary>
    /// Parsed from Data on first use and then kept, so later calls work on the same book.
    /// </summary>
    public TitleBook Titles => _titles ??= TitleBook.Parse(Data.Titles);

    /// <summary>
    /// Asks the clock on each read, so it can change without any call. TitlePercent reads this
    /// value rather than ShownTitle.
    /// </summary>
    public ushort Title => Titles.Usable(GameTicket.UtcNow);

    /// <summary>The title that others see, and whose bonuses count.</summary>
    public ushort ShownTitle { get; set; }

    /// <summary>What the picks of the shown title add to a stat, in percent.</summary>
    int TitlePercent(string stat) =>
        Title is var title and not 0 && World.Content.Goods.TryGetTitle(title, out var card)
            ? (Titles.Picks(title) ?? []).Where(pick => pick < card.Stats.Count)
                .Select(pick => card.Stats[pick])
                .Where(option => TitleRules.StatKeys[option.Stat] == stat)
                .Sum(option => option.Percent)
            : 0;
}
