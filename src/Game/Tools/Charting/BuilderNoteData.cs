using Vay.BeatSync;

namespace Vay.ChartBuilder;

/// <summary>A note with the judgement points and pitches as the author edits them.</summary>
[Serializable]
public partial class BuilderNoteData : NoteData
{
    public List<BuilderLongNoteSettingData> editLongNoteSettings = [];
    public PitchSetting headPitchSetting = new();
    public PitchSetting lastPitchSetting = new();

    /// <summary>The judgement points on the timeline that belong to this note.</summary>
    [field: NonSerialized]
    public List<LongNoteSettingPlayableAsset> MyLongNoteSettingAssets { get; set; } = [];

    /// <summary>Takes over the edited judgement points.</summary>
    public void ConvertForNoteData() => longNoteJudgementTimes = Converted(setPitches: true);

    /// <summary>Shows the pitches for editing and reads the judgement points back from the timeline. Pitches that the author has chosen are taken over first.</summary>
    public void SetupLongNoteJudgmentData(MusicTimeInfo musicTimeInfo)
    {
        headPitchSetting.Update(ref pitch);
        if (!IsLongNote)
        {
            return;
        }

        editLongNoteSettings.Clear();
        foreach (var clip in MyLongNoteSettingAssets)
        {
            var data = clip.BuilderAssetData;
            data.pitchSetting.Update(ref data.pitch);
            data.judgementBeat = musicTimeInfo.SecToBeat(data.judgementTime);

            // One setting for both: a pitch chosen in the note's list is chosen on the timeline.
            editLongNoteSettings.Add(new()
            {
                judgementTime = data.judgementTime,
                judgementBeat = data.judgementBeat,
                pitch = data.pitch,
                duration = data.duration,
                pitchSetting = data.pitchSetting,
            });
        }

        lastPitchSetting.Update(ref lastPitch);
        if (editLongNoteSettings.FindLast(point => MathfUtils.Equal(point.judgementTime, EndSecond)) is { } last)
        {
            lastPitch = last.pitch;
            lastPitchSetting.Show(lastPitch);
        }
    }

    /// <summary>What the live gets of the note. The note itself stays as it is.</summary>
    internal NoteData ToNoteData()
    {
        var note = CopyStored();
        note.longNoteJudgementTimes = Converted(setPitches: false);
        return note;
    }

    private LongNoteSetting[] Converted(bool setPitches)
    {
        var points = new List<LongNoteSetting>();
        foreach (var point in editLongNoteSettings)
        {
            var pitch = point.pitchSetting.Edited(point.pitch);
            if (setPitches)
            {
                point.pitch = pitch;
            }

            points.Add(new LongNoteSetting { judgementTime = point.judgementTime, pitch = pitch });
        }

        return [.. points];
    }
}

/// <summary>A judgement point with its place and length on the timeline.</summary>
[Serializable]
public class BuilderLongNoteSettingData : LongNoteSetting
{
    public float duration = -1;
    public float judgementBeat = -1;
    public BuilderNoteData.PitchSetting pitchSetting = new();
}
