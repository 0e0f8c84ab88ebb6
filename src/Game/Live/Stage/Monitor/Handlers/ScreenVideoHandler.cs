/*
 * Ties the playback of the stage's video to its time on the monitor. Activate shows the material
 * and plays, Deactivate hides it and pauses. PlayVideo and PauseVideo reach the player even while
 * the content is hidden, whereas the methods ending in IfActive go through ActivePlayer and leave
 * a hidden video alone. Without a player, the player calls do nothing.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The stage's video, which the switcher material shows while both of its switches are off.</summary>
public sealed class ScreenVideoHandler(Renderer? screen, Material switcher, VideoPlayerController? videoPlayerController, string videoFilePath)
    : ScreenSimpleSwicherMTHandlerBase(screen, switcher)
{
    private readonly VideoPlayerController? _videoPlayerController = videoPlayerController;
    private string _videoFilePath = videoFilePath;

    /// <summary>
    /// False without a player too, so whoever waits for this must also check HasFailed, which is
    /// true in that case.
    /// </summary>
    public bool isPrepared => _videoPlayerController is { isPrepared: true };

    /// <summary>Waiting for the video is pointless: it failed, or there is no player.</summary>
    public bool HasFailed => _videoPlayerController is not { HasFailed: false };

    private VideoPlayerController? ActivePlayer => IsActive ? _videoPlayerController : null;

    public void Initialize() => _videoPlayerController?.Setup(_videoFilePath);

    public override void Activate()
    {
        base.Activate();
        // No switch is set afterwards, because both at 0 already select the video.
        SetMaterial();
        PlayVideo();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        UnsetMaterial();
        PauseVideo();
    }

    public void PlayVideo() => _videoPlayerController?.Play();

    public void PauseVideo() => _videoPlayerController?.Pause();

    public void SetTimeIfActive(float second, bool restart) => ActivePlayer?.SetTime(second, restart);

    public void PlayIfActive() => ActivePlayer?.Play();

    public void PauseIfActive() => ActivePlayer?.Pause();

    /// <summary>False when the file stays the same.</summary>
    public bool ChangeVideoFilePath(VideoData? videoData)
    {
        if (videoData == null || videoData.filePath == _videoFilePath)
        {
            return false;
        }

        // Remembered even without a player, so a second request for the same file returns false.
        _videoFilePath = videoData.filePath;
        _videoPlayerController?.ChangeVideoFilePath(videoData.filePath, videoData.loop);
        return true;
    }
}
