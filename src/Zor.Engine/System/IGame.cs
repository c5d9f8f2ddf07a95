namespace Zor.Engine;

/// <summary>What the host calls, in this order each frame: DrawGui for each input event, FrameTick, routines, LateFrameTick, painting with DrawGui.</summary>
public interface IGame
{
    void Start();
    void FrameTick();
    void LateFrameTick();
    void DrawGui();
    void OnPause(bool paused);
    void OnFocusChanged(bool focused);
    void Shutdown();
}
