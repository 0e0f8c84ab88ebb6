using Tempolane.Engine;

namespace Vay;

/// <summary>Plays one cue for as long as its object is switched on. Other components of the scene can follow its time and its spectrum.</summary>
public sealed class SoundEmitter : Component
{
    [FromScene] private string _bank = "";
    [FromScene] private string _cue = "";

    private SoundBank? _loaded;
    private AudioPlayer? _player;
    private bool _isWaiting;

    [FromScene(Optional = true)] public bool Loop { get; set; }

    /// <summary>The second of the sound that is heard. Setting it plays on from there.</summary>
    public double Time
    {
        get => _player?.Latest is { FilePosition: >= 0 and var position } ? position : _player?.StartTime ?? 0;
        set
        {
            _player?.Latest?.Stop(atOnce: true);
            _player?.StartTime = value;
            _isWaiting = true;
        }
    }

    public bool Plays(Playback playback) => playback.Player == _player;

    protected override void OnEnable()
    {
        _loaded = AudioSystem.Current.Load(_bank);
        _player = new AudioPlayer(AudioSystem.Current) { Loop = Loop };
        _isWaiting = true;
    }

    protected override void OnUpdate()
    {
        if (_isWaiting && _loaded is { Status: BankStatus.Loaded } && _loaded.Find(_cue) is { } cue)
        {
            _isWaiting = false;
            _player!.Play(cue);
        }
    }

    protected override void OnDisable()
    {
        AudioSystem.Current.Unload(_loaded!);
        (_loaded, _player) = (null, null);
    }
}
