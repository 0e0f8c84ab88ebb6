namespace Tempolane.Engine;

public enum VideoRenderMode
{
    /// <summary>Frames go to <see cref="VideoPlayer.Texture"/>, and to the target texture when there is one.</summary>
    ApiOnly,

    /// <summary>They also go to a property of the target renderer's material.</summary>
    MaterialOverride,
}

/// <summary>
/// Plays a <see cref="VideoClip"/> on game time. Preparing always ends, either prepared or failed; a video that is missing, damaged
/// or in another format fails. Calls made before it is prepared take effect afterwards.
/// </summary>
public sealed partial class VideoPlayer : Component
{
    private VideoClip? _clip;
    private string _url = "";
    private AssetHandle<VideoClip>? _loading;
    private double _time;
    private bool _isPreparing, _wantsToPlay, _isSeeking;
    private int _timeSetInFrame = -1;

    public event Action<VideoPlayer>? Prepared;

    public event Action<VideoPlayer>? Failed;

    /// <summary>The frame of the time that was last set is now shown.</summary>
    public event Action<VideoPlayer>? SeekCompleted;

    /// <summary>The end was reached: the video starts over or stops there.</summary>
    public event Action<VideoPlayer>? EndReached;

    /// <summary>A path such as "Video/Pen.mp4". Only its bare name counts: it is looked up among the assets, never opened.</summary>
    [FromScene(Optional = true)]
    public string Url
    {
        get => _url;
        set
        {
            if (value != _url)
            {
                Clip = null;
                Unprepare();
                _url = value;
            }
        }
    }

    /// <summary>Takes the place of the address.</summary>
    [FromScene(Optional = true)]
    public VideoClip? Clip
    {
        get => _clip;
        set
        {
            if (value != _clip)
            {
                Unprepare();
                _clip = value;
            }
        }
    }

    [FromScene(Optional = true)] public bool IsLooping { get; set; }

    /// <summary>Starts in its first frame.</summary>
    [FromScene(Optional = true)] public bool PlayOnWake { get; set; }

    public bool IsPrepared { get; private set; }

    public bool HasFailed { get; private set; }

    public bool IsPlaying => _wantsToPlay && IsPrepared;

    public double Length => _clip?.Length ?? 0;

    /// <summary>Seconds into the video. A time beyond its end wraps while it loops, and is its end otherwise.</summary>
    public double Time
    {
        get => _time;
        set => (_time, _isSeeking, _timeSetInFrame) = (Wrap(value), true, GameTime.Frame);
    }

    /// <summary>Loads the video and shows its first frame.</summary>
    public void Prepare()
    {
        if (IsPrepared || _isPreparing)
        {
            return;
        }

        (_isPreparing, HasFailed) = (true, false);
        if (_clip == null)
        {
            _loading?.Release();
            _loading = Assets.Load<VideoClip>(Path.GetFileNameWithoutExtension(_url));
        }
    }

    public void Play()
    {
        _wantsToPlay = true;
        if (!HasFailed)
        {
            Prepare();
        }
    }

    public void Pause() => _wantsToPlay = false;

    /// <summary>Pauses and rewinds. The video stays prepared.</summary>
    public void Stop() => (_wantsToPlay, _isSeeking, _time) = (false, false, 0);

    /// <summary>How far the video is from a time, the shorter way round while it loops.</summary>
    public double DistanceTo(double time)
    {
        var distance = Math.Abs(Wrap(time) - _time);
        return IsLooping && Length > 0 ? Math.Min(distance, Length - distance) : distance;
    }

    /// <summary>Before the game's own updates, so that they see this frame's time.</summary>
    protected internal override int UpdateOrder => -10_000;

    protected internal override void OnFirstFrame()
    {
        if (PlayOnWake)
        {
            Play();
        }
    }

    protected internal override void OnUpdate()
    {
        if (_isPreparing && _clip == null && _loading is { IsDone: true })
        {
            _clip = _loading.Result;
            if (_clip == null)
            {
                Fail();
            }
        }

        if (!IsPlaying || _timeSetInFrame == GameTime.Frame)
        {
            return;
        }

        var next = _time + GameTime.Delta;
        _time = Wrap(next);
        if (next >= Length)
        {
            _wantsToPlay = IsLooping;
            EndReached?.Invoke(this);
        }
    }

    protected override void OnDestroy()
    {
        Unprepare();
        _texture?.Dispose();
    }

    private double Wrap(double time) =>
        !double.IsFinite(time) || time < 0 ? 0 : _clip == null ? time : IsLooping ? time % Length : Math.Min(time, Length);

    private void Unprepare()
    {
        Stop();
        (IsPrepared, _isPreparing, HasFailed, _shownFrame) = (false, false, false, -1);
        _loading?.Release();
        _loading = null;
    }

    private void Fail()
    {
        Log.Warning($"{this}: the video \"{_url}\" cannot be played");
        (_isPreparing, _wantsToPlay, HasFailed) = (false, false, true);
        Failed?.Invoke(this);
    }
}
