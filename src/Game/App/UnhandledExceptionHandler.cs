/*
 * Registers process-wide hooks once that write uncaught exceptions and failures of unobserved
 * tasks to the log.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The last place that hears of a failure nobody caught: it goes to the log file.</summary>
public static class UnhandledExceptionHandler
{
    private static bool _isSetUp;

    public static void Setup()
    {
        // A second registration would log the same failure twice.
        if (_isSetUp)
        {
            return;
        }

        _isSetUp = true;
        AppDomain.CurrentDomain.UnhandledException += HandleException;
        TaskScheduler.UnobservedTaskException += (sender, failure) =>
        {
            failure.SetObserved();
            // Flattened, so cancellations nested in aggregates are recognised; one real failure
            // among them gets the whole exception logged.
            if (!failure.Exception.Flatten().InnerExceptions.All(static inner => inner is OperationCanceledException))
            {
                Log.Error("A task failed unobserved", failure.Exception);
            }
        };
    }

    public static void HandleException(object? sender, UnhandledExceptionEventArgs failure) => Log.Error($"An unhandled failure: {failure.ExceptionObject}");
}
