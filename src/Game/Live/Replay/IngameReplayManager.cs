using Tempolane.Engine;
using ReplayData = Vay.ReplayDataManager.ReplayData;

namespace Vay.Ingame;

/// <summary>Records a live while it is played, and answers from the record when one is played again.</summary>
public sealed partial class IngameReplayManager : Component
{
    private readonly Dictionary<int, int> _noteMiddleRecordIndex = [];
    private ReplayData _replayData = new();

    /// <summary>The record that is written or played.</summary>
    internal ReplayData Record => _replayData;

    /// <summary>Keeps the record for the result.</summary>
    public void Save() => ReplayDataManager.Instance.Alive()?.SetReplayData(_replayData);

    /// <summary>Makes room for the chart's judgements and for what the hands can do in a song.</summary>
    public void MakeRoom(IReadOnlyList<NoteData> notes, int judgements, float songSeconds)
    {
        const int InputsPerSecond = 80;
        _replayData.MakeRoom(notes, 2 * judgements, (int)(songSeconds * InputsPerSecond));
    }

    protected override void OnWake()
    {
        // A live that plays itself adds its own points to the record, so it works on a copy.
        if (VolatileContext.Instance is { } context && ReplayDataManager.Instance.Alive()?.GetReplayData() is { } stored)
        {
            _replayData = context.IsReplayMode ? stored : AutoLiveManager.IsAutoLivePlaying ? stored.Copy() : _replayData;
        }

        // The lists that a live appends to. A stored record may come without some of them.
        _replayData.inputRecords ??= [];
        _replayData.notesGradeRecords ??= [];
        _replayData.tensionRecord ??= [];
        _replayData.scoreRecord ??= [];
        _replayData.playerInfoRecord ??= [];
        _replayData.userAutoRecord ??= [];
        _replayData.PBLivePlayerList ??= [];
        _replayData.myCostume ??= [];
        _replayData.feverCostume ??= [];
    }
}
