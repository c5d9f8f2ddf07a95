/*
 * Checks that graphics saving, once set, is kept by the running client: writing the stored
 * preference directly and running a frame changes nothing. SetGraphicsSaving takes effect at once,
 * without a frame, and moves the world camera's scale between 0.5 and 1.
 */
using System.Runtime.CompilerServices;
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class GraphicsChoiceTests : ClientTest
{
    [Fact]
    public void The_choice_of_another_game_with_the_same_preferences_leaves_this_one_as_it_is_painted()
    {
        Enter();
        SetGraphicsSaving(Client, true);
        Preferences.SetInt("zor.gfx.saving", 0);
        Frame();
        Assert.True(GraphicsSaving(Client));
        Assert.Equal(0.5f, WorldCamera.Scale);
        SetGraphicsSaving(Client, false);
        Assert.False(GraphicsSaving(Client));
        Assert.Equal(1, WorldCamera.Scale);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "get_GraphicsSaving")] static extern bool GraphicsSaving(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SetGraphicsSaving")] static extern void SetGraphicsSaving(ZorClient client, bool on);
}
