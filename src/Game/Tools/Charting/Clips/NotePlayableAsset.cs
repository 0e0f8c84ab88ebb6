/*
 * Binds one note to its clip and leaves the timing to a display method chosen by whether the note
 * has a length. An update runs the creation step if none has happened, names the clip, clears
 * flags that the note's type does not allow, and then lets the display method reconcile clip, note
 * and caches. The caches live here, not in the display methods, so they outlast a change of the
 * note's type.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The clip of one note.</summary>
public class NotePlayableAsset : BuilderPlayableAsset<BuilderNoteData>, ISnapableBeat
{
    /// <summary>
    /// Holds only until the display method sets a quarter beat in the same update.
    /// </summary>
    private const double InitialSeconds = 0.1;

    private readonly DisplayMethodPoint _displayPoint = new();
    private readonly DisplayMethodRange _displayRange = new();
    private BuilderNoteData _noteData = new();
    private double _cachedBeat;
    private double _cachedSecond;
    private double _cachedLengthBeat;

    /// <summary>The clip's number; -1 until its first update.</summary>
    public int NameIndex { get; set; } = -1;

    public bool IsMute { get; set; }
    public override bool Blends => true;
    public override BuilderNoteData BuilderAssetData => _noteData;

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new NotePlayableBehaviour();

    public override void InitCachedParams(float offset) =>
        (_cachedBeat, _cachedSecond, _cachedLengthBeat) = (_noteData.beat + offset, _noteData.second + offset, _noteData.length + offset);

    public override void SetBuilderAssetData(BuilderNoteData data)
    {
        _noteData = data;
        LetDataWin();
    }

    public override void OnCreated(TimelineClip clip)
    {
        // A new range note skips this, because the length that the clip was drawn with becomes the
        // note's own.
        if (GetDisplayMethod().RequiresToSetInitialDuration)
        {
            clip.Duration = InitialSeconds;
        }

        base.OnCreated(clip);
    }

    /// <summary>
    /// Asked anew at each call, so a changed note type takes effect without rebinding.
    /// </summary>
    public DisplayMethodBase GetDisplayMethod() => _noteData.IsRangeNote ? _displayRange : _displayPoint;

    public void UpdateClip(TimelineClip clip, Func<int> noteClipIndexGetter, bool isMute)
    {
        IsMute = isMute;
        CheckCalledOnCreated(clip);
        CheckNameIndex(clip, noteClipIndexGetter);
        CheckParams();
        GetDisplayMethod().UpdateClip(clip, _noteData, ref _cachedBeat, ref _cachedSecond, ref _cachedLengthBeat);
        // Comes last, since the display method may just have changed the start or length on which
        // the end depends.
        _noteData.ClearEndSecondCache();
    }

    public void CheckNameIndex(TimelineClip clip, Func<int> noteClipIndexGetter)
    {
        // The getter runs once for each clip, so a number stays with its clip when others are
        // added or removed.
        if (NameIndex == -1)
        {
            NameIndex = noteClipIndexGetter();
            clip.DisplayName = $"{NameIndex}_NotePlayableAsset";
        }
    }

    /// <summary>Only taps and flicks call skills, only taps are extras, and a skill wins over an extra.</summary>
    public void CheckParams()
    {
        // The flags are only ever cleared here, never set. The next line reads this result: a tap
        // marked as both keeps the skill and loses the extra.
        _noteData.isSkillJudgement &= _noteData.Played == NoteData.Play.Point;
        _noteData.isAd_lib &= _noteData.type == NoteData.Type.Tap && !_noteData.isSkillJudgement;
    }

    public Color GetBackGroundColor() =>
        ChartBuilderNoteTypeColorSet.Instance?.GetNoteTypeColor(_noteData.type, _noteData.isSkillJudgement, _noteData.isAd_lib) ?? Color.Black;

    public bool IsInTimeWindow(float currentTime) => GetDisplayMethod().IsInTimeWindow(currentTime, _noteData);

    /// <summary>
    /// Changes the note only; the clip follows at its next update.
    /// </summary>
    public void SnapBeat(int snapBeatInterval, int allowableBeat) => GetDisplayMethod().SnapBeat(_noteData, snapBeatInterval, allowableBeat);
}
