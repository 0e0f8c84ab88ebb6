using System.Collections.Concurrent;

namespace Tempolane.Engine;

/// <summary>Names a missing or damaged sound once, however often it is asked for.</summary>
internal static class AudioLog
{
    private static readonly ConcurrentDictionary<string, bool> _said = new();

    public static void Once(string message)
    {
        if (_said.TryAdd(message, true))
        {
            Console.Error.WriteLine(message);
        }
    }
}
