namespace Zor.Engine.Tests;

public class CodeWarmUpTests
{
    /// <summary>The engine has what can't be compiled ahead: delegates, native calls, generic and abstract methods.</summary>
    [Fact]
    public void CompilesWhatHasCode() => CodeWarmUp.Compile(typeof(CodeWarmUp).Assembly);
}
