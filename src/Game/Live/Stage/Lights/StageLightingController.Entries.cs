/*
 * Turns the song's time into calls on the light rig. In play, UpdateByBeatSync moves _currentIndex
 * forward through _dataList, and Start puts each due entry into one of three active lists or plays
 * its animation at once; UpdateCurrentLists then applies the lists and drops what has ended.
 * UpdateForEditor leaves the index alone and rebuilds the lists from the entries that span the
 * given second. Seek combines both, so that play can go on from the new place.
 */
using System.Numerics;
using static Vay.BeatSync.StageLightingData;

namespace Vay.BeatSync;

// Follows the timed entries. Of the active ones of a light type the first is applied, crossfading into the second.
public sealed partial class StageLightingController
{
    private readonly CurrentData _currentColorData = new();
    private readonly CurrentData _currentTransformData = new();
    private readonly CurrentData _currentAnimSpeedData = new();
    private List<StageLightingData>? _dataList;
    /// <summary>
    /// Index of the first entry that play has not started yet. UpdateByBeatSync only raises it, so
    /// going back needs one of the methods that set it.
    /// </summary>
    private int _currentIndex;

    public void UpdateByBeatSync(float musicSecond)
    {
        if (_dataList is not { } entries)
        {
            return;
        }

        // Several entries can fall due in one update, hence the loop. It stops at the first later
        // entry, so the list has to be in ascending order of second.
        while (_currentIndex < entries.Count && musicSecond >= entries[_currentIndex].second)
        {
            Start(entries[_currentIndex++]);
        }

        UpdateCurrentLists(musicSecond);
    }

    /// <summary>Shows any second, whatever was shown before.</summary>
    public void UpdateForEditor(float second, List<StageLightingData>? dataList = null)
    {
        if ((dataList ?? _dataList) is not { } entries)
        {
            return;
        }

        _currentColorData.currentDataList.Clear();
        _currentTransformData.currentDataList.Clear();
        _currentAnimSpeedData.currentDataList.Clear();
        foreach (var entry in entries)
        {
            // Both ends count. At exactly EndSecond a transform is still started, applied once and
            // then removed by UpdateTransformList.
            if (entry.second <= second && second <= entry.EndSecond)
            {
                Start(entry);
            }
        }

        UpdateCurrentLists(second);
    }

    /// <summary>After a jump of the music.</summary>
    public void Seek(float second)
    {
        // All types go dark first, because the update below touches only those with an entry at
        // the new second.
        StopAllStageLight();
        // The end of the list is the answer when no entry starts later, a case in which the next
        // call changes nothing. With starts at 1, 5 and 9, Seek(6) ends at index 2 and Seek(10)
        // stays at 3.
        _currentIndex = _dataList?.Count ?? 0;
        ChangeLightingListIndex(second);
        // Brings back the entries that began before the jump and still last; the index has already
        // passed them, so play would not start them.
        UpdateForEditor(second);
    }

    public void ResetLightingIndex()
    {
        _currentIndex = 0;
        _currentColorData.currentDataList.Clear();
    }

    public void SearchListIndex(float second, List<StageLightingData>? dataList = null)
    {
        if ((dataList ?? _dataList) is { } entries)
        {
            _currentIndex = StageSchedule.IndexBeforeFirstStarted(entries, second);
        }
    }

    public void ChangeLightingListIndex(float second)
    {
        // A result of -1 and a missing list both fail this pattern, and the index stays as it was.
        if (_dataList?.FindIndex(entry => entry.second > second) is >= 0 and var next)
        {
            _currentIndex = next;
        }
    }

    private void Start(StageLightingData entry)
    {
        switch (entry.trackType)
        {
            case TrackType.Color: _currentColorData.Add(entry); break;
            // An animation is started once and kept in no list, so the end of its entry has no
            // effect here.
            case TrackType.Animation: PlayAnimation(entry.lightType, entry.animStateIndex); break;
            case TrackType.AnimSpeed: _currentAnimSpeedData.Add(entry); break;
            // Positions and rotations share a list but do not mix, since IsFirstOfGroup also
            // compares the track type.
            case TrackType.Position or TrackType.Rotation: _currentTransformData.Add(entry); break;
        }
    }

    private void UpdateCurrentLists(float second)
    {
        UpdateCurrentColorList(second);
        UpdateCurrentAnimSpeedList(second);
        UpdateTransformList(second);
    }

    private void UpdateCurrentColorList(float second)
    {
        var entries = _currentColorData.currentDataList;
        for (var i = 0; i < entries.Count; i++)
        {
            if (GetSetting(entries[i].lightType) is { } setting && _currentColorData.IsFirstOfGroup(i, out var next))
            {
                // Without a second entry there is nothing to fade into, and -1 is passed for both
                // the end index and the rate.
                PlayStageLight(setting, entries[i].colorIndex, next?.colorIndex ?? -1, next == null ? -1 : StageSchedule.CrossfadeRate(entries[i], next, second));
            }
        }

        // Removal waits until the groups have been applied, so an entry still counts in the update
        // in which it ends.
        for (var i = 0; i < entries.Count; i++)
        {
            if (second >= entries[i].EndSecond)
            {
                // The light is stopped only when no other entry of its type is listed. If A lasts
                // to 4 and B runs from 3 to 8, A leaves at 4 without darkening the light, and B is
                // first from the next update on.
                if (_currentColorData.IsFirstOfGroup(i, out var next) && next == null)
                {
                    StopStageLight(entries[i].lightType);
                }

                // Removal moves the following entry to this index; without the step back it would
                // be skipped.
                entries.RemoveAt(i--);
            }
        }
    }

    private void UpdateCurrentAnimSpeedList(float second)
    {
        // Here ended entries go first, unlike colours and transforms, so an entry sets no speed
        // once its end is reached. The animators then keep the last speed they were given.
        _currentAnimSpeedData.RemoveEnded(second);
        var entries = _currentAnimSpeedData.currentDataList;
        for (var i = 0; i < entries.Count; i++)
        {
            if (_currentAnimSpeedData.IsFirstOfGroup(i, out var next))
            {
                var entry = entries[i];
                ChangeAnimationSpeed(entry.lightType, next == null ? entry.animSpeed : float.Lerp(entry.animSpeed, next.animSpeed, StageSchedule.CrossfadeRate(entry, next, second)));
            }
        }
    }

    private void UpdateTransformList(float second)
    {
        var entries = _currentTransformData.currentDataList;
        for (var i = 0; i < entries.Count; i++)
        {
            if (_currentTransformData.IsFirstOfGroup(i, out var next))
            {
                var entry = entries[i];
                var value = next == null ? entry.transform : Vector3.Lerp(entry.transform, next.transform, StageSchedule.CrossfadeRate(entry, next, second));
                ChangeTransform(entry.lightType, entry.trackType, value, entry.objectIndex);
            }
        }

        _currentTransformData.RemoveEnded(second);
    }

    /// <summary>Active entries in the order of their starts. Those of one light type and track type form a group.</summary>
    private sealed class CurrentData
    {
        public readonly List<StageLightingData> currentDataList = new(StageSchedule.Capacity);

        public void Add(StageLightingData entry)
        {
            // An entry listed twice would become its own crossfade partner.
            if (!currentDataList.Contains(entry))
            {
                currentDataList.Add(entry);
            }
        }

        /// <summary>
        /// A match before the index means that the entry is not the first; the nearest match after
        /// it becomes next. For light types 1, 2, 1 on one track type, index 0 is first with entry
        /// 2 as next, index 1 is first with no next, and index 2 is not first.
        /// </summary>
        public bool IsFirstOfGroup(int index, out StageLightingData? next)
        {
            next = null;
            for (var i = 0; i < currentDataList.Count && next == null; i++)
            {
                var other = currentDataList[i];
                if (i != index && other.lightType == currentDataList[index].lightType && other.trackType == currentDataList[index].trackType)
                {
                    if (i < index)
                    {
                        return false;
                    }

                    next = other;
                }
            }

            return true;
        }

        public void RemoveEnded(float second)
        {
            // Running backwards keeps the indexes of the entries still to be checked unchanged by
            // a removal.
            for (var i = currentDataList.Count - 1; i >= 0; i--)
            {
                if (second >= currentDataList[i].EndSecond)
                {
                    currentDataList.RemoveAt(i);
                }
            }
        }
    }
}
