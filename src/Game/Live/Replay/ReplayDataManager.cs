using Google.Protobuf;
using Tempolane.Engine;

namespace Vay;

/// <summary>Keeps the record of the last live, or of the one to play again. It lives in memory only.</summary>
public sealed partial class ReplayDataManager : Component
{
    private ReplayData? _volatileReplayData;

    public static ReplayDataManager? Instance { get; private set; }

    /// <summary>Goes with every message that carries or asks for a record.</summary>
    public static int ReplayDataVersion => 2;

    public void SetReplayData(ReplayData? replayData) => _volatileReplayData = replayData;

    /// <summary>Reads a received record. One that cannot be read throws and leaves the present one.</summary>
    public ReplayData SetReplayData(ByteString bytes) => _volatileReplayData = ConvertByteStringToReplayData(bytes);

    public ReplayData? GetReplayData() => _volatileReplayData;

    /// <summary>The record as it is sent; none without a record.</summary>
    public ByteString? GetSeriarizedReplayData() =>
        _volatileReplayData is { } record ? UnsafeByteOperations.UnsafeWrap(Compress(ReplayRecordWriter.Write(record))) : null;

    public (int SongInfoId, int VocalIndex, int Difficulty, bool Is2DMode) GetSongInfos() =>
        _volatileReplayData is { } record ? (record.songInfoId, record.vocalIndex, record.difficulty, record.is2DMode) : default;

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Instance = this;
        Object.Keep();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
