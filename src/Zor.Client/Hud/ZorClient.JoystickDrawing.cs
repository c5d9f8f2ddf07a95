/*
 * Paints the touch joystick's ring and knob, paler while it rests.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    void DrawJoystick(Rect ring)
    {
        var color = Gui.Color;
        Gui.Color = color.WithAlpha(_joystick.Active ? 1 : 0.55f);
        Gui.DrawSprite(ring, ArtLibrary.Bundled("Ui/Common", "joystick_base"));
        // A quarter comes off each side: a ring 120 wide gets a centred knob of 60.
        var knob = ring.Grown(-ring.Width / 4);
        if (_joystick.Active) knob = knob.Moved(_joystick.OffsetX, _joystick.OffsetY);
        Gui.DrawSprite(knob, ArtLibrary.Bundled("Ui/Common", "joystick_knob"));
        // The colour is shared by later drawing, so it is put back.
        Gui.Color = color;
    }
}
