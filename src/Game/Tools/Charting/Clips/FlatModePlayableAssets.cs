using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>An entry of the stage screen's programme. It has no beats, and once its playable exists the clip's times win.</summary>
public abstract class ScreenProgrammePlayableAsset<T> : BuilderPlayableAsset<T> where T : new()
{
    public TimelineClip? ClipPassthrough { get; set; }
    public override T BuilderAssetData => Record;

    protected abstract ref T Record { get; }
    protected abstract ref float Start { get; }
    protected abstract ref float Duration { get; }

    /// <summary>Moves the clip to the record.</summary>
    public override void InitCachedParams(float offset)
    {
        if (ClipPassthrough is { } clip)
        {
            (clip.Start, clip.Duration) = (Start, Duration);
        }

        Start += offset;
        Duration += offset;
    }

    public override void SetBuilderAssetData(T data)
    {
        Record = data;
        InitCachedParams(0);
    }

    /// <summary>A new entry begins where its clip was put.</summary>
    public override void OnCreated(TimelineClip clip)
    {
        if (ClipPassthrough == null)
        {
            Start = (float)clip.Start;
        }

        ClipPassthrough = clip;
        InitCachedParams(0);
    }

    public void UpdateClip(TimelineClip clip)
    {
        CheckCalledOnCreated(clip);
        ClipPassthrough = clip;
        TakeTimes(clip);
    }

    public sealed override TimelineBehaviour CreatePlayable(TimelinePlayer player)
    {
        if (CalledOnCreated && ClipPassthrough is { } clip)
        {
            TakeTimes(clip);
        }

        CalledOnCreated = true;
        return CreateBehaviour(player);
    }

    protected abstract TimelineBehaviour CreateBehaviour(TimelinePlayer player);

    private void TakeTimes(TimelineClip clip) => (Start, Duration) = ((float)clip.Start, (float)clip.Duration);
}

/// <summary>A picture on the stage's screen.</summary>
public class FlatModePlayableAsset : ScreenProgrammePlayableAsset<LiveScreenTransitionModel>
{
    private LiveScreenTransitionModel _flatModeData = new();

    protected override ref LiveScreenTransitionModel Record => ref _flatModeData;
    protected override ref float Start => ref _flatModeData.StartViewTime;
    protected override ref float Duration => ref _flatModeData.Duration;

    protected override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => new FlatModePlayableBehaviour();
}

/// <summary>A movie on the stage's screen, previewed on a video player of the scene.</summary>
public class FlatModeMoviePlayableAsset : ScreenProgrammePlayableAsset<LiveScreenMovieModel>
{
    /// <summary>The name under which the timeline's player knows the video player.</summary>
    public string videoPlayer = "";

    public VideoPlayer? video;
    public VideoClip? videoClip;

    private LiveScreenMovieModel _flatModeMovieData = new();

    protected override ref LiveScreenMovieModel Record => ref _flatModeMovieData;
    protected override ref float Start => ref _flatModeMovieData.Start;
    protected override ref float Duration => ref _flatModeMovieData.Duration;

    protected override TimelineBehaviour CreateBehaviour(TimelinePlayer player)
    {
        var behaviour = new FlatModeMoviePlayableBehaviour { director = player };
        video = player.Find<VideoPlayer>(videoPlayer);
        if (video != null)
        {
            video.Clip = videoClip;
            (behaviour.videoPlayer, behaviour.videoClip) = (video, videoClip);
            behaviour.PlayVideo();
        }

        return behaviour;
    }
}
