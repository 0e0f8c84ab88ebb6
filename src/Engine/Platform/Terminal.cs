using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>The terminal, pipe or file that the program was started with. It may be closed, read-only or full.</summary>
public static class Terminal
{
    private const int Output = 1;
    private const int Errors = 2;

    /// <summary>Call it before anything is written.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
        {
            // A program with windows has no console there, not even that of the terminal which started it.
            const uint parent = uint.MaxValue;
            _ = AttachConsole(parent);
            return;
        }

        if (!IsInherited(Output))
        {
            Console.SetOut(TextWriter.Null);
        }

        if (!IsInherited(Errors))
        {
            Console.SetError(TextWriter.Null);
        }
    }

    /// <summary>Writes to the error output if anybody listens there.</summary>
    public static void Report(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The terminal was closed, or the file is full or read-only. The game goes on, and may be saving.
        }
    }

    /// <summary>Lets go of it for good. Otherwise what outlives the program, as its error box may, keeps the reader of a pipe waiting.</summary>
    public static void Leave()
    {
        if (OperatingSystem.IsWindows())
        {
            return;
        }

        using var nowhere = File.OpenHandle("/dev/null", FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        foreach (var descriptor in (int[])[Output, Errors])
        {
            if (IsInherited(descriptor))
            {
                _ = Duplicate((int)nowhere.DangerousGetHandle(), descriptor);
            }
        }
    }

    /// <summary>A closed output's number goes to the next file that is opened, here a pipe of the runtime. Only what the program was started with survives a start of another one.</summary>
    private static bool IsInherited(int descriptor)
    {
        const int getFlags = 1, closeOnExec = 1;
        return Control(descriptor, getFlags) is var flags and >= 0 && (flags & closeOnExec) == 0;
    }

    [DllImport("kernel32")]
    private static extern int AttachConsole(uint process);

    [DllImport("libc", EntryPoint = "fcntl")]
    private static extern int Control(int descriptor, int command);

    [DllImport("libc", EntryPoint = "dup2")]
    private static extern int Duplicate(int from, int to);
}
