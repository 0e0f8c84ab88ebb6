using Tempolane.Engine;

namespace Vay;

/// <summary>The last place that hears of a failure nobody caught: it goes to the log file.</summary>
public static class UnhandledExceptionHandler
{
    private static bool _isSetUp;

    public static void Setup()
    {
        if (_isSetUp)
        {
            return;
        }

        _isSetUp = true;
        AppDomain.CurrentDomain.UnhandledException += HandleException;
        TaskScheduler.UnobservedTaskException += (sender, failure) =>
        {
            Log.Error("A task failed unobserved", failure.Exception);
            failure.SetObserved();
        };
    }

    public static void HandleException(object? sender, UnhandledExceptionEventArgs failure) => Log.Error($"An unhandled failure: {failure.ExceptionObject}");
}
