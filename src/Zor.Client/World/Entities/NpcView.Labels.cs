/*
 * Writes people's names over their heads, and a quest sign above a name when its mark calls for
 * one. Each pass also stores the name's rectangle in the person's Label, so that clicks are
 * matched with what was last drawn. LabelPoint picks the spot in the world, and the band decides
 * whether the name finds room.
 */
namespace Zor.Client;

public sealed partial class NpcView
{
    const float LabelSize = 14, LeastLabelWidth = 160, QuestSignSize = 26, LabelPad = 0.35f;

    static readonly Outline NpcOutline = new(Color.FromBytes(42, 40, 0));
    static readonly Vector3 LabelOffset = new(0, 2.8f, 0);
    static readonly Color QuestSignShadow = new(0, 0, 0, 0.7f), QuestSignColor = new(1, 0.85f, 0.1f), QuestSignGray = new(0.7f, 0.7f, 0.72f);

    /// <summary>Draws the names, and a sign over those who have to do with a quest.</summary>
    public void DrawLabels(Camera? camera, Func<NpcDefinition, NpcQuestMark>? markOf, WorldBand band)
    {
        foreach (var person in _people)
        {
            // Cleared first, so that every early exit below leaves an empty rectangle instead of
            // the one from the last pass.
            person.Label = default;
            if (camera == null || !WorldCamera.TryToGui(camera, LabelPoint(person, camera), out var point)) continue;
            var name = person.Npc.DisplayName;
            var written = band.Width(name, LabelSize);
            var line = new Rect(point.X - written / 2, point.Y - 18, written, 20);
            // A name that doesn't show takes no clicks, and no sign hangs there alone.
            if (!band.MakeRoom(ref line)) continue;
            // Worked out only now, because MakeRoom takes the line by reference and may change it.
            // The label is wider than the room asked for: at least 160, however short the name.
            var width = MathF.Max(LeastLabelWidth, written + 8);
            person.Label = new(line.Center.X - width / 2, line.Y, width, 20);
            band.Text(person.Label, name, LabelSize, NpcColor, TextAnchor.UpperCenter, NpcOutline);

            var mark = markOf?.Invoke(person.Npc) ?? NpcQuestMark.None;
            if (mark == NpcQuestMark.None) continue;
            var above = new Rect(person.Label.X, person.Label.Y - 30, width, 30);
            band.Text(above.Moved(1, 1), QuestLog.Sign(mark), QuestSignSize, QuestSignShadow, TextAnchor.MiddleCenter);
            band.Text(above, QuestLog.Sign(mark), QuestSignSize, QuestLog.Bright(mark) ? QuestSignColor : QuestSignGray, TextAnchor.MiddleCenter);
        }
    }

    static Vector3 LabelPoint(Person person, Camera camera)
    {
        if (person.Picture?.Sprite is not { } sprite) return person.Anchor + LabelOffset;
        // The tallest crown so far is kept, so the name doesn't bob as the frames change.
        person.LabelHeight = MathF.Max(person.LabelHeight, sprite.Crown);
        return person.Anchor + camera.Object.Up * (person.LabelHeight + LabelPad);
    }
}
