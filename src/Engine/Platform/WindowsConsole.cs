using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>On Windows a program with windows has no console, not even that of the terminal which started it.</summary>
public static class WindowsConsole
{
    private const uint Parent = uint.MaxValue;

    /// <summary>Writes to the terminal that started the program, if one did. Call it before anything is written.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
        {
            _ = AttachConsole(Parent);
        }
    }

    [DllImport("kernel32")]
    private static extern int AttachConsole(uint process);
}
