namespace Zor.Client;

/// <summary>A small question above all windows. It has the keyboard while it is open, and one is open at a time.</summary>
interface IPrompt
{
    bool Visible { get; }
    void Close();
    void Draw();
}
