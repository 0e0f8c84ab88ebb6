using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>Starts and ends the entries of a schedule, which is sorted by second, as the music passes them.</summary>
public abstract class ScheduleController<TEntry> : Component, IMusicFollower where TEntry : SLAData
{
    private float _seekSecond = float.NegativeInfinity;

    public bool isInitialized { get; protected set; }

    /// <summary>Null until an asset is loaded.</summary>
    protected List<TEntry>? Schedule { get; set; }

    /// <summary>Started and not yet ended.</summary>
    protected List<TEntry> CurrentList { get; } = new(StageSchedule.Capacity);

    protected int CurrentIndex { get; set; }

    public void Setup(string assetName) => LoadAsync(assetName).Forget($"Loading {assetName}");

    public void UpdateByBeatSync(float musicSecond)
    {
        if (Schedule is not { } schedule)
        {
            return;
        }

        UpdateCurrentList(musicSecond);
        while (CurrentIndex < schedule.Count && schedule[CurrentIndex].second <= musicSecond)
        {
            var entry = schedule[CurrentIndex++];
            if (entry.EndSecond > _seekSecond && StartEntry(entry))
            {
                CurrentList.Add(entry);
            }
        }
    }

    /// <summary>Puts the cursor on the last entry that has started, which the next update starts again.</summary>
    public virtual void SearchListIndex(float second, List<TEntry>? dataList = null) =>
        CurrentIndex = StageSchedule.IndexOfLastStarted(dataList ?? Schedule ?? [], second);

    /// <summary>After a jump of the music: the next update starts exactly the entries that cover that second.</summary>
    public void Seek(float second)
    {
        StopAll();
        (CurrentIndex, _seekSecond) = (0, second);
    }

    public void StopAll()
    {
        foreach (var entry in CurrentList)
        {
            EndEntry(entry);
        }

        CurrentList.Clear();
    }

    protected abstract Task LoadAsync(string assetName);

    /// <returns>Whether the entry has an end that must be acted on.</returns>
    protected abstract bool StartEntry(TEntry entry);

    protected abstract void EndEntry(TEntry entry);

    protected virtual bool IsOver(TEntry entry, float second) => second >= entry.EndSecond;

    private void UpdateCurrentList(float second)
    {
        for (var i = 0; i < CurrentList.Count; i++)
        {
            if (IsOver(CurrentList[i], second))
            {
                EndEntry(CurrentList[i]);
                CurrentList.RemoveAt(i--);
            }
        }
    }
}
