/*
 * Sets up the controls of replays and automatic lives and decides which parts of the display are
 * shown. The two setup methods wire the buttons and set the starting flags, which are kept in
 * VolatileContext for replays and in AutoLiveManager for automatic lives. A switch button flips
 * these flags and calls OnUpdateUIVisible, which applies them to objects, opacity, notes and the
 * voices of the cards. SetHudVisible and SetAvatarVisible stand apart from this and change their
 * parts directly.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// The controls of lives that nobody plays, and what of the display is shown.
public partial class IngameUIControllerBase
{
    [FromScene(Optional = true)] private SceneObject? _replayUIRoot;
    [FromScene(Optional = true)] private UIButton? _replayPlayButton;
    [FromScene(Optional = true)] private UIButton? _replayPauseButton;
    [FromScene(Optional = true)] private UIButton? _replayStopButton;
    [FromScene(Optional = true)] private UIButton? _replayUIVisibleSwitchButton;
    [FromScene(Optional = true)] private Slider? _replayPlayTimeBar;
    [FromScene(Optional = true)] private SceneObject[] _replayVisibleControlTargets = [];
    [FromScene(Optional = true)] private AlphaGroup[] _replayAlphaControlTargets = [];
    [FromScene(Optional = true)] private SceneObject? _autoliveUIRoot;
    [FromScene(Optional = true)] private UIButton? _autoliveUIVisibleSwitchButton;
    [FromScene(Optional = true)] private Toggle? _autoliveCancelToggle;
    [FromScene(Optional = true)] private RichText? _autolivePlayCount;
    [FromScene(Optional = true)] private RichText? _autoliveRequirePlayCount;
    [FromScene(Optional = true)] private SceneObject[] _autoliveVisibleControlTargets = [];
    [FromScene(Optional = true)] private AlphaGroup[] _autoliveAlphaControlTargets = [];
    private bool isReplayPauseNow;

    /// <summary>Shows or hides a group by its opacity. Its controls do not react while it is invisible.</summary>
    public static void SetComponentVisible(Component? component, bool value) => SetObjectVisible(component.Alive()?.Object, value);

    public static void SetObjectVisible(SceneObject? target, bool value)
    {
        // An object without an AlphaGroup is left as it is.
        if (target.Alive()?.Get<AlphaGroup>() is { } group)
        {
            (group.Alpha, group.Interactable) = (value ? 1 : 0, value);
        }
    }

    public void SetAvatarVisible(bool value)
    {
        SetComponentVisible(_avatorIconController, value);
        // Besides fading, the avatars are switched off as objects, which ShowRest checks before it
        // uses them.
        Show(_avatorIconController?.Object, value);
    }

    public void SetHudVisible(bool value)
    {
        SetObjectVisible(_scoreObject, value);
        SetObjectVisible(_scoreRankingScoreObj, value);
        SetObjectVisible(_comboContainer, value);
        // The switch for automatic play comes back only in a live that the player can steer, not
        // in a played record or the tutorial.
        SetObjectVisible(_userAutoToggle, value && _terms is { PlaysRecord: false, IsTutorial: false });
        SetComponentVisible(_skillCutInController, value);
        SetComponentVisible(_ingameTapEffect, value);
        SetComponentVisible(_skillActiveDisplayController, value);
        _scoreMessagePooler.Alive()?.SetVisible(value);
    }

    /// <summary>The line between the two hands' sides: only where sides count and the player wants to see it.</summary>
    public void ShowNoteBorder(bool hide) =>
        Show(_noteBorder, !hide && _terms is { IsReplay: false, HasSides: true } && ConfigDataModel.Get().BorderLine);

    public void UpdateReplayPlayTime(float progress)
    {
        if (_replayPlayTimeBar.IsAlive())
        {
            _replayPlayTimeBar.SetSilently(progress);
        }
    }

    private void SetupReplayControls()
    {
        var context = VolatileContext.Instance;
        OnClick(_replayPlayButton, () => SetReplayPaused(false));
        OnClick(_replayPauseButton, () => SetReplayPaused(true));
        OnClick(_replayStopButton, () => OnRetire?.Invoke());
        OnClick(_replayUIVisibleSwitchButton, () =>
        {
            // The three flags start out equal below and are flipped together, so one button
            // switches notes, display and voices as one.
            context.IsReplayNotesVisible = !context.IsReplayNotesVisible;
            context.IsReplayUIVisible = !context.IsReplayUIVisible;
            context.IsReplayVoiceEnable = !context.IsReplayVoiceEnable;
            OnUpdateUIVisible();
        });
        // A watched live starts with everything hidden.
        context.IsReplayNotesVisible = context.IsReplayUIVisible = context.IsReplayVoiceEnable = !_terms.IsWatched;
        Show(_replayUIRoot, _terms.IsReplay);
    }

    private void SetupAutoLiveControls()
    {
        var isWatching = _terms.IsWatched;
        if (AutoLiveManager.Instance.Alive() is not { } auto)
        {
            // Without the manager there is no state to show, so the whole group is hidden and no
            // button is wired.
            Show(_autoliveUIRoot, false);
            return;
        }

        auto.IsAutoLiveUIVisible = !isWatching;
        Show(_autoliveUIRoot, _terms.IsAutomatic);
        // Lives that are neither automatic nor watched need none of the wiring below.
        if (!_terms.IsAutomatic && !isWatching)
        {
            return;
        }

        OnClick(_autoliveUIVisibleSwitchButton, () =>
        {
            auto.IsAutoLiveUIVisible = !auto.IsAutoLiveUIVisible;
            OnUpdateUIVisible();
        });
        // Hidden until OnUpdateUIVisible runs for an automatic live, which shows it in its last
        // step.
        Show(_autoliveUIVisibleSwitchButton?.Object, false);
        // In the last live of the series there is nothing left to cancel.
        Show(_autoliveCancelToggle?.Object, !isWatching && !auto.IsLastLive);
        _autolivePlayCount.Alive()?.SetNumber(auto.PlayCount);
        if (_autoliveRequirePlayCount.IsAlive())
        {
            _autoliveRequirePlayCount.Text = string.Create(CultureInfo.InvariantCulture, $"/{auto.RequirePlayCount}");
        }

        // The toggle stands for going on, so the cancel state is its opposite: switching it off
        // cancels.
        _autoliveCancelToggle.Alive()?.Changed.Add(isOn => auto.SetAutoLiveCancelState(!isOn));
    }

    /// <summary>
    /// A button missing from the scene is skipped. The subscription ends with this component.
    /// </summary>
    private void OnClick(UIButton? button, Action action) =>
        button.Alive()?.OnAcceptedClickAsObservable().Subscribe(_ => action()).AddTo(this);

    private void SetReplayPaused(bool isPaused)
    {
        // Set before the buttons are refreshed, since they read it, and before the event goes out,
        // so listeners find the display up to date.
        isReplayPauseNow = isPaused;
        ShowReplayButtons();
        (isPaused ? OnPause : OnUnpause)?.Invoke();
    }

    private void ShowReplayButtons()
    {
        Show(_replayPlayButton?.Object, isReplayPauseNow);
        Show(_replayPauseButton?.Object, !isReplayPauseNow);
    }

    private void OnUpdateUIVisible()
    {
        var context = VolatileContext.Instance;
        // Comes first because a watched live may also be a replay or automatic; here it hides
        // everything without asking the flags.
        if (_terms.IsWatched)
        {
            ShowAll(_autoliveVisibleControlTargets, false);
            ShowAll(_replayVisibleControlTargets, false);
            SetNotesVisibleState?.Invoke(false);
            LetCardsSpeak(false);
            FadeAll(_autoliveAlphaControlTargets, false);
        }
        else if (_terms.IsReplay)
        {
            var isVisible = context.IsReplayUIVisible;
            ShowAll(_replayVisibleControlTargets, isVisible);
            // A replay shows one of the two scores, never both: the ranking score in a ranking,
            // otherwise the normal one. This follows ShowAll so that it has the last word.
            Show(_scoreRankingScoreObj, isVisible && _terms.IsRanking);
            Show(_scoreObject, isVisible && !_terms.IsRanking);
            if (isVisible)
            {
                // ShowAll may have turned on play and pause together; this leaves the one that
                // fits. While hidden it is skipped, or one button would reappear.
                ShowReplayButtons();
            }

            LetCardsSpeak(context.IsReplayVoiceEnable);
            ShowRest(isVisible, context.IsReplayNotesVisible, _replayAlphaControlTargets);
        }
        else if (_terms.IsAutomatic && AutoLiveManager.Instance.Alive() is { } auto)
        {
            ShowAll(_autoliveVisibleControlTargets, auto.IsAutoLiveUIVisible);
            // Set after ShowAll, so the toggle stays hidden in the last live even when the other
            // targets are shown.
            Show(_autoliveCancelToggle?.Object, auto is { IsAutoLiveUIVisible: true, IsLastLive: false });
            LetCardsSpeak(auto.IsAutoLiveUIVisible);
            ShowRest(auto.IsAutoLiveUIVisible, auto.IsAutoLiveUIVisible, _autoliveAlphaControlTargets);
            // Shown even when the rest is hidden, or the player could not bring the display back.
            Show(_autoliveUIVisibleSwitchButton?.Object, true);
        }
    }

    private void LetCardsSpeak(bool value) => _skillCutInController.Alive()?.MaySpeak = value;

    private void ShowRest(bool isVisible, bool areNotesVisible, AlphaGroup[] fading)
    {
        // AvatarUIDown is called only while the avatars are active, and before the fade, whether
        // the display comes or goes.
        if (_avatorIconController.Alive() is { Object.IsActive: true } avatars)
        {
            avatars.AvatarUIDown();
        }

        SetNotesVisibleState?.Invoke(areNotesVisible);
        FadeAll(fading, isVisible);
        // The visibility is part of the loop's condition: reactions start anew only when the
        // display appears, and not when it is hidden.
        for (var i = 0; isVisible && i < Avatars.Count; i++)
        {
            RestartAvatarReaction(i);
        }
    }

    private static void ShowAll(SceneObject[] targets, bool value)
    {
        foreach (var target in targets)
        {
            Show(target, value);
        }
    }

    /// <summary>
    /// Changes the opacity only. Unlike SetObjectVisible it leaves the group's controls able to
    /// react.
    /// </summary>
    private static void FadeAll(AlphaGroup[] targets, bool value)
    {
        foreach (var target in targets)
        {
            target.Alpha = value ? 1 : 0;
        }
    }
}
