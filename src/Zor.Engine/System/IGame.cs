namespace Zor.Engine;

/// <summary>What the host calls, in this order each frame: canvas events, FrameTick, routines, LateFrameTick, painting, DrawGui once an event.</summary>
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
