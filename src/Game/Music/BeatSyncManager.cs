using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay;

/// <summary>Keeps the clocks of the song that plays, and raises the events of its beats.</summary>
public sealed partial class BeatSyncManager : Component
{
    private SoundManager.PlaybackContext? _music;
    private int _songSectionId = -1;

    public delegate void OnSongSectionChangedDelegate(int newSectionId, int oldSectionId);

    /// <summary>Hears that the song has come to another section.</summary>
    public event OnSongSectionChangedDelegate? Event_OnSongSectionChanged;

    public static BeatSyncManager? Instance { get; internal set; }

    /// <summary>The player's timing adjustment in seconds, added to the playing time.</summary>
    public float Latency { get; set; }

    /// <summary>The music time that notes and stage follow, shifted by the player's timing adjustment.</summary>
    public MusicTimeInfo CurrentMusicTime { get; } = new();

    /// <summary>The music time as it is heard.</summary>
    public MusicTimeInfo CurrentMusicTimeNotLatency { get; } = new();

    public bool IsPaused { get; private set; }

    /// <summary>Kept for the view that measures the latency; the clocks don't use them.</summary>
    public bool UseDebugTimingAdjustmentValue { get; set; }
    public int DebugTimingAdjustmentValue { get; set; }

    public OnOnsetDelegate? Event_OnBeat
    {
        get => CurrentMusicTime.Event_OnBeat;
        set => CurrentMusicTime.Event_OnBeat = value;
    }

    public OnOnsetDelegate? Event_OnHalfBeat
    {
        get => CurrentMusicTime.Event_OnHalfBeat;
        set => CurrentMusicTime.Event_OnHalfBeat = value;
    }

    public OnOnsetDelegate? Event_OnQuarterBeat
    {
        get => CurrentMusicTime.Event_OnQuarterBeat;
        set => CurrentMusicTime.Event_OnQuarterBeat = value;
    }

    public OnOnsetDelegate? Event_OnMeasure
    {
        get => CurrentMusicTime.Event_OnMeasure;
        set => CurrentMusicTime.Event_OnMeasure = value;
    }

    public OnOnsetDelegate? NotLatency_Event_OnBeat
    {
        get => CurrentMusicTimeNotLatency.Event_OnBeat;
        set => CurrentMusicTimeNotLatency.Event_OnBeat = value;
    }

    public OnOnsetDelegate? NotLatency_Event_OnHalfBeat
    {
        get => CurrentMusicTimeNotLatency.Event_OnHalfBeat;
        set => CurrentMusicTimeNotLatency.Event_OnHalfBeat = value;
    }

    public OnOnsetDelegate? NotLatency_Event_OnQuarterBeat
    {
        get => CurrentMusicTimeNotLatency.Event_OnQuarterBeat;
        set => CurrentMusicTimeNotLatency.Event_OnQuarterBeat = value;
    }

    public OnOnsetDelegate? NotLatency_Event_OnMeasure
    {
        get => CurrentMusicTimeNotLatency.Event_OnMeasure;
        set => CurrentMusicTimeNotLatency.Event_OnMeasure = value;
    }

    /// <summary>What the clocks follow, for sounds that stand at a place in it.</summary>
    internal Playback? Song => IsPaused ? null : _music?.Playback;

    protected override int UpdateOrder => UpdateOrders.MusicClock;

    public void SetTempoMap(TempoCodeAsset tempoCodeAsset)
    {
        var map = new TempoMap();
        map.Initialize(tempoCodeAsset.tempoCodeList);
        SetTempoMap(map);
    }

    public void SetTempoMap(TempoMap tempoMap)
    {
        CurrentMusicTime.Initialize(tempoMap);
        CurrentMusicTimeNotLatency.Initialize(tempoMap);
    }

    public void SetTempo(float tempo, int numerator, int denominator)
    {
        CurrentMusicTime.Initialize(0, tempo, numerator, denominator);
        CurrentMusicTimeNotLatency.Initialize(0, tempo, numerator, denominator);
    }

    public void SetDefaultTempo() =>
        SetTempo(MusicTimeInfo.DefaultBpm, (int)MusicTimeInfo.DefaultNumerator, (int)MusicTimeInfo.DefaultDenominator);

    /// <summary>Tells the listeners when the section is another one than before.</summary>
    public void SetSongSectionId(int sectionId)
    {
        if (sectionId != _songSectionId)
        {
            Event_OnSongSectionChanged?.Invoke(sectionId, _songSectionId);
        }
        _songSectionId = sectionId;
    }

    /// <summary>Forgets the song, its tempo and everybody who listened.</summary>
    public void ResetSettings()
    {
        _music = null;
        IsPaused = false;
        CurrentMusicTime.Clear();
        CurrentMusicTimeNotLatency.Clear();
        Event_OnSongSectionChanged = null;
    }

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

    protected override void OnUpdate()
    {
        var audio = AudioSystem.Current;
        audio.IsSongPlaying = _music is { IsPlayEnd: false, Playback.IsHeld: false } && !IsPaused;
        audio.IsSongReady = _music is { IsPlayEnd: false, Playback.IsHeld: true };
        MoveClocks();
        Surroundings.Beat = Math.Max(0, CurrentMusicTime.Beat);
    }

    private void MoveClocks()
    {
        if (_music is null)
        {
            CurrentMusicTime.AddSecond(GameTime.Delta);
            CurrentMusicTimeNotLatency.AddSecond(GameTime.Delta);
            return;
        }
        var playTime = _music.ExactPlayTime;
        var ended = _music.IsPlayEnd;
        CurrentMusicTime.UpdateMusicTimeInfo(playTime, ended, Latency);
        CurrentMusicTimeNotLatency.UpdateMusicTimeInfo(playTime, ended, latency: 0);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
