/*
 * Binds the native calls, constants and argument structures with which PulseServer talks to the
 * sound server. A loop drives a context, and the context carries questions and streams. A question
 * returns an operation at once, but its answer arrives only while the loop is stepped, in a
 * callback on the stepping thread. The offsets are added to raw pointers from those callbacks and
 * from GetTiming, so a wrong one silently reads other memory.
 */
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>The part of PulseAudio's client library that <see cref="PulseServer"/> needs. PipeWire answers the same calls.</summary>
internal static unsafe partial class PulseLibrary
{
    /// <summary>
    /// States below 4 are steps of connecting and those above it are ends, so Step takes anything
    /// greater as a lost server.
    /// </summary>
    public const int ContextReady = 4;
    public const int OperationRunning = 0;
    public const int OperationDone = 1;
    public const int NoAutospawn = 1;

    // Where things lie in the library's structures, as a 64-bit program sees them.
    public const int ServerName = 24;
    /// <summary>
    /// The sample format before it fills bytes 32 to 43, and a pointer must start at a multiple of
    /// 8, hence 48.
    /// </summary>
    public const int ServerDefaultSink = 48;
    public const int ModuleName = 8;
    public const int InputBufferMicroseconds = 304;
    public const int InputSinkMicroseconds = 312;
    public const int InputProperties = 344;
    public const int TimingSinkMicroseconds = 24;

    /// <summary>
    /// Loaded at the first call; where it is missing, PulseServer.Connect catches the exception and
    /// returns null.
    /// </summary>
    private const string Library = "libpulse.so.0";

    /// <param name="Kind">3 stands for 16 bits.</param>
    public readonly record struct SampleFormat(int Kind, uint Rate, byte Channels);

    /// <summary>How much the server keeps of a stream, in bytes. The largest number leaves it to the server.</summary>
    public readonly record struct StreamBuffer(uint Longest, uint Wanted, uint BeforeStart, uint Asked, uint Recorded);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_new")]
    public static partial nint NewLoop();

    [LibraryImport(Library, EntryPoint = "pa_mainloop_get_api")]
    public static partial nint GetApi(nint loop);

    /// <summary>
    /// Prepare, Poll and Dispatch make one round in this order, and a negative result from any of
    /// them ends it. The timeout limits how long Poll sleeps: 50,000 is 50 ms.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_mainloop_prepare")]
    public static partial int Prepare(nint loop, int microseconds);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_poll")]
    public static partial int Poll(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_dispatch")]
    public static partial int Dispatch(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_mainloop_free")]
    public static partial void FreeLoop(nint loop);

    [LibraryImport(Library, EntryPoint = "pa_context_new", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint NewContext(nint api, string name);

    /// <summary>
    /// A result of 0 or more only means that connecting has begun; the loop must run until GetState
    /// gives ContextReady. Server 0 picks the default one.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_context_connect")]
    public static partial int Connect(nint context, nint server, int flags, nint spawning);

    [LibraryImport(Library, EntryPoint = "pa_context_get_state")]
    public static partial int GetState(nint context);

    [LibraryImport(Library, EntryPoint = "pa_context_disconnect")]
    public static partial void Disconnect(nint context);

    [LibraryImport(Library, EntryPoint = "pa_context_unref")]
    public static partial void FreeContext(nint context);

    [LibraryImport(Library, EntryPoint = "pa_context_get_server_info")]
    public static partial nint GetServer(nint context, delegate* unmanaged[Cdecl]<nint, nint, nint, void> answer, nint data);

    /// <summary>
    /// The callback comes once per entry with end at 0, then once more with another end and no
    /// entry to read.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_context_get_module_info_list")]
    public static partial nint GetModules(nint context, delegate* unmanaged[Cdecl]<nint, nint, int, nint, void> answer, nint data);

    /// <summary>
    /// The callback gets the new module's index, or uint.MaxValue when loading failed.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_context_load_module", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint LoadModule(nint context, string name, nint arguments, delegate* unmanaged[Cdecl]<nint, uint, nint, void> answer, nint data);

    [LibraryImport(Library, EntryPoint = "pa_context_get_sink_input_info_list")]
    public static partial nint GetInputs(nint context, delegate* unmanaged[Cdecl]<nint, nint, int, nint, void> answer, nint data);

    /// <summary>
    /// Null when the key is missing. The text belongs to the list and must not be freed.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_proplist_gets", StringMarshalling = StringMarshalling.Utf8)]
    public static partial byte* GetProperty(nint properties, string key);

    [LibraryImport(Library, EntryPoint = "pa_proplist_from_string", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint ParseProperties(string text);

    [LibraryImport(Library, EntryPoint = "pa_proplist_free")]
    public static partial void FreeProperties(nint properties);

    /// <summary>
    /// Copies the properties, so the caller still frees its own list.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_stream_new_with_proplist", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint NewStream(nint context, string name, in SampleFormat format, nint channels, nint properties);

    [LibraryImport(Library, EntryPoint = "pa_stream_connect_playback")]
    public static partial int ConnectStream(nint stream, nint sink, in StreamBuffer buffer, int flags, nint volume, nint other);

    [LibraryImport(Library, EntryPoint = "pa_stream_update_timing_info")]
    public static partial nint UpdateTiming(nint stream, nint answer, nint data);

    /// <summary>
    /// Null until a first UpdateTiming has been answered. The stream owns the result.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_stream_get_timing_info")]
    public static partial nint GetTiming(nint stream);

    [LibraryImport(Library, EntryPoint = "pa_stream_unref")]
    public static partial void FreeStream(nint stream);

    [LibraryImport(Library, EntryPoint = "pa_operation_get_state")]
    public static partial int GetOperationState(nint operation);

    /// <summary>
    /// Gives up the reference without cancelling, so a late answer may still reach its callback;
    /// the data handed over must outlive the connection.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "pa_operation_unref")]
    public static partial void FreeOperation(nint operation);
}
