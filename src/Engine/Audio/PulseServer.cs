using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Tempolane.Engine.PulseLibrary;

namespace Tempolane.Engine;

/// <summary>
/// Asks the sound server what SDL doesn't tell: how long it holds our samples back before they are heard, wireless headphones
/// included, and whether it still runs. Has a connection and a thread of its own.
/// </summary>
internal sealed unsafe class PulseServer : IDisposable
{
    private const int StepMicroseconds = 50_000;
    private const double MostSeconds = 2;
    private const int MillisecondsBetweenQuestions = 200;
    private const int UntoldTimes = 5;
    private const string AlwaysSink = "module-always-sink";

    /// <summary>What a server calls the silent output that it makes when it has no other.</summary>
    private static ReadOnlySpan<byte> NoSink => "auto_null"u8;

    private static readonly byte[] OwnId = System.Text.Encoding.UTF8.GetBytes(Environment.ProcessId.ToString(System.Globalization.CultureInfo.InvariantCulture));

    private readonly GCHandle _self;
    private readonly nint _loop;
    private readonly nint _context;
    private readonly ManualResetEventSlim _closing = new();
    private readonly Lock _lock = new();
    private Thread? _thread;
    private bool _hasOutput;
    private bool _hasAlwaysSink;
    private double? _heldBack;
    private int _untold;
    private nint _probe;
    private (double Time, long Taken, double HeldBack)? _latest;
    private volatile bool _isLost;
    private volatile bool _hasRealOutput;

    private PulseServer()
    {
        _loop = NewLoop();
        _context = NewContext(GetApi(_loop), "Tempolane");
        _self = GCHandle.Alloc(this);
    }

    /// <summary>The server has ended, and with it all that SDL plays there.</summary>
    public bool IsLost => _isLost;

    /// <summary>Somebody can hear what is played there.</summary>
    public bool HasRealOutput => _hasRealOutput;

    private nint Self => GCHandle.ToIntPtr(_self);

    private static double Time => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Connects to the server that SDL would play on; null when there is none. One that hangs has no output.</summary>
    public static PulseServer? Connect()
    {
        if (!OperatingSystem.IsLinux() || sizeof(nint) != 8)
        {
            return null;
        }

        PulseServer server;
        try
        {
            server = new PulseServer();
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }

        var end = Time + MostSeconds;
        if (PulseLibrary.Connect(server._context, 0, NoAutospawn, 0) >= 0)
        {
            while (GetState(server._context) != ContextReady && server.Step(end))
            {
            }

            if (!server.IsLost)
            {
                return server;
            }
        }

        server.Dispose();
        return null;
    }

    /// <summary>
    /// SDL crashes when a PulseAudio server has no output at all. The server's own remedy is a module that then makes a silent
    /// one. Nearly every desktop loads it; where it is missing we do. It stays, as other programs may count on it by then.
    /// </summary>
    /// <returns>Whether SDL can play on this server.</returns>
    public bool KeepOutput()
    {
        Ask(GetModules(_context, &HearModule, Self));
        if (!_hasAlwaysSink && Ask(LoadModule(_context, AlwaysSink, 0, &HearLoaded, Self)) && !_hasAlwaysSink)
        {
            Log.Info($"The sound server refuses {AlwaysSink}");
        }

        return Ask(GetServer(_context, &HearServer, Self)) && _hasOutput;
    }

    /// <summary>Begins to measure.</summary>
    /// <param name="taken">Counts the frames that SDL has handed over. Called on another thread.</param>
    /// <param name="block">How many of them the server keeps at a time.</param>
    public void Follow(Func<long> taken, int sampleRate, int block)
    {
        _thread = new Thread(() => Measure(taken, sampleRate, (double)block / sampleRate)) { IsBackground = true, Name = "Sound server" };
        _thread.Start();
    }

    /// <summary>How many of the taken frames were still to be heard at a moment of the steady timer; null when nothing new was measured.</summary>
    public (double Time, long Taken, double HeldBack)? TakeLatest()
    {
        lock (_lock)
        {
            var latest = _latest;
            _latest = null;
            return latest;
        }
    }

    /// <summary>Afterwards nobody asks for taken frames any more.</summary>
    public void Dispose()
    {
        _closing.Set();
        _thread?.Join();
        if (_probe != 0)
        {
            FreeStream(_probe);
        }

        Disconnect(_context);
        FreeContext(_context);
        FreeLoop(_loop);
        _self.Free();
        _closing.Dispose();
    }

    private void Measure(Func<long> taken, int sampleRate, double blockSeconds)
    {
        while (!_closing.Wait(MillisecondsBetweenQuestions) && !_isLost)
        {
            Ask(GetServer(_context, &HearServer, Self));
            _heldBack = null;
            var (before, asked) = (taken(), Time);
            Ask(GetInputs(_context, &HearInput, Self));
            var answered = Time;
            if (_untold >= UntoldTimes)
            {
                _heldBack = AskProbe() + blockSeconds;
            }

            // While the count stands still it belongs to the moment of the answer.
            if (_heldBack is { } seconds && taken() == before)
            {
                lock (_lock)
                {
                    _latest = ((asked + answered) / 2, before, seconds * sampleRate);
                }
            }
        }
    }

    /// <summary>PulseAudio may say 0 when a stream has just begun, PipeWire says it always. Either way it tells nothing.</summary>
    private void HearHeldBack(double seconds)
    {
        if (seconds > 0)
        {
            (_heldBack, _untold) = (seconds, 0);
        }
        else
        {
            _untold++;
        }
    }

    /// <summary>
    /// PipeWire tells how long a stream is on its way only to who plays it, and SDL doesn't ask. So a silent stream of our own
    /// goes the same way. Volume controls don't list it, as it counts as a system sound.
    /// </summary>
    private double? AskProbe()
    {
        if (_probe == 0)
        {
            var properties = ParseProperties("media.role=event");
            _probe = NewStream(_context, "Delay", new SampleFormat(3, AudioSystem.OutputSampleRate, 1), 0, properties);
            FreeProperties(properties);
            if (_probe == 0)
            {
                return null;
            }

            ConnectStream(_probe, 0, new StreamBuffer(uint.MaxValue, uint.MaxValue, 0, uint.MaxValue, uint.MaxValue), 0, 0, 0);
        }

        return Ask(UpdateTiming(_probe, 0, 0)) && GetTiming(_probe) is not 0 and var timing ? *(ulong*)(timing + TimingSinkMicroseconds) / 1e6 : null;
    }

    /// <summary>Waits for the answer to a question; false when none came.</summary>
    private bool Ask(nint operation)
    {
        if (operation == 0)
        {
            _isLost |= GetState(_context) != ContextReady;
            return false;
        }

        var end = Time + MostSeconds;
        while (GetOperationState(operation) == OperationRunning && Step(end))
        {
        }

        var isAnswered = GetOperationState(operation) == OperationDone;
        FreeOperation(operation);
        return isAnswered;
    }

    /// <summary>Lets the library work for a moment; false when there is no use in going on.</summary>
    private bool Step(double end)
    {
        _isLost |= Prepare(_loop, StepMicroseconds) < 0 || Poll(_loop) < 0 || Dispatch(_loop) < 0 || GetState(_context) > ContextReady;
        return !_isLost && Time < end;
    }

    private static PulseServer Of(nint data) => (PulseServer)GCHandle.FromIntPtr(data).Target!;

    private static ReadOnlySpan<byte> Text(nint at) => MemoryMarshal.CreateReadOnlySpanFromNullTerminated(*(byte**)at);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void HearServer(nint context, nint server, nint data)
    {
        if (server != 0)
        {
            var sink = Text(server + ServerDefaultSink);
            Of(data)._hasOutput = !sink.IsEmpty;
            Of(data)._hasRealOutput = !sink.IsEmpty && !sink.SequenceEqual(NoSink);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void HearModule(nint context, nint module, int end, nint data)
    {
        if (end == 0)
        {
            Of(data)._hasAlwaysSink |= Text(module + ModuleName).SequenceEqual("module-always-sink"u8);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void HearLoaded(nint context, uint module, nint data) =>
        Of(data)._hasAlwaysSink = module != uint.MaxValue;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void HearInput(nint context, nint input, int end, nint data)
    {
        if (end != 0 || !MemoryMarshal.CreateReadOnlySpanFromNullTerminated(GetProperty(*(nint*)(input + InputProperties), "application.process.id")).SequenceEqual(OwnId))
        {
            return;
        }

        var microseconds = *(ulong*)(input + InputBufferMicroseconds) + *(ulong*)(input + InputSinkMicroseconds);
        Of(data).HearHeldBack(microseconds / 1e6);
    }
}
