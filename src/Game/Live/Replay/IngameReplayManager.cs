using Tempolane.Engine;
using ReplayData = Vay.ReplayDataManager.ReplayData;

namespace Vay.Ingame;

/// <summary>Records a live while it is played, and answers from the record when one is played again.</summary>
public sealed partial class IngameReplayManager : Component
{
    private readonly Dictionary<int, int> _noteMiddleRecordIndex = [];
    private LiveTerms _terms = new();
    private LiveRoom _room = new();
    private ReplayData _replayData = WithLists(new());

    /// <summary>The record that is written or played.</summary>
    internal ReplayData Record => _replayData;

    /// <summary>Takes what the live is played for, and the stored record when it plays one. What is chosen during the live comes with another call.</summary>
    public void Begin(LiveTerms terms, LiveRoom room)
    {
        var isFirst = terms.PlaysRecord && !_terms.PlaysRecord;
        (_terms, _room) = (terms, room);
        if (isFirst && ReplayDataManager.Instance.Alive()?.GetReplayData() is { } stored)
        {
            // A live that plays itself adds its own points to the record, so it works on a copy.
            _replayData = WithLists(terms.IsReplay ? stored : stored.Copy());
        }

        if (isFirst && terms.IsReplay)
        {
            room.BestPlace = GetShowMVP() ? GetMVPPlayerIndex() : null;
            room.CostumePlayerIndex = GetCostumeChangePlayerIndex();
        }
    }

    /// <summary>Keeps the record for the result.</summary>
    public void Save()
    {
        if (_room.BestPlace is { } best)
        {
            RecordMVP(true, best);
        }

        ReplayDataManager.Instance.Alive()?.SetReplayData(_replayData);
    }

    /// <summary>Makes room for the chart's judgements and for what the hands can do in a song.</summary>
    public void MakeRoom(IReadOnlyList<NoteData> notes, int judgements, float songSeconds)
    {
        const int InputsPerSecond = 80;
        _replayData.MakeRoom(notes, 2 * judgements, (int)(songSeconds * InputsPerSecond));
    }

    /// <summary>Gives a record the lists that a live appends to. A stored one may come without some of them.</summary>
    private static ReplayData WithLists(ReplayData record)
    {
        record.inputRecords ??= [];
        record.notesGradeRecords ??= [];
        record.tensionRecord ??= [];
        record.scoreRecord ??= [];
        record.playerInfoRecord ??= [];
        record.userAutoRecord ??= [];
        record.PBLivePlayerList ??= [];
        record.myCostume ??= [];
        record.feverCostume ??= [];
        return record;
    }
}
