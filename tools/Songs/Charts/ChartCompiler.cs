/*
 * Builds the live's assets from a score and its chart text: tempo, camera lanes and notes. Tempo
 * converts the score directly; Lanes and Notes fill a builder asset and hand it to Output, which
 * runs ChartTimeline under a clock made from Tempo and returns both results, of which each caller
 * keeps one. Note times pass through the score's swing, while those of sections, pictures, fever,
 * fades and voice calls are plain tempo seconds.
 */
using Tempolane.Songs.Score;
using Vay;
using Vay.BeatSync;
using Vay.ChartBuilder;

namespace Tempolane.Songs.Charts;

/// <summary>Turns a song's chart text into the assets that the live loads.</summary>
public sealed class ChartCompiler(SongScore score, ChartText text)
{
    private readonly Tune _tune = new(score);

    /// <summary>Seconds of a beat of the chart, swing included.</summary>
    private double Seconds(double beat) => score.Tempo.Seconds(score.Swung(beat));

    public TempoCodeAsset Tempo()
    {
        var asset = new TempoCodeAsset();
        // The last argument is the position in bars: with four beats to a bar, a change at beat 32
        // gives 8.
        foreach (var (beat, perMinute) in score.Tempo.Changes)
        {
            // The beat itself: counted back from the rounded second, it would miss the whole one on which the lane draws its lines.
            asset.tempoCodeList.Add(new TempoCode(
                (float)perMinute, (float)score.Tempo.Seconds(beat), (float)beat, score.BeatsPerBar, 4, (float)(beat / score.BeatsPerBar)));
        }

        // A section is vocal only if its singer has at least one note; a singer's part that is
        // absent or empty makes it melody.
        asset._partSettingData = [.. score.Sections.Select(section => new TempoCodeAsset.PartData
        {
            second = (float)score.Tempo.Seconds(section.StartBeat),
            part = section.Notes.GetValueOrDefault(Mix.Mixer.Singer) is { Count: > 0 } ? TempoCodeAsset.Part.Vocal : TempoCodeAsset.Part.Melody,
        })];
        return asset;
    }

    /// <param name="finish">Adds what the chart text does not know.</param>
    public CameraDataAsset Lanes(Action<ChartBuilderCameraDataAsset>? finish = null)
    {
        var builder = new ChartBuilderCameraDataAsset { lanes = LaneBuilder.Build(text, score) };
        builder.laneSetting.referenceSpeed = (float)text.LaneSpeed;
        builder.flatModelList.AddRange(text.Pictures.Select(entry => new LiveScreenTransitionModel
        {
            StartViewTime = (float)score.Tempo.Seconds(score.Section(entry.Section).StartBeat),
            TransitionType = entry.Pattern,
            TransitionTime = 1.2f,
            ImagePass = entry.Picture,
            Luminance = 0.9f,
        }));
        // With no fever section named, no window is added. Otherwise the window spans that whole
        // section: one that starts at beat 64 and has 32 beats ends at 96.
        if (text.Fever.Length > 0)
        {
            var section = score.Section(text.Fever);
            var end = section.StartBeat + section.Beats;
            builder.feverSettings.Add(new BuilderFeverSettingData
            {
                feverStartBeat = (float)section.StartBeat,
                feverEndBeat = (float)end,
                feverStartTime = (float)score.Tempo.Seconds(section.StartBeat),
                feverEndTime = (float)score.Tempo.Seconds(end),
            });
        }

        builder.fadeSettings.AddRange(text.Fades.Select(fade => new BuilderFadeSettingData
        {
            startBeat = (float)fade.Beat,
            endBeat = (float)fade.End,
            startTime = (float)score.Tempo.Seconds(fade.Beat),
            endTime = (float)score.Tempo.Seconds(fade.End),
            startColor = fade.From,
            endColor = fade.To,
        }));
        // Runs before Output, so that the timeline is computed with what the callback adds.
        finish?.Invoke(builder);
        return Output(new(), builder).Lanes;
    }

    public ChartDataAsset Notes(ChartNotes chart)
    {
        var builder = new ChartBuilderDataAsset();
        builder.noteTracks.Add(new BuilderNoteTrackData { notes = chart.Notes.ConvertAll(Note) });
        // Collects the judgement points that Note has put on the notes, so the track has to be
        // filled first.
        builder.longNoteSettings.AddRange(builder.noteTracks[0].notes.SelectMany(note => note.editLongNoteSettings));

        // In a chart of its own, such as the tutorial's, nobody but the guide speaks.
        builder.playVoiceSettings.AddRange(text.Calls.Where(_ => chart.AssetName == null).OrderBy(call => call.Beat).Select(call => new BuilderPlayVoiceData
        {
            beat = (float)call.Beat,
            second = (float)score.Tempo.Seconds(call.Beat),
            charaIndexes = [.. call.Places],
            defaultCueIdList = [call.Cue],
        }));
        return Output(builder, new()).Notes;
    }

    private (ChartDataAsset Notes, CameraDataAsset Lanes) Output(ChartBuilderDataAsset notes, ChartBuilderCameraDataAsset stage)
    {
        // The clock stays in use until the timeline has been computed, and is disposed on leaving
        // the method, even by an exception.
        using var clock = BuilderClock.Use(Tempo());
        return new ChartTimeline(notes, stage).Output();
    }

    private BuilderNoteData Note(ChartNote from)
    {
        // Seconds applies the swing itself, so it takes the chart's own beat; given this one, it
        // would swing twice. The length is the distance between the swung ends, not the swung
        // length, because swing can move the start and the end differently.
        var beat = score.Swung(from.Beat);
        var note = new BuilderNoteData
        {
            type = from.Type,
            InputType = from.Side,
            beat = (float)beat,
            second = (float)Seconds(from.Beat),
            length = from.IsPoint ? 0 : (float)(score.Swung(from.End) - beat),
            isSkillJudgement = from.Skill,
            isAd_lib = from.AdLib,
            isHitFB_UI = from.Lucky,
            rotate = from.Direction,
            pitch = _tune.At(from.Beat),
        };
        if (!from.IsPoint)
        {
            note.lastPitch = _tune.At(from.End);
        }

        if (note.IsLongNote)
        {
            // A long note is also judged along its way: each step between start and end becomes a
            // point with its own time and pitch.
            foreach (var step in _tune.Steps(from.Beat, from.End))
            {
                var point = new BuilderLongNoteSettingData { judgementTime = (float)Seconds(step), judgementBeat = (float)step, pitch = _tune.At(step) };
                // Derives note and octave from the pitch, which must be set before.
                point.pitchSetting.Convert(point.pitch, out point.pitchSetting.note, out point.pitchSetting.octave);
                note.editLongNoteSettings.Add(point);
            }
        }

        return note;
    }
}
