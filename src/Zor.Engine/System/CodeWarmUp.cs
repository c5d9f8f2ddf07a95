using System.Reflection;
using System.Runtime.CompilerServices;

namespace Zor.Engine;

/// <summary>
/// A method is compiled when it first runs. The first sight of the world calls thousands, which would stop the picture for a
/// quarter of a second, so a worker compiles them all while the player signs in.
/// </summary>
static class CodeWarmUp
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    public static void Start(params Assembly[] assemblies) => Task.Factory.StartNew(
        () => Log.Try("Compiling ahead", assemblies, static assemblies =>
        {
            foreach (var assembly in assemblies) Compile(assembly);
        }),
        TaskCreationOptions.LongRunning);

    public static void Compile(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            // What is generic has no code before somebody says of what; that of a delegate is the runtime's own.
            if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))) continue;
            foreach (var method in type.GetMethods(Own)) Compile(method);
            foreach (var constructor in type.GetConstructors(Own)) Compile(constructor);
        }
    }

    static void Compile(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters || method.Attributes.HasFlag(MethodAttributes.PinvokeImpl)) return;
        RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
