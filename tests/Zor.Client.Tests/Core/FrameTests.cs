/*
 * Checks what a running client costs: the memory a quiet frame allocates with thirty monsters
 * about, and the frame rate while the window lacks focus.
 */
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class FrameTests : ClientTest
{
    /// <summary>Flag tests allocate in builds for debugging.</summary>
    internal const long MostBytes = 200;

    [Fact]
    public void A_quiet_frame_in_the_world_leaves_no_garbage()
    {
        Enter();
        for (var id = 100; id < 130; id++) Hear(Spawn(id, Shared.EntityKind.Monster, x: id - 90));
        Assert.InRange(Garbage.Of(() => Frame(), MostBytes), 0, MostBytes);
    }

    [Fact]
    public void A_window_in_the_background_rests()
    {
        Enter();
        Frame();
        // Kept from a frame with focus, because the rate must come back to just this value and not
        // to a fixed one.
        var playing = App.TargetFrameRate;
        Client.OnFocusChanged(false);
        Frame();
        Assert.Equal((5, 0), (App.TargetFrameRate, App.VSync));
        Client.OnFocusChanged(true);
        Frame();
        Assert.Equal(playing, App.TargetFrameRate);
    }
}
