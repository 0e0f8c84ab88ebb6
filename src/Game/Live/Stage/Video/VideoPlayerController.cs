using Tempolane.Engine;

namespace Vay;

/// <summary>Plays a packaged video into a stage screen's material, keeps it in step with the song, and loops sections of it by the music time.</summary>
public class VideoPlayerController : Component
{
    private const float OneFrame = 1 / 60f;

    [FromScene(Optional = true)] protected VideoPlayer? _videoPlayer;
    [FromScene(Optional = true)] protected string _videoFilePath = "";
    [FromScene(Optional = true)] private Descriptor[] _loopSettings = [];

    private bool _looping;
    private bool _seeking;
    private float _lastRequestedSecond = float.NaN;

    /// <summary>Switches the looping of sections on.</summary>
    [FromScene(Optional = true)] public bool isLoop { private get; set; }

    public bool isPrepared => _videoPlayer is { IsPrepared: true };

    public bool HasFailed => _videoPlayer is not { HasFailed: false };

    /// <summary>Prepares a video by its path, such as "Video/Pen.mp4"; null keeps the present one. Nothing plays yet.</summary>
    public virtual void Setup(string? videoFilePath)
    {
        if (_videoPlayer is not { } player)
        {
            return;
        }

        _videoFilePath = videoFilePath ?? _videoFilePath;
        player.IsLooping = false;
        _loopSettings = [.. _loopSettings.OrderBy(section => section.loopStartMusicSecond)];
        isLoop &= _loopSettings.Length > 0;
        player.Url = _videoFilePath;
        (player.RenderMode, player.TargetMaterialProperty) = (VideoRenderMode.MaterialOverride, "_Texture");
        if (_videoFilePath.Length > 0)
        {
            player.Prepare();
        }
    }

    public void Play() => _videoPlayer?.Play();

    public void Pause()
    {
        _seeking = false;
        _videoPlayer?.Pause();
    }

    public void Stop()
    {
        _seeking = false;
        _videoPlayer?.Stop();
    }

    /// <summary>Seeks when the video is more than a frame away from the second. The same second again holds it exactly there.</summary>
    public void SetTime(float second, bool restart)
    {
        var isHeld = second == _lastRequestedSecond;
        _lastRequestedSecond = second;

        // Inside a loop window the section decides the video's time.
        if (_videoPlayer is not { } player || (isLoop && _looping) || (!isHeld && player.DistanceTo(second) <= OneFrame))
        {
            return;
        }

        player.Pause();
        player.Time = second;
        if (restart)
        {
            player.Play();
        }
    }

    /// <summary>Switches to the video of this bare name, which starts as soon as it is prepared.</summary>
    public void ChangeVideoFilePath(string videoFilePath, bool loop)
    {
        if (_videoPlayer is not { } player)
        {
            return;
        }

        Pause();
        (player.Enabled, player.IsLooping, _videoFilePath) = (true, loop, videoFilePath);
        if (!Path.GetFileNameWithoutExtension(player.Url.AsSpan()).SequenceEqual(videoFilePath))
        {
            player.Url = $"Video/{videoFilePath}.mp4";
        }

        player.Play();
    }

    protected override void OnWake()
    {
        _videoPlayer?.PlayOnWake = false;
        _videoPlayer?.SeekCompleted += OnSeekCompleted;
    }

    protected override void OnUpdate()
    {
        if (isLoop && BeatSyncManager.Instance is { CurrentMusicTime.IsInitialized: true } clock)
        {
            CheckLoop(clock.CurrentMusicTime.Second);
        }
    }

    protected override void OnDestroy()
    {
        if (_videoPlayer is { } player)
        {
            player.SeekCompleted -= OnSeekCompleted;
            player.Stop();
            player.RenderMode = VideoRenderMode.ApiOnly;
        }
    }

    /// <summary>Jumps to the section's start on entering its window, and again each time the video reaches the section's end.</summary>
    internal void CheckLoop(float musicSecond)
    {
        if (_videoPlayer is not { IsPlaying: true } player)
        {
            return;
        }

        var wasLooping = _looping;
        _looping = false;
        foreach (var section in _loopSettings)
        {
            if (!MathfUtils.LessEqual(section.loopStartMusicSecond, musicSecond) || !MathfUtils.LessEqual(musicSecond, section.loopEndMusicSecond))
            {
                continue;
            }

            _looping = true;
            if (!wasLooping || (!_seeking && MathfUtils.LessEqual(section.loopEndMovieSecond, (float)player.Time)))
            {
                _seeking = true;
                player.Pause();
                player.Time = section.loopStartMovieSecond;
            }

            return;
        }
    }

    private void OnSeekCompleted(VideoPlayer player)
    {
        if (_seeking)
        {
            _seeking = false;
            player.Play();
        }
    }

    /// <summary>While the music is inside its window, the video repeats this section. All in seconds.</summary>
    [SceneData]
    public sealed class Descriptor
    {
        public float loopStartMusicSecond;
        public float loopEndMusicSecond;
        public float loopStartMovieSecond;
        public float loopEndMovieSecond;
    }
}
