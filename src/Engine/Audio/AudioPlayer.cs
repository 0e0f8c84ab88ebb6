namespace Tempolane.Engine;

/// <summary>Plays cues with the settings it holds. Volume, release, pitch and control also reach what it plays already.</summary>
public sealed class AudioPlayer(AudioSystem audio) : IDisposable
{
    private float _volume = 1;
    private string _selector = "";
    private int? _selected;
    private string _control = "";
    private float _controlValue;

    /// <summary>What it started last; null once that has ended.</summary>
    public Playback? Latest { get; private set; }

    public bool Loop { get; set; }

    /// <summary>The second of the sound at which the next playback starts.</summary>
    public double StartTime { get; set; }

    /// <summary>The next playback begins to the sample with a second of this one; none for at once.</summary>
    public (Playback Playback, double Second)? StartWith { get; set; }

    /// <summary>Seconds in which a stopped playback fades; none leaves it to the cue.</summary>
    public double? ReleaseTime { get; set; }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            Latest?.ApplySettings();
        }
    }

    /// <summary>Chooses among what a cue offers, such as one of its pitches.</summary>
    public void Select(string selector, string label)
    {
        _selector = selector;
        _selected = MusicalPitch.Parse(label);
        Latest?.ApplySettings();
    }

    /// <summary>Sets a continuous control, from 0 to 1.</summary>
    public void SetControl(string name, float value)
    {
        _control = name;
        _controlValue = value;
        Latest?.ApplySettings();
    }

    public Playback Play(SoundCue cue) => Latest = audio.Start(cue, this, prepared: false);

    /// <summary>Makes the cue ready. It counts as playing, but is silent until it is resumed.</summary>
    public Playback Prepare(SoundCue cue) => Latest = audio.Start(cue, this, prepared: true);

    /// <summary>Forgets its settings. What plays already goes on as a plain playback of its cue.</summary>
    public void Reset()
    {
        Loop = false;
        StartTime = 0;
        StartWith = null;
        ReleaseTime = null;
        (_volume, _selector, _selected, _control, _controlValue) = (1, "", null, "", 0);
        Latest?.ApplySettings();
    }

    /// <summary>Ends everything that it plays at once.</summary>
    public void Dispose() => audio.StopAll(this);

    internal void Forget(Playback ended) => Latest = Latest == ended ? null : Latest;

    internal double ReleaseTimeOf(SoundCue cue) => ReleaseTime ?? cue.Release;

    /// <summary>The pitch in semitones that the selector asks of the cue, null when it asks for none.</summary>
    internal int? Pitch(SoundCue cue) => cue.Selector == _selector ? _selected : null;

    /// <summary>The label that was chosen is none of the cue's pitches. A cue for which nothing is chosen sounds as it was recorded.</summary>
    internal bool ChoosesNothing(SoundCue cue) => cue.Selector.Length > 0 && cue.Selector == _selector && _selected is null;

    internal double Speed(SoundCue cue)
    {
        var semitones = cue.Pitch is { } recorded && Pitch(cue) is { } wanted ? wanted - recorded : 0;
        var control = cue.Control.Length > 0 && cue.Control == _control ? _controlValue * cue.ControlSemitones : 0;
        return semitones + control == 0 ? 1 : MusicalPitch.Ratio(semitones + control);
    }
}
