/*
 * Defines the timeline tracks of the chart builder, one class for each kind of clip, all on the
 * shared BuilderTrack base. The base's hooks drive them: UpdateClip hands the clip to its own
 * asset, which does the real work. The note track also passes a source of indices and its muted
 * state. The voice and fade tracks set a length on creation, and the movie track supplies its own
 * mixer.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

public sealed class NotesTrack : BuilderTrack<NotePlayableAsset, BuilderNoteData>
{
    /// <summary>
    /// Starts at 0 and only grows while the track lives, so two notes never draw the same number
    /// from one track.
    /// </summary>
    private int _nextIndex;

    /// <summary>
    /// The asset gets a function, not a number: an index is used up only when the asset calls it.
    /// Two calls give 0 and then 1.
    /// </summary>
    protected override void UpdateClip(BuilderClip<NotePlayableAsset> clip) => clip.Asset.UpdateClip(clip, () => _nextIndex++, Muted);
}

public sealed class LongNoteSettingsTrack : BuilderTrack<LongNoteSettingPlayableAsset, BuilderLongNoteSettingData>
{
    protected override void UpdateClip(BuilderClip<LongNoteSettingPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class PlayVoiceSettingsTrack : BuilderTrack<PlayVoiceSettingPlayableAsset, BuilderPlayVoiceData>
{
    protected override void OnCreateClip(BuilderClip<PlayVoiceSettingPlayableAsset> clip)
    {
        // Set before the base call so that the base's creation step already sees a length of 0.5.
        clip.Duration = 0.5;
        base.OnCreateClip(clip);
    }

    protected override void UpdateClip(BuilderClip<PlayVoiceSettingPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class CommentsTrack : BuilderTrack<CommentPlayableAsset, BuilderCommentData>
{
    protected override void UpdateClip(BuilderClip<CommentPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class DepthEnableSettingsTrack : BuilderTrack<DepthEnableSettingPlayableAsset, BuilderDepthEnableSettingData>
{
    protected override void UpdateClip(BuilderClip<DepthEnableSettingPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class FadeSettingsTrack : BuilderTrack<FadeSettingPlayableAsset, BuilderFadeSettingData>
{
    protected override void OnCreateClip(BuilderClip<FadeSettingPlayableAsset> clip)
    {
        // The length must come before the base call here too, or the base would handle the clip
        // with its earlier length.
        clip.Duration = 0.5;
        base.OnCreateClip(clip);
    }

    protected override void UpdateClip(BuilderClip<FadeSettingPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class FeverSettingsTrack : BuilderTrack<FeverSettingPlayableAsset, BuilderFeverSettingData>
{
    /// <summary>
    /// Starts at -1 so that an untouched track means "never"; 0 would be a real time.
    /// </summary>
    private float _costumeChangeSecond = -1;

    /// <summary>When the heroes change their costumes; -1 for never.</summary>
    public float CostumeChangeSecond { get => _costumeChangeSecond; set => _costumeChangeSecond = value; }

    protected override void UpdateClip(BuilderClip<FeverSettingPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class ScreenCharaCameraSettingsTrack : BuilderTrack<ScreenCharaCameraSettingPlayableAsset, BuilderScreenCharaCameraSettingData>
{
    protected override void UpdateClip(BuilderClip<ScreenCharaCameraSettingPlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class FlatModeScreenSettingTrack : BuilderTrack<FlatModePlayableAsset, LiveScreenTransitionModel>
{
    /// <summary>
    /// Null until someone assigns a setting; the clips are updated without it.
    /// </summary>
    private LiveScreenTransitionModel? _flatModeSetting;

    public LiveScreenTransitionModel? FlatModeSetting { get => _flatModeSetting; set => _flatModeSetting = value; }

    protected override void UpdateClip(BuilderClip<FlatModePlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}

public sealed class FlatModeMovieScreenSettingTrack : BuilderTrack<FlatModeMoviePlayableAsset, LiveScreenMovieModel>
{
    private LiveScreenMovieModel? _flatModeMovieSetting;

    public LiveScreenMovieModel? FlatModeMovieSetting { get => _flatModeMovieSetting; set => _flatModeMovieSetting = value; }

    /// <summary>
    /// Replaces the base's mixer with one that needs both the player and this track's clips, so set
    /// both if you change how it is built.
    /// </summary>
    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new FlatModeMoviePlayableBehaviour { director = player, clips = Clips };

    protected override void UpdateClip(BuilderClip<FlatModeMoviePlayableAsset> clip) => clip.Asset.UpdateClip(clip);
}
