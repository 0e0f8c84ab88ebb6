/*
 * Drives a video player from the timeline's callbacks. Entering the clip starts the video and sets
 * its time, each prepare step restarts or realigns it where needed, and processing fades it with
 * the clip's weight. Whether the director is playing decides the mode: if so, the video runs by
 * itself and is only corrected; if not, it stays paused and its time is set at each step.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>Keeps a video at the timeline's time, both while it plays and while the author scrubs. Videos have no sound.</summary>
public sealed class FlatModeMoviePlayableBehaviour : TimelineBehaviour
{
    /// <summary>A running video is moved only when it is further from the timeline than this.</summary>
    private const double LargestDrift = 0.1;

    public VideoPlayer? videoPlayer;
    public VideoClip? videoClip;
    public bool loop;
    public double preloadTime = 0.3;

    /// <summary>Seconds into the movie at the clip's start.</summary>
    public double clipInTime;

    public bool playedOnce;
    public bool preparing;

    private IReadOnlyList<TimelineClip> m_Clips = [];
    private TimelinePlayer? m_Director;

    public IReadOnlyList<TimelineClip> clips { get => m_Clips; set => m_Clips = value; }
    public TimelinePlayer? director { get => m_Director; set => m_Director = value; }

    /// <summary>
    /// Without a director the timeline counts as not playing.
    /// </summary>
    private bool IsEditorPlaying => director is { IsPlaying: true };

    public void PrepareVideo()
    {
        if (videoPlayer is not { } video || videoClip == null)
        {
            return;
        }

        SetAlpha(0);
        if (video.Clip != videoClip)
        {
            // Also clears the preparing flag, which may belong to the former clip.
            StopVideo();
        }
        else if (video.IsPrepared || preparing)
        {
            return;
        }

        (video.Clip, video.PlayOnWake, video.IsLooping) = (videoClip, false, loop);
        // Removing first keeps a repeated preparation from subscribing twice; removing an absent
        // handler does nothing.
        video.EndReached -= LoopPointReached;
        video.EndReached += LoopPointReached;
        video.Time = clipInTime;
        video.Prepare();
        preparing = true;
    }

    /// <summary>
    /// Once a video that does not loop has ended, this keeps OnEnter and OnPrepare from starting it
    /// again until a stop or a new graph start clears the flag.
    /// </summary>
    public void LoopPointReached(VideoPlayer vp) => playedOnce = !loop;

    public void PlayVideo()
    {
        if (videoPlayer?.Clip == null)
        {
            return;
        }

        videoPlayer.Play();
        preparing = false;
        if (!IsEditorPlaying)
        {
            // While the author scrubs, the video must not run on by itself.
            PauseVideo();
        }
    }

    public void PauseVideo()
    {
        videoPlayer?.Pause();
        preparing = false;
    }

    public void StopVideo()
    {
        videoPlayer?.Stop();
        (playedOnce, preparing) = (false, false);
    }

    public void SyncVideoToPlayable(TimelineNode playable)
    {
        // A length of 0 would make the remainder below NaN.
        if (videoPlayer is { Length: > 0 } video)
        {
            // Wraps past the end: 2 seconds clipped in, 9 seconds into the clip and a length of 10
            // give second 1.
            video.Time = (clipInTime + playable.Time) % video.Length;
        }
    }

    protected override void OnGraphStart(TimelineNode node) => playedOnce = false;

    protected override void OnGraphStop(TimelineNode node)
    {
        StopVideo();
        videoPlayer?.EndReached -= LoopPointReached;
    }

    protected override void OnEnter(TimelineNode node)
    {
        if (!playedOnce)
        {
            // Several clips may share one player.
            videoPlayer?.Clip = videoClip;
            PlayVideo();
            SyncVideoToPlayable(node);
        }
    }

    protected override void OnLeave(TimelineNode node)
    {
        if (IsEditorPlaying)
        {
            PauseVideo();
        }
        else
        {
            // Unlike a pause, a stop clears playedOnce, so scrubbing back into the clip shows the
            // video again.
            StopVideo();
        }
    }

    protected override void OnPrepare(TimelineNode node)
    {
        // Playback that starts inside the clip, after scrubbing, does not enter it again.
        if (IsEditorPlaying && !playedOnce && videoPlayer is { IsPlaying: false })
        {
            PlayVideo();
        }

        // During playback a drift of 0.05 seconds is left alone and one of 0.2 is corrected.
        if (!IsEditorPlaying || (videoPlayer is { IsPlaying: true } video && video.DistanceTo(clipInTime + node.Time) > LargestDrift))
        {
            SyncVideoToPlayable(node);
        }
    }

    protected override void OnProcess(TimelineNode node, object? bound) => SetAlpha(node.Weight);

    private void SetAlpha(float alpha)
    {
        if (videoPlayer?.TargetImage is { } image)
        {
            image.Color = image.Color with { A = alpha };
        }
    }
}
