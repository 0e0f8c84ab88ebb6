using Tempolane.Engine;

namespace Vay;

/// <summary>Lies over the stage until the song begins: the players gather and choose their difficulty.</summary>
public sealed partial class ZRNMatchingMenuSceneController : VaySceneBase
{
    public override string SceneKey => SceneKeyDef.Matching;

    public Action? OnDifficultySelected { get; set; }

    public Action? OnDisplayUpDownTapArea { get; set; }

    /// <summary>Moves the players on and off.</summary>
    public Animator? MatchingAnimator => null;

    public void SetSoloModeBeforeStageLoad() { }

    public void SetSoloMode() { }

    public void SetCountDownTime(float startCount, bool isTimerActive) { }

    public void ApplyWaitingViewStatus(bool isWaiting) { }

    public void ApplyMatchingViewStatus() { }

    public void EndMatching() { }

    public void AllMatchingMenuAvatarActive(bool isActive) { }

    public void CloseScene() { }
}
