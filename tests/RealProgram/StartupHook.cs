using System.Runtime.Loader;
using Tempolane.Tests;

/// <summary>The runtime calls this before the game's <c>Main</c> when <see cref="GameProcess"/> starts it. It fixes the names, and allows no namespace.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        // The game's list of libraries does not know those of the tests, which lie beside it.
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            Path.Combine(AppContext.BaseDirectory, name.Name + ".dll") is var path && File.Exists(path) ? context.LoadFromAssemblyPath(path) : null;
        ProgramScript.Attach();
    }
}
