namespace Zor.Client;

/// <summary>A title of the player, as the server told it last.</summary>
/// <param name="EndsAt">Real time; 0 for never.</param>
/// <param name="Picks">The <see cref="TitleRules.PickCount"/> bonuses chosen, as places among those that the title offers.</param>
public sealed record OwnedTitle(ushort Id, double EndsAt, byte[] Picks)
{
    /// <summary>Null when the game's data don't know the title.</summary>
    public GoodsTitleUse? Definition => GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGetTitle(Id, out var title) ? title : null;

    public static OwnedTitle[] Read(TitleStatePacket state, double now)
    {
        var titles = new OwnedTitle[state.Titles.Length];
        for (var i = 0; i < titles.Length; i++)
        {
            var seconds = state.SecondsLeft[i];
            titles[i] = new OwnedTitle(
                state.Titles[i], seconds == 0 ? 0 : now + seconds, state.Picks.AsSpan(TitleRules.PickCount * i, TitleRules.PickCount).ToArray());
        }

        return titles;
    }
}
