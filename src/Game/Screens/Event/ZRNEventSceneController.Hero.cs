/*
 * Drives the hero on the event screen: loads a model, plays an opening reaction, then plays idle
 * ones between the reactions to taps and rewards. SetCharacter3DModelAsync does the loading and
 * starts the idle loop in WaitAndStartHeroWaitAction, while taps arrive in StartHeroTapAction. All
 * of them share isWaitMotion, which tells whether the latest reaction was an idle one. They read
 * _model, so the screen's Setup must have run.
 */
using Tempolane.Engine;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

// The hero, who reacts to the event's period, to taps and to rewards.
public sealed partial class ZRNEventSceneController
{
    /// <summary>
    /// Covers each scene type that this class plays and is handed to the model's Setup, so a new
    /// reaction belongs here too.
    /// </summary>
    private readonly List<SceneType> _useSceneTypes =
    [
        SceneType.EventBeforeOpen, SceneType.EventBeforeTap, SceneType.EventOpen, SceneType.EventTap,
        SceneType.EventAfterOpen, SceneType.EventAfterTap, SceneType.EventReward, SceneType.HeroWait,
    ];

    private readonly ReactionLoopPlayParam _reactionLoopPlayParam = new();

    [FromScene] private Character3DModel _character3DModel;
    [FromScene] private Character3DImageView _hero3DImage;
    [FromScene(Optional = true)] private bool _isTapAction = true;

    private int _heroInfoId;
    private int _waitActionIndex;
    /// <summary>
    /// Set once and never cleared, so the screen runs at most one idle loop.
    /// </summary>
    private bool _bootWaitActionTask;

    /// <summary>The running reaction is an idle one, which a tap may cut short.</summary>
    private bool isWaitMotion = true;

    public Character3DModel Character3DModel => _character3DModel;

    public async Task SetCharacter3DModelAsync(List<RewardModel> rewards)
    {
        _heroInfoId = _model.GetHeroInfoIdByRandom();
        _model.Hero = HeroModel.Get(_heroInfoId);
        var costumeId = _model.GetCostumeId(_heroInfoId);
        _character3DModel.Object.SetActive(true);
        // A costume id of 0 means that none is set for this hero, and the default costume is used.
        _character3DModel.Setup(_model.Hero, CostumeModel.Get(_heroInfoId, costumeId != 0 ? costumeId : CostumeModel.DefaultCostumeId), useMusicItem: true, _useSceneTypes);
        // The screen may be gone by the time the model has loaded. In that case, or when loading
        // fails, no reaction plays and the idle loop does not start.
        if (!await _character3DModel.LoadAsync() || !this.IsAlive())
        {
            return;
        }

        // Cleared before the opening reaction, so that a tap cannot cut it short.
        isWaitMotion = false;
        _character3DModel.PlayReaction(DecideSceneType(rewards));
        _character3DModel.blinkAct = true;
        WaitAndStartHeroWaitAction().Forget("The hero's idle reactions");
    }

    public async Task StartHeroEventRewardAction()
    {
        // Waits for some reaction to be under way, not for it to end, so the reward reaction
        // follows the opening one's start.
        await Wait.Until(() => _character3DModel.IsLoaded && CheckHeroModelDoing(), DestroyToken);
        isWaitMotion = false;
        _character3DModel.PlayReaction(SceneType.EventReward);
    }

    /// <summary>
    /// Motion, voice and face can end at different times; the hero counts as busy until all three
    /// are done.
    /// </summary>
    private bool CheckHeroModelDoing() => _character3DModel.IsPlayingMotion || _character3DModel.IsPlayingVoice || _character3DModel.IsProcessingFacial;

    private int CountReactions(SceneType type) => _character3DModel.CharacterFacial?.GetNumReactions(type) ?? 0;

    /// <summary>
    /// The reward reaction needs both a reward and a hero who has such a reaction; otherwise the
    /// event's period decides.
    /// </summary>
    private SceneType DecideSceneType(List<RewardModel> rewards) => rewards.Count > 0 && CountReactions(SceneType.EventReward) > 0
        ? SceneType.EventReward
        : ByPeriod(SceneType.EventBeforeOpen, SceneType.EventOpen, SceneType.EventAfterOpen);

    private SceneType TapReactionDecideSceneType() => _model.DeliveredPointRewards.Get().Count > 0
        ? SceneType.EventReward
        : ByPeriod(SceneType.EventBeforeTap, SceneType.EventTap, SceneType.EventAfterTap);

    /// <summary>
    /// Both limits belong to the running period: a time equal to StartDt or to EnjoyDt gives the
    /// middle value.
    /// </summary>
    private SceneType ByPeriod(SceneType before, SceneType during, SceneType after)
    {
        var now = ServerDateTime.AppNow;
        return now < _model.StartDt ? before : now <= _model.EnjoyDt ? during : after;
    }

    private async Task WaitAndStartHeroWaitAction()
    {
        if (_bootWaitActionTask)
        {
            return;
        }

        _bootWaitActionTask = true;
        await Wait.Until(() => _character3DModel.IsLoaded, DestroyToken);
        // The count is read anew on each pass. When it is 0 the loop ends for good, because the
        // flag above stays set.
        while (CountReactions(SceneType.HeroWait) is > 0 and var count)
        {
            // Each wait lasts at least a frame, so a delay of 0 cannot spin.
            await Wait.While(CheckHeroModelDoing, DestroyToken);
            await Wait.Milliseconds(_character3DModel.CharacterFacial?.GetSceneParam(SceneType.HeroWait, _waitActionIndex) ?? 0, DestroyToken);
            // Asked again because a tap or a reward may have started a reaction during the delay.
            // The turn is then skipped and the index stays; otherwise it moves on, with 3
            // reactions as 0, 1, 2, 0.
            if (!CheckHeroModelDoing())
            {
                _character3DModel.PlayReaction(SceneType.HeroWait, _waitActionIndex);
                (isWaitMotion, _waitActionIndex) = (true, (_waitActionIndex + 1) % count);
            }
        }
    }

    private void StartHeroTapAction()
    {
        if (!_character3DModel.IsLoaded || !_isTapAction)
        {
            return;
        }

        // A busy hero ignores the tap, unless the reaction is an idle one, which is cancelled to
        // make room.
        if (CheckHeroModelDoing())
        {
            if (!isWaitMotion)
            {
                return;
            }

            _character3DModel.ResetReaction(isCancel: true);
            _reactionLoopPlayParam.doingReaction = false;
        }

        _reactionLoopPlayParam.doingReaction = true;
        // Counts the tap reactions since the last sort. With a ReactionNum of 4, the first four
        // taps raise the number to 4, and the fifth resets it and sorts again before it plays.
        if (_reactionLoopPlayParam.reactionNumber >= _character3DModel.ReactionNum)
        {
            _reactionLoopPlayParam.reactionNumber = 0;
            _character3DModel.Sort();
        }

        _character3DModel.PlayReaction(TapReactionDecideSceneType());
        isWaitMotion = false;
        _reactionLoopPlayParam.reactionNumber++;
    }

    private sealed class ReactionLoopPlayParam
    {
        public int reactionNumber { get; set; }

        public bool doingReaction { get; set; }
    }
}
