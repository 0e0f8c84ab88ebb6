using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>A logout, a closed terminal and "kill" end a program as its own way out does, so that what is open gets saved.</summary>
public sealed class CloseSignals : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    private readonly ManualResetEventSlim _hasClosed = new();
    private readonly PosixSignalRegistration[] _registrations;
    private readonly Action _close;

    /// <param name="close">Asks the program to close. It is called on another thread.</param>
    public CloseSignals(Action close)
    {
        _close = close;
        _registrations = Array.ConvertAll([PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Take));
    }

    /// <summary>The first one that came.</summary>
    public PosixSignal? Received { get; private set; }

    /// <summary>Everything is saved.</summary>
    public void Dispose()
    {
        _hasClosed.Set();
        Array.ForEach(_registrations, static registration => registration.Dispose());
    }

    private void Take(PosixSignalContext context)
    {
        // Who presses Ctrl and C again does not want to wait.
        if (context.Signal == PosixSignal.SIGINT && Received == PosixSignal.SIGINT)
        {
            return;
        }

        context.Cancel = true;
        Received ??= context.Signal;
        _close();
        if (OperatingSystem.IsWindows() && context.Signal != PosixSignal.SIGINT)
        {
            // There the program ends with this call.
            _hasClosed.Wait(Patience);
        }
    }
}
