/*
 * Loads the hero's figure, swaps it with the flat picture, and decides who may move it.
 * SetAndLoadCharacter puts the reaction state back to its start; after that, taps come in through
 * StartHeroTapAction while WaitAndStartHeroWaitAction fills the quiet times. Both ask
 * CheckHeroModelDoing whether the figure is busy. _isWaitAnimation says that what plays may be
 * interrupted, and doingReaction that a tap reaction must run to its end. Fitting mode switches
 * taps off and turning on.
 */
using System.Numerics;
using Tempolane.Engine;
using static Vay.Character3DModel;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

// The hero as a figure or a picture, and the figure's reactions.
public sealed partial class ZRNHeroInformationMedalView
{
    private const double LongestPictureWait = 3;

    [FromScene] private Character3DModel _hero3DModel;
    [FromScene] private Character3DImageView _hero3DImage;
    [FromScene] private UIImage _hero2DImage;
    [FromScene] private SceneObject _nowLoadingObj;

    private bool _is2DCharacter;
    private int _costumeId;
    private bool _isTapAction;
    private bool _isZoomOut;
    /// <summary>
    /// Holds the number of the next tap reaction, and whether one is running. Change the second
    /// part through SetDoingReaction, which tells the image view as well.
    /// </summary>
    private (int reactionNumber, bool doingReaction) _reactionLoopPlayParam;
    private int _waitActionIndex;
    private bool _bootWaitActionTask;

    /// <summary>The hero only idles and may be interrupted. Not the chain player's flag: that would keep an idle chain from ever ending.</summary>
    private bool _isWaitAnimation;

    public bool IsLoading { get; private set; }

    public bool Is2DCharacter => _is2DCharacter;

    public Character3DModel Hero3DModel => _hero3DModel;

    private bool IsSpeaking => _hero3DModel.CharacterController?.IsPlayingPlayback() == true;

    public async Task SetAndLoadCharacter(int heroInfoId, int costumeId)
    {
        // A call during a load is dropped, not queued, so a caller that acts on the result has to
        // check for loading first, as the costume page does.
        if (_hero3DModel.IsLoading || (costumeId == _costumeId && _hero3DModel.IsLoaded))
        {
            return;
        }

        _costumeId = costumeId;
        var (hero, costume) = (HeroModel.Get(heroInfoId), CostumeModel.Get(heroInfoId, costumeId));
        if (hero.IsEmpty || costume.IsEmpty)
        {
            return;
        }

        _heroName.Text = hero.HeroFullName;
        _hero2DImage.LoadHidden(hero.StandingImageAssetName + "_L");
        _hero3DImage.Object.SetActive(!_is2DCharacter);
        _nowLoadingObj.SetActive(IsLoading = true);
        try
        {
            _hero3DModel.Setup(hero, costume, useMusicItem: true, [SceneType.TapReaction, SceneType.HeroWait, SceneType.HeroMedal, SceneType.HeroMedal2]);
            await _hero3DModel.LoadAsync();
        }
        finally
        {
            // Runs after a failed load too, so the loading sign doesn't stay up; a view that has
            // gone is left untouched.
            if (this.IsAlive())
            {
                _reactionLoopPlayParam.reactionNumber = 0;
                SetDoingReaction(false);
                // Counts the freshly loaded figure as idling, so a first tap may interrupt
                // whatever it is playing.
                _hero3DModel.blinkAct = _isWaitAnimation = true;
                _nowLoadingObj.SetActive(IsLoading = false);
            }
        }
    }

    public void UnloadCharacter() => _hero3DModel.Unload(withCancel: true);

    /// <summary>Switches once the next picture has loaded.</summary>
    public async Task AsyncSwitch2D3DCharacter(bool is2D)
    {
        // Two heroes may share a picture, or a load may fail, and the sprite then does not change;
        // the limit of 3 seconds of real time ends the wait in that case.
        var (before, giveUpAt) = (_hero2DImage.Sprite, GameTime.RealNow + LongestPictureWait);
        await Wait.Until(() => _hero2DImage.Sprite != before || GameTime.RealNow > giveUpAt, DestroyToken);
        // The mode can change during the wait, for instance when fitting begins, and an outdated
        // switch must not undo that.
        if (_is2DCharacter == is2D)
        {
            Switch2D3DCharacter(is2D);
        }
    }

    /// <summary>Ends an idle action; false while a tap reaction runs.</summary>
    public bool CancelWaitMotion()
    {
        if (_reactionLoopPlayParam.doingReaction)
        {
            return false;
        }

        _isWaitAnimation = false;
        _hero3DModel.ResetReaction();
        _hero3DModel.PlayReaction(0);
        return true;
    }

    private void Switch2D3DCharacter(bool is2D)
    {
        _hero2DImage.Object.SetActive(is2D);
        _hero3DImage.Object.SetActive(!is2D);
        if (is2D)
        {
            _hero2DImage.Transform.LocalScale = Vector3.One;
        }
        else
        {
            _hero3DModel.ResetRotate();
        }
    }

    /// <summary>While trying on costumes a drag turns the hero and taps do nothing.</summary>
    private void SetFittingMode(bool isFitting)
    {
        _isTapAction = !isFitting;
        _hero3DImage.ChangeRotateEnabled(isFitting);
        if (isFitting)
        {
            // Trying on needs the figure, so a picture gives way to it.
            Switch2D3DCharacterIfPicture();
            return;
        }

        // Has to come before the springs are reset, so that they settle in the pose after the
        // turn.
        _hero3DImage.ResetRotate();

        // Switching a spring on again puts it at rest, so that the sudden turn does not whip hair and hem.
        foreach (var spring in _hero3DModel.Object.GetAllInChildren<SpringBone>().Where(spring => spring.Enabled))
        {
            spring.Enabled = false;
            spring.Enabled = true;
        }

        if (_isZoomOut)
        {
            _isZoomOut = false;
            _hero3DModel.SetCameraTransform(CameraTransformType.HeroInformation);
        }
    }

    private void Switch2D3DCharacterIfPicture()
    {
        if (_is2DCharacter)
        {
            // The assignment clears the field and passes false in one go, so mode and display
            // change together.
            Switch2D3DCharacter(_is2DCharacter = false);
        }
    }

    private void ToggleZoom()
    {
        // Zooming is allowed while the figure rests or idles, and refused during a reaction or
        // speech.
        if (_isWaitAnimation || !CheckHeroModelDoing())
        {
            _isZoomOut = !_isZoomOut;
            _hero3DModel.SetCameraTransform(_isZoomOut ? CameraTransformType.HeroCostumeOut : CameraTransformType.HeroInformation);
        }
    }

    private bool CheckHeroModelDoing() => _hero3DModel.IsPlayingMotion || _hero3DModel.IsPlayingVoice || _hero3DModel.IsProcessingFacial || IsSpeaking;

    private void SetDoingReaction(bool isDoing)
    {
        _reactionLoopPlayParam.doingReaction = isDoing;
        _hero3DImage.ChangeDoingReaction(isDoing);
    }

    private void StartHeroTapAction()
    {
        // The voice list can replace a chain, whose end action then never runs.
        var isReacting = _reactionLoopPlayParam.doingReaction && _hero3DModel.IsProcessingFacial;
        // Writes the checked value back: a flag left over from a replaced chain is cleared once
        // the face is no longer being driven.
        SetDoingReaction(isReacting);
        // The order matters, because CancelWaitMotion really stops the idle action. It is reached
        // last, when the tap is otherwise accepted and the figure is busy. If that is an idle
        // action, it is ended and the tap goes on; if it is anything else, the tap is dropped.
        if (!_hero3DModel.IsLoaded || !_isTapAction || isReacting || IsSpeaking || (CheckHeroModelDoing() && !(_isWaitAnimation && CancelWaitMotion())))
        {
            return;
        }

        // With three reactions, taps play 0, 1 and 2; the fourth calls Sort and starts at 0 again.
        if (_reactionLoopPlayParam.reactionNumber >= _hero3DModel.ReactionNum)
        {
            _reactionLoopPlayParam.reactionNumber = 0;
            _hero3DModel.Sort();
        }

        _hero3DModel.PlayReaction(SceneType.TapReaction, _reactionLoopPlayParam.reactionNumber++);
        // Follows whether a chain has really started, so a reaction without one doesn't block the
        // next tap.
        SetDoingReaction(_hero3DModel.IsProcessingFacial);
        _hero3DModel.CharacterFacial?.SetEndAction(() => SetDoingReaction(false));
        _isWaitAnimation = false;
        // Reached by taps that were accepted; those refused above don't count for the mission.
        ZRNMissionCountUp.SendHeroTap(_heroInfoId, 1);
    }

    /// <summary>Plays the idle actions in turn for as long as the view lives. Only the first call does anything.</summary>
    private async Task WaitAndStartHeroWaitAction()
    {
        // Every finished medal use calls this again, and a second loop would compete with the
        // first for the same figure.
        if (_bootWaitActionTask)
        {
            return;
        }

        _bootWaitActionTask = true;
        while (this.IsAlive())
        {
            await Wait.Until(CanIdle, DestroyToken);
            // The pause belongs to the action about to play. CanIdle has just held with no await
            // since, so the controller exists and the remainder isn't taken by 0.
            await Wait.Milliseconds(_hero3DModel.CharacterFacial!.GetSceneParam(SceneType.HeroWait, _waitActionIndex % IdleActionCount()), DestroyToken);
            // Asked again because a tap, a voice or a new load may have come during the pause. The
            // loop then waits afresh and keeps the same action for next time.
            if (CanIdle())
            {
                // Taken anew, since another costume may have brought a different number of
                // actions. With three of them, index 2 is followed by 3, which becomes 0.
                var index = _waitActionIndex % IdleActionCount();
                _hero3DModel.PlayReaction(SceneType.HeroWait, index);
                (_isWaitAnimation, _waitActionIndex) = (true, index + 1);
            }
        }

        // A figure without a facial controller counts as having no idle actions, which keeps
        // CanIdle false until one is loaded.
        int IdleActionCount() => _hero3DModel.CharacterFacial?.GetNumReactions(SceneType.HeroWait) ?? 0;

        bool CanIdle() => _hero3DModel.IsLoaded && IdleActionCount() > 0 && !CheckHeroModelDoing();
    }
}
