/*
 * Draws the portrait of the current choice and uses the time it is on show to bake the others
 * ahead. Draw renders the current look, then PrebakeNext walks Candidates, likeliest first, and
 * tries the first one not baked yet. A walk that finds none sets _complete, which ends the search
 * until Clear. The choice must have a faction and a base class by then.
 */
namespace Zor.Client;

/// <summary>
/// The portraits of the character screen. While one is shown, those that the next press would bring are made, one a frame, and
/// then all others, so that no press has to wait.
/// </summary>
public sealed class PortraitShelf
{
    const double RetrySeconds = 0.5;

    readonly CharacterPortrait _portrait = new(remember: true);
    /// <summary>
    /// Nulls are kept too, so a combination without a look is asked for only once.
    /// </summary>
    readonly Dictionary<(FactionId, Sex, BaseClassId), AvatarLook?> _looks = [];
    bool _complete;
    double _nextTry;

    public void Clear()
    {
        _portrait.Dispose();
        _looks.Clear();
        _complete = false;
    }

    public void Draw(CharacterChoice choice, Rect box, float scale, float footMargin)
    {
        if (Gui.Current is not { Type: EventType.Repaint }) return;
        _portrait.Render(Look(choice.Faction!, choice.Sex, choice.BaseClass!), true);
        _portrait.DrawAnchored(box, scale, footMargin);
        if (!_complete && Clock.Unscaled >= _nextTry) PrebakeNext(choice);
    }

    void PrebakeNext(CharacterChoice choice)
    {
        foreach (var (faction, sex, baseClass) in Candidates(choice))
        {
            if (Look(faction, sex, baseClass) is not { } look || _portrait.IsBaked(look)) continue;
            // A failed try puts the next one off by half a second. The walk stops either way, so a
            // frame tries one portrait at most.
            if (!_portrait.Prebake(look)) _nextTry = Clock.Unscaled + RetrySeconds;
            return;
        }

        _complete = true;
    }

    static IEnumerable<(IdEntry<FactionId> Faction, Sex Sex, IdEntry<BaseClassId> BaseClass)> Candidates(CharacterChoice choice)
    {
        var (factions, classes) = (choice.Factions, choice.BaseClasses);
        var (faction, baseClass, sex) = (choice.Faction!, choice.BaseClass!, choice.Sex);
        yield return (faction, sex == Sex.Male ? Sex.Female : Sex.Male, baseClass);
        // Steps to the next and the previous entry, wrapping round: of 5 factions at index 3,
        // steps 1 and 4 give 4 and 2.
        foreach (var step in (int[])[1, factions.Count - 1])
            yield return (factions[(choice.FactionIndex + step) % factions.Count], sex, baseClass);
        foreach (var step in (int[])[1, classes.Count - 1])
            yield return (faction, sex, classes[(choice.BaseClassIndex + step) % classes.Count]);
        // This repeats the combinations above, which does no harm, as PrebakeNext passes over what
        // is baked.
        foreach (var any in factions)
            foreach (var either in (Sex[])[Sex.Male, Sex.Female])
                foreach (var one in classes)
                    yield return (any, either, one);
    }

    AvatarLook? Look(IdEntry<FactionId> faction, Sex sex, IdEntry<BaseClassId> baseClass)
    {
        var key = (faction.Id, sex, baseClass.Id);
        if (!_looks.TryGetValue(key, out var look))
            _looks[key] = look = AvatarPreview.Look(faction.Key, baseClass.Key, SexNames.Key(sex));
        return look;
    }
}
