using System.Text;

namespace Tempolane.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The log: writes to the console, the log file and any listeners.</summary>
public static class Log
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<string> Said = [];
    private static FileStream? _file;
    private static int _missing;

    /// <summary>Raised for every line, also on other threads.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Continues a log that is there already.</summary>
    public static void OpenFile(string path)
    {
        lock (Gate)
        {
            _file?.Dispose();
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            _file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            _missing = 0;
        }
    }

    public static void CloseFile()
    {
        lock (Gate)
        {
            _file?.Dispose();
            _file = null;
        }
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(string what, Exception failure) => Write(LogLevel.Error, $"{what}: {failure}");

    /// <summary>For what would repeat every frame: the same text is written once.</summary>
    public static void Once(LogLevel level, string text)
    {
        lock (Gate)
        {
            if (!Said.Add(text))
            {
                return;
            }
        }

        Write(level, text);
    }

    /// <summary>Clears the log-once set.</summary>
    internal static void Forget()
    {
        lock (Gate)
        {
            Said.Clear();
        }
    }

    private static void Write(LogLevel level, string text)
    {
        var line = $"{DateTime.Now:HH:mm:ss.fff} {level} {text}";
        lock (Gate)
        {
            try
            {
                _file?.Write(Encoding.UTF8.GetBytes((_missing > 0 ? $"({_missing} lines could not be written){Environment.NewLine}" : "") + line + Environment.NewLine));
                _missing = 0;
            }
            catch (IOException)
            {
                // A full disk must not turn a log line into a crash, and it may have room again for the next one.
                _missing++;
            }
        }

        Terminal.Report(line);
        Written?.Invoke(level, text);
    }
}
