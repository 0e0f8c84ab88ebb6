/*
 * Runs the 3D part of a draw. InitializePerformance picks the timeline by rarity, loads the hero,
 * its motion and the voices, and binds them; ProcessPerformance plays the staging if that worked,
 * then the cards, and tears down. The timeline plays twice: stepped by OnLateUpdate before the
 * tap, and on the game clock after it. Handles, banks and sounds are kept in fields, so that
 * StopSounds and ReleaseHero can also clean up a run that was cut short.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

// The 3D staging of one run: loading the hero, playing the timeline around the player's tap, and tearing down.
public sealed partial class ZRNGachaPerformanceSceneController
{
    public const string HeroAnimationTrackName = "Gacha_CHA";
    public const string HeroAnimationClipName = "Gacha_Hero_Motion";
    public const string CameraAnimationTrackName = "Gacha_Camera";
    public const string CameraAnimationClipName = "ANM_Gacha_Camera";
    public const string CharacterEyeNodeName = "Gacha_EyePosition";

    private const string HeroFaceTrackName = "Gacha_Face";
    private const string AmbienceName = "TL_Gacha_All";
    /// <summary>
    /// One sixtieth of a second for each late update: at 30 frames a second, one second of the
    /// timeline takes two.
    /// </summary>
    private const double ManualStepSeconds = 0.016666667;
    private const double LongestLoadSeconds = 10;

    [FromScene] private SceneObject _tapScreenMessage;
    [FromScene] private RawImage _performanceTextureTarget;
    [FromScene] private SceneObject _performanceRoot;
    [FromScene] private Camera _performanceCamera;
    [FromScene] private List<TimelinePlayer> _timelines = [];
    [FromScene(Optional = true)] private TimelinePlayer? _settingTimeline;
    [FromScene] private Transform _HeroRoot;
    [FromScene] private ZRNGachaPerformanceDirectionController _directionalController;
    [FromScene(Optional = true)] private CameraOffsetParam _cameraOffsetParam = new();
    [FromScene] private AnimationClip _sharedHeroMotion;

    private readonly List<string> _loadBank = [];
    private TimelinePlayer? _timeline;
    private CharacterControllerBase? _heroController;
    private AnimationClip? _heroAnimation;
    private Transition? _useTransition;
    private SoundManager.PlaybackContext? _seHandle;
    private SoundManager.PlaybackContext? _dummyVoice;
    private ResourceAssetHandle<AnimationClip>? _animationHandle;
    private ResourceAssetHandle<SceneObject>? _heroHandle;

    /// <summary>
    /// The timeline that holds the hero and camera tracks. Without one of its own in the scene it
    /// is the timeline of the current rarity, and so null between runs.
    /// </summary>
    public TimelinePlayer? SettingTimeline => _settingTimeline ?? _timeline;

    /// <summary>Presses the screen for the player as soon as it asks for it.</summary>
    internal async Task LightAsync()
    {
        // The press is part of the condition, so it is tried again until it succeeds.
        await Wait.Until(() => _tapScreen.Object.IsActive && EventSystemUtility.ClickIfUsable(_tapScreen), DestroyToken);
    }

    /// <summary>Until the tap the timeline moves by a fixed step, so that a slow frame after loading skips none of it.</summary>
    protected override void OnLateUpdate()
    {
        if (_timeline is not { Clock: TimelineClock.Manual, IsPlaying: true } timeline)
        {
            return;
        }

        // Capped, so that the last evaluation shows the exact end: from 0.99 of a duration of 1
        // the step goes to 1, not to 1.0067.
        timeline.Time = Math.Min(timeline.Time + ManualStepSeconds, timeline.Duration);
        timeline.Evaluate();
        if (timeline.Time >= timeline.Duration)
        {
            timeline.Stop();
        }
    }

    /// <summary>The scaler smooths the edges of the staging. At the lowest graphic level it also draws it smaller.</summary>
    private void SetupScaler()
    {
        if (_performanceCamera.Get<Ingame.RenderTargetScaler>() is { } scaler && _performanceTextureTarget is CameraImage picture)
        {
            // At level 0 the scaler keeps the scale it has.
            if (ConfigDataModel.Get().GraphicLevel > 0)
            {
                scaler.FixedScale = 1;
            }

            scaler.Setup();
            picture.Camera = scaler.BackBufferCamera!;
            picture.Camera.Enabled = false;
        }
    }

    /// <summary>Whoever does not see the staging need not pay for it: behind a scaler the picture rests only the camera that copies.</summary>
    private void ShowStaging(bool isVisible)
    {
        // The picture takes the camera's texture when it is switched on.
        _performanceTextureTarget.Object.SetActive(isVisible);
        _performanceCamera.Enabled = isVisible;
    }

    /// <summary>
    /// Searches depth first, beginning with the node itself; null when no node has the name.
    /// </summary>
    private static Transform? FindNode(Transform node, string name) =>
        node.Name == name ? node : node.Children.Select(child => FindNode(child, name)).FirstOrDefault(found => found != null);

    /// <summary>
    /// The cast to a nullable tuple lets FirstOrDefault give null when nothing matches. A plain
    /// tuple would come back with two nulls inside and pass for a find.
    /// </summary>
    private static (AnimationTrack Track, AnimationTrackClip Clip)? SearchAnimationAsset(TimelinePlayer? director, string trackName, string clipName) =>
        director?.Asset?.Tracks.OfType<AnimationTrack>().Where(track => track.Name == trackName)
            .SelectMany(track => track.Clips.OfType<AnimationTrackClip>().Where(clip => clip.DisplayName == clipName), (track, clip) => ((AnimationTrack, AnimationTrackClip)?)(track, clip))
            .FirstOrDefault();

    /// <summary>False when the hero did not arrive in time; the run then begins with the cards.</summary>
    private async Task<bool> InitializePerformance()
    {
        // The rarity is used as an index: with 4 timelines, 5 becomes 3. The list must not be
        // empty, or Clamp throws on a maximum of -1.
        _entryParam.HighestRarity = Math.Clamp(_entryParam.HighestRarity, 0, _timelines.Count - 1);
        _timelines.ForEach(timeline => timeline.Object.SetActive(false));
        _timeline = _timelines[_entryParam.HighestRarity];
        _timeline.Object.SetActive(true);
        _performanceRoot.SetActive(true);
        // Comes after _timeline is set, because SettingTimeline may fall back to it.
        _directionalController.Initialize(SettingTimeline);

        var ownMotion = "Gacha_" + _entryParam.HeroModelName;
        // Null when the hero has no motion of its own; the shared motion then takes its place
        // below.
        var motion = _animationHandle = Assets.Exists<AnimationClip>(ownMotion) ? ResourceManager.RequestLoadAssetAsync<AnimationClip>(ownMotion) : null;
        var hero = _heroHandle = ResourceManager.RequestInstantiateAsync(_entryParam.HeroModelName, _HeroRoot);
        var sounds = SoundManager.Instance!;
        // Only rare cards have their voices loaded, once for each card id. The names stay in
        // _loadBank, from which StopSounds unloads them.
        _loadBank.AddRange(_entryParam.Cards.Where(card => card.StarNum >= _rareStarNum).DistinctBy(card => card.id)
            .Select(card => card.CurrentCardImageVoice.MemberVoiceId).Where(bank => bank.Length > 0));
        _loadBank.ForEach(bank => sounds.LoadBank(bank, isStreamingType: true));

        var deadline = GameTime.RealNow + LongestLoadSeconds;
        // The loads run side by side. Comparing with false lets a null motion count as completed.
        // After 10 seconds of real time the run goes on with what has arrived.
        await Wait.Until(() => (motion?.IsCompleted != false && hero.IsCompleted && !sounds.IsBankLoading()) || GameTime.RealNow > deadline, DestroyToken);
        (_heroAnimation, _heroController) = (motion?.Result ?? _sharedHeroMotion, hero.Result?.Get<CharacterControllerBase>());
        if (_heroController == null)
        {
            // The handles stay in their fields and are released by ReleaseHero after the cards.
            return false;
        }

        _heroController.Object.SetLayerOfTree(_HeroRoot.Object.Layer);
        _directionalController.SetCharacter(_heroController);
        // Once the hero is bound, the timeline's track moves it and its own controller is taken
        // off; if the binding fails, the controller stays.
        if (BindHero(_heroController.Animator, _heroAnimation))
        {
            _heroController.Animator.Controller = null;
        }

        CorrectCameraHeight(_heroController);
        _heroController.SetLookAtTarget(_performanceCamera.Transform);
        _performanceRoot.Transform.FindBelow(AmbienceName)?.Get<TimelinePlayer>()?.Rebuild();
        return true;
    }

    /// <summary>
    /// True when the hero's animation track took the animator. ReleaseHero passes nulls to take the
    /// hero off the tracks again.
    /// </summary>
    private bool BindHero(Animator? animator, AnimationClip? motion)
    {
        SettingTimeline?.BindingAnimationTrackSource(HeroAnimationTrackName, HeroAnimationClipName, motion);
        SettingTimeline?.BindingObject(HeroFaceTrackName, animator);
        return SettingTimeline?.BindingObject(HeroAnimationTrackName, animator) != null;
    }

    /// <summary>
    /// The camera's clip moves it within its parent, so moving the parent offsets the whole flight. The last run's shots may have left the
    /// parent anywhere.
    /// </summary>
    private void CorrectCameraHeight(CharacterControllerBase hero)
    {
        if (_performanceCamera.Transform.Parent is { } stand)
        {
            (stand.LocalPosition, stand.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }

        // If the eye node, the camera clip or the bound object's parent is missing, the rig stays
        // where it is. The height is measured from the hero's root: an eye at 1.5 over a root at
        // 0.2 passes 1.3 to OffsetFor.
        if (hero.CharacterHips is { } hips && FindNode(hips, CharacterEyeNodeName) is { } eye
            && SearchAnimationAsset(SettingTimeline, CameraAnimationTrackName, CameraAnimationClipName) is { } flight
            && SettingTimeline!.Bound(flight.Track) is SceneObject { Transform.Parent: { } rig })
        {
            rig.LocalPosition = new Vector3(0, _cameraOffsetParam.OffsetFor(eye.Position.Y - _HeroRoot.Position.Y, _entryParam.HeroModelName), 0);
        }
    }

    private async Task ProcessPerformance(bool isStaged)
    {
        ZRNGachaSceneController.SetPromoContent(false);
        // Plays on through the staging and the cards, until StopSounds ends it.
        _dummyVoice = SoundManager.Instance!.PlayByCueId("V_GachaForDucking");
        // Without a hero only the transition is played, and the cards follow at once.
        await (isStaged ? PlayStagingAsync(_timeline!) : UncoverAsync());

        _tapScreenMessage.SetActive(false);
        _tapScreen.SetActive(false);

        // The reveal covers the whole window, so the camera may rest.
        ShowStaging(false);
        _cardPerformance.Object.SetActive(true);
        await _cardPerformance.Play(_entryParam.Cards, _rareStarNum);

        _cardPerformance.Object.SetActive(false);
        // Has to wait for the cards to finish, because it also unloads their voice banks.
        StopSounds();
        _performanceRoot.SetActive(false);
        ReleaseHero();
        ZRNGachaSceneController.SetPromoContent(true);
    }

    private async Task UncoverAsync()
    {
        // Kept so that ProcessAgainAsync can cover the screen with the same transition before the
        // next run.
        _useTransition = TransitionManager.LastTransition;
        await TransitionManager.InAsync()!.FirstAsync(DestroyToken);
    }

    private async Task PlayStagingAsync(TimelinePlayer timeline)
    {
        var sounds = SoundManager.Instance!;
        // The manual clock is set before Play, so that OnLateUpdate moves the timeline from its
        // first step. Evaluate puts the scene into its opening pose while it is still covered.
        timeline.Clock = TimelineClock.Manual;
        timeline.Evaluate();
        timeline.Play();
        _seHandle = sounds.PlayByCueId("SE_Gacha_BeforeTap");
        await UncoverAsync();
        // Ends at the latest when OnLateUpdate reaches the duration and stops the timeline.
        await Wait.While(() => timeline.IsPlaying, DestroyToken);

        // From here the game clock moves the timeline, and OnLateUpdate leaves it alone.
        timeline.Clock = TimelineClock.Game;
        _tapScreen.SetActive(true);
        _tapScreenMessage.SetActive(true);
        await _onTappedScreen.FirstAsync(DestroyToken);
        _tapScreenMessage.SetActive(false);
        timeline.Play();
        _seHandle?.Stop();
        _seHandle = sounds.PlayByCueId("SE_Gacha_Staging");
        sounds.PlayByCueId("SE_Gacha_Tap");

        var isSkipped = false;
        // Subscribed only after the first tap, so that tap cannot count as the skip; a second one
        // ends the wait early.
        using (_onTappedScreen.Subscribe(_ => isSkipped = true))
        {
            await Wait.Until(() => isSkipped || !timeline.IsPlaying, DestroyToken);
        }

        if (isSkipped)
        {
            // Its fireworks would be heard behind the cards.
            timeline.Stop();
            _seHandle?.Stop();
            sounds.PlayByCueId("SE_Gacha_Tap");
        }
    }

    /// <summary>
    /// Called after the cards and again on unloading. Clearing the list keeps a second call from
    /// unloading the same bank twice.
    /// </summary>
    private void StopSounds()
    {
        _dummyVoice?.Stop();
        _seHandle?.Stop();
        _loadBank.ForEach(bank => SoundManager.Instance.Alive()?.UnloadBank(bank));
        _loadBank.Clear();
    }

    private void ReleaseHero()
    {
        // Unbinding comes first, because SettingTimeline may be _timeline, which is set to null
        // below. With the fields emptied, the later call from OnDestroy releases nothing twice.
        BindHero(null, null);
        _heroController.Alive()?.Object.Destroy();
        _heroHandle?.CancelAndRelease();
        _animationHandle?.CancelAndRelease();
        (_timeline, _heroController, _heroAnimation, _heroHandle, _animationHandle) = (null, null, null, null, null);
    }
}
