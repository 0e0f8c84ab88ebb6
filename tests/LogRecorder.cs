/*
 * Subscribes to the log's event when built and unsubscribes on Dispose, so a test holds it in a
 * using. A line is kept only at the least level or above, and only while the test that built the
 * recorder is current. One lock guards both the writing and the copy that Lines returns.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests;

/// <summary>Records what the game logs during one test. Lines from background work of earlier tests are ignored.</summary>
public sealed class LogRecorder : IDisposable
{
    private readonly string? _test = TestContext.Current.Test?.UniqueID;
    private readonly LogLevel _least;
    private readonly List<string> _lines = [];

    public LogRecorder(LogLevel least = LogLevel.Info)
    {
        _least = least;
        Log.Written += Hear;
    }

    public IReadOnlyList<string> Lines
    {
        get
        {
            lock (_lines)
            {
                return [.. _lines];
            }
        }
    }

    public void Dispose() => Log.Written -= Hear;

    private void Hear(LogLevel level, string text)
    {
        if (level >= _least && TestContext.Current.Test?.UniqueID == _test)
        {
            lock (_lines)
            {
                _lines.Add(text);
            }
        }
    }
}
