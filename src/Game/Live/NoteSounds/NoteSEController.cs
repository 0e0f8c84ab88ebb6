using Tempolane.Engine;
using Vay.Ingame.SE;
using Grade = Vay.Ingame.NoteControllerBase.Grade;
using Pitch = Vay.TempoCodeAsset.Pitch;
using PlaybackContext = Vay.SoundManager.PlaybackContext;

namespace Vay.Ingame;

/// <summary>Plays the sounds of notes, and a pitched one that follows the song's melody.</summary>
public sealed partial class NoteSEController
{
    private const string Bank = "SE_NOTES";
    private const int SoundsAtOnce = 32;

    /// <summary>The names of the pitches, by their numbers.</summary>
    private readonly string[] _pitchNames = Enum.GetNames<Pitch>();

    /// <summary>All that were ever needed at once. Those that have ended play the next sounds.</summary>
    private readonly List<PlaybackContext> _players = new(64);

    private readonly List<PlaybackContext> _playingVariableVolumeContexts = new(64);
    private readonly List<string> _startedInFrame = new(SoundsAtOnce);
    private int _frame = -1;
    private LiveTerms _terms = new();
    private NoteSETableAsset? _noteSETableAsset;
    private string? _hitPitchCue;
    private string? _middlePitchCue;

    /// <summary>The pitched sound follows the melody; otherwise it always has its own pitch.</summary>
    public bool IsJudgementPitchEnable { get; set; } = true;

    /// <summary>The viewer of a live that plays itself can hide its notes, which silences them.</summary>
    public bool AreNotesShown { get; set; } = true;

    private bool IsAllowed => AreNotesShown && !_terms.IsWatched && (!_terms.IsAutomatic || AutoLiveDetailModel.Get().NoteSe);

    /// <param name="noteSETableAsset">The usual sounds.</param>
    /// <param name="songInfoId">A song whose bank of note sounds has pitched cues of its own, the usual name with the song's id, sounds with those.</param>
    /// <param name="terms">None outside of lives.</param>
    public void Init(NoteSETableAsset? noteSETableAsset, int songInfoId = 0, LiveTerms? terms = null)
    {
        _terms = terms ?? _terms;
        _noteSETableAsset = noteSETableAsset;
        _hitPitchCue = CueOfSong(noteSETableAsset?.NoteJudgementByPitchCueId, songInfoId);
        _middlePitchCue = CueOfSong(noteSETableAsset?.LongNoteMiddleAndEndPitchCueId, songInfoId);
        _playingVariableVolumeContexts.Clear();
        _ahead.Clear();
        AudioSystem.Current.Reserve(SoundsAtOnce);
        while (_players.Count < SoundsAtOnce)
        {
            AddPlayer();
        }

        ForgetEnded();
    }

    /// <summary>The head of a note was judged.</summary>
    public void PlayNoteAndJudgementByPitchSE(NoteSEType noteSEType, InputType inputType, Grade grade, Pitch pitch)
    {
        if (IsAllowed)
        {
            PlayNoteSE(noteSEType, inputType, grade);
            PlayPitchSE(_hitPitchCue, grade, pitch);
        }
    }

    /// <summary>A point inside a long note or its end was judged.</summary>
    public void PlayLongNoteAdditionalJudgementedSE(NoteSEType noteSEType, InputType inputType, Grade grade, Pitch pitch)
    {
        if (IsAllowed)
        {
            PlayNoteSE(noteSEType, inputType, grade);
            PlayPitchSE(_middlePitchCue, grade, pitch);
        }
    }

    /// <param name="controlValue">How far the note has been tapped, from 0 to 1.</param>
    public void PlayRepeatedlyNoteByTapSE(InputType inputType, Grade grade, float controlValue)
    {
        if (IsAllowed)
        {
            PlayNoteSE(NoteSEType.RepeatedlyByTap, inputType, grade, (_noteSETableAsset?.RepeatedlyNoteByTapAisacControlName ?? "", controlValue));
        }
    }

    public void PlayRepeatedlyNoteJudgedSE(InputType inputType, Grade grade)
    {
        if (IsAllowed)
        {
            PlayNoteSE(NoteSEType.RepeatedlyJudgement, inputType, grade);
        }
    }

    /// <summary>Starts a sound that goes on until it is stopped.</summary>
    public PlaybackContext? PlayNoteLoopSE(NoteSEType noteSEType, InputType inputType, Grade grade) =>
        IsAllowed && FindCue(noteSEType, inputType, grade) is { Length: > 0 } cue ? Play(cue, loop: true) : null;

    public void UpdateVariableVolume(float volume)
    {
        ForgetEnded();
        foreach (var context in _playingVariableVolumeContexts)
        {
            context.SetVolume(volume);
        }
    }

    private static string? CueOfSong(string? cue, int songInfoId) =>
        SoundManager.Instance.Alive()?.ContainsCueId($"{cue}_{songInfoId}", Bank) == true ? $"{cue}_{songInfoId}" : cue;

    private string FindCue(NoteSEType noteSEType, InputType inputType, Grade grade) => _noteSETableAsset?.FindSECueId(noteSEType, inputType, grade) ?? "";

    private void PlayNoteSE(NoteSEType noteSEType, InputType inputType, Grade grade, (string, float) control = default)
    {
        if (FindCue(noteSEType, inputType, grade) is { Length: > 0 } cue)
        {
            var context = Play(cue, control: control);
            if (noteSEType != NoteSEType.RepeatedlyJudgement)
            {
                Keep(context);
            }
        }
    }

    private void PlayPitchSE(string? cue, Grade grade, Pitch pitch)
    {
        if (grade != Grade.Miss && !string.IsNullOrEmpty(cue))
        {
            var label = IsJudgementPitchEnable ? (_noteSETableAsset!.PitchSelectorName, _pitchNames[(int)pitch]) : default;
            Keep(Play(cue, label));
        }
    }

    private PlaybackContext? Play(string cue, (string? Selector, string? Label) label = default, (string Name, float Value) control = default, bool loop = false)
    {
        if (SoundManager.Instance.Alive() is not { } sound || (!loop && !(_place == null ? IsFirstInFrame(cue) : IsFirstAhead(cue))))
        {
            return null;
        }

        var context = FindFreePlayer();
        var player = context.AudioPlayer!;
        player.Reset();
        player.Loop = loop;
        player.StartWith = _place;
        if (label is ({ } selector, { } chosen))
        {
            player.Select(selector, chosen);
        }

        if (!string.IsNullOrEmpty(control.Name))
        {
            player.SetControl(control.Name, control.Value);
        }

        if (sound.PlayByCueId(cue, player) is not { } playback)
        {
            return null;
        }

        context.PlaybackId = playback;
        return context;
    }

    /// <summary>A long frame judges several notes at once. Copies of one sound that start together add up and clip, so one stands for all.</summary>
    private bool IsFirstInFrame(string cue)
    {
        if (_frame != GameTime.Frame)
        {
            _frame = GameTime.Frame;
            _startedInFrame.Clear();
        }

        if (_startedInFrame.Contains(cue))
        {
            return false;
        }

        _startedInFrame.Add(cue);
        return true;
    }

    private PlaybackContext FindFreePlayer()
    {
        ForgetEnded();
        foreach (var context in _players)
        {
            if (context.AudioPlayer!.Latest == null)
            {
                return context;
            }
        }

        return AddPlayer();
    }

    private PlaybackContext AddPlayer()
    {
        _players.Add(new PlaybackContext { AudioPlayer = new AudioPlayer(AudioSystem.Current) });
        return _players[^1];
    }

    private void Keep(PlaybackContext? context)
    {
        if (context != null)
        {
            _playingVariableVolumeContexts.Add(context);
        }
    }

    private void ForgetEnded() => _playingVariableVolumeContexts.RemoveAll(static context => context.AudioPlayer!.Latest == null);
}
