using System.Diagnostics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A run of the program with "--scene": opens the preview and decides the exit code.</summary>
internal sealed class PreviewRun : IDisposable
{
    /// <summary>Short frames while loading, so that no timeout in game time runs out while a file is read.</summary>
    private const double LoadingFrame = 1.0 / 240;
    private static readonly TimeSpan LongestOpening = TimeSpan.FromSeconds(60);

    private readonly LaunchOptions _options;
    private string? _failure;
    private string? _firstError;
    private bool _isRequestWrong;

    public PreviewRun(LaunchOptions options)
    {
        _options = options;
        Log.Written += NoteError;
    }

    /// <summary>Without a window it returns when the screen is open, so that "--frames" counts from there.</summary>
    public void Open(string request)
    {
        if (LiveTrial.Handles(request))
        {
            LiveTrial.Open(ScenePreview.TakeArguments(request), playsItself: _options.Offscreen);
            return;
        }

        var opening = OpenAsync(new Preview(request));
        var watch = Stopwatch.StartNew();
        FrameDrawing.IsSuspended = true;
        while (_options.Offscreen && !opening.IsCompleted && _failure == null)
        {
            Loop.Current.RunFrame(LoadingFrame);
            Thread.Sleep(1);
            if (watch.Elapsed > LongestOpening)
            {
                Fail($"it did not open within {LongestOpening.TotalSeconds} seconds");
            }
        }

        FrameDrawing.IsSuspended = false;
    }

    /// <summary>The exit code, with a line that says why: 2 for a request that no sample takes, 1 when the scene did not open or an offscreen run logged an error.</summary>
    public int Finish()
    {
        if (_options is { Offscreen: true, Scene: not null })
        {
            foreach (var fault in ShownUi.TextFaults())
            {
                Log.Warning(fault);
            }
        }

        var problem = _failure ?? (_options.Offscreen && _firstError != null ? $"an error was logged: {_firstError}" : null);
        if (problem == null)
        {
            return 0;
        }

        Terminal.Report(_options.Scene == null ? $"The run failed: {problem}" : $"The preview of {_options.Scene} failed: {problem}");
        return _isRequestWrong ? Program.WrongArguments : 1;
    }

    public void Dispose() => Log.Written -= NoteError;

    private async Task OpenAsync(Preview preview)
    {
        try
        {
            if (preview.NeedsGame)
            {
                await Preview.StartGameAsync(isSamplePlayer: _options.Data == null);
                await preview.OpenAsync();
            }
            else if (ScenePreview.Open(_options.Scene!) == null)
            {
                Fail("it did not open");
            }
        }
        catch (Exception failure)
        {
            _isRequestWrong = failure is PreviewException && _firstError == null;
            if (failure is not PreviewException)
            {
                Log.Error("The sample failed", failure);
            }

            Fail(failure.Message);
        }
    }

    private void Fail(string reason)
    {
        _failure ??= reason;
        GameExit.Quit();
    }

    private void NoteError(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            _firstError ??= text.Split('\n')[0].TrimEnd();
        }
    }
}
