namespace Zor.Client;

/// <summary>The model of the scripture library.</summary>
public sealed class ScriptureBoard
{
    public static string Describe(ScriptureResult result, string skillName) => result == ScriptureResult.State ? "" : result.ToString();
}
