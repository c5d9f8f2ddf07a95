namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Makes the next frame apply its pacing anew.</summary>
    const int Unpaced = int.MinValue;
    const int Unlimited = -1;
    const int MinimizedFrameRate = 5, BackgroundFrameRate = 5, SoftwareBackgroundFrameRate = 10;
    const int OutsideGameFrameRate = 30, WeakMachineFrameRate = 30;

    int _pacedRate = Unpaced;

    /// <summary>The v-sync count before the first change; negative until then.</summary>
    int _focusedVSync = -1;
    bool _minimizedNoDraw;

    /// <summary>No more frames than the player can see or the machine can bear.</summary>
    void PaceDesktop()
    {
        if (App.IsHandheld) return;
        if (_minimizedNoDraw != DesktopWindow.Minimized)
        {
            _minimizedNoDraw = DesktopWindow.Minimized;
            if (_camera != null) _camera.Enabled = !_minimizedNoDraw;
        }

        var rate = WantedFrameRate();
        if (rate == _pacedRate) return;
        _pacedRate = rate;
        if (_focusedVSync < 0) _focusedVSync = App.VSync;
        App.VSync = rate == Unlimited ? _focusedVSync : 0;
        App.TargetFrameRate = rate;
    }

    int WantedFrameRate()
    {
        if (_minimizedNoDraw) return MinimizedFrameRate;
        if (!DesktopWindow.Focused) return GraphicsSaving ? SoftwareBackgroundFrameRate : BackgroundFrameRate;
        if (GraphicsSaving || _flow.Screen != AppScreen.Playing) return OutsideGameFrameRate;
        return WeakMachine ? WeakMachineFrameRate : Unlimited;
    }
}
