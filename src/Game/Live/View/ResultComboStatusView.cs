/*
 * Plays the banner for a full combo or an all perfect and reports through OnClosed when it has
 * gone. Open starts the clip and a timer, and a tap on the button shortens the wait through Skip.
 * Every path ends in Close, which plays the closing clip, and the end of that clip calls
 * OnCloseAnimationEnd.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The banner after a live without a broken combo; any other live goes on at once.</summary>
public sealed class ResultComboStatusView : Component
{
    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private Animator _animator;
    [FromScene] private SceneObject _fullCombo;
    [FromScene] private SceneObject _allPerfect;
    [FromScene] private Button _skipButton;
    [FromScene(Optional = true)] private float _skipWaitTime = 0.5f;
    [FromScene(Optional = true)] private float _totalWaitTime = 2;
    private SkipStatus _skipStatus;

    public enum ComboStatus { None, FullCombo, AllPerfect }

    private enum SkipStatus { None, Opening, CloseWaiting, Closing }

    public Action? OnClosed { get; set; }

    public void Open(ComboStatus status)
    {
        Object.SetActive(true);
        _skipStatus = SkipStatus.Opening;
        _fullCombo.SetActive(status == ComboStatus.FullCombo);
        _allPerfect.SetActive(status == ComboStatus.AllPerfect);
        if (status is not (ComboStatus.FullCombo or ComboStatus.AllPerfect))
        {
            Close();
            return;
        }

        _animator.Play(status == ComboStatus.AllPerfect ? "AllPerfect" : "FullCombo");
        After(_totalWaitTime, Close);
    }

    public void Skip()
    {
        // Only the first tap counts, as later ones find CloseWaiting or Closing.
        if (_skipStatus == SkipStatus.Opening)
        {
            _skipStatus = SkipStatus.CloseWaiting;
            _animator.Play("Opened");
            After(_skipWaitTime, Close);
        }
    }

    public void Close()
    {
        // Nothing here cancels the timer from Open. With the default times a tap at 0.3 s closes
        // at 0.8 s, and the call at 2 s must find Closing and do nothing.
        if (_skipStatus != SkipStatus.Closing)
        {
            _canvasGroup.TakesTouches = false;
            _skipStatus = SkipStatus.Closing;
            _animator.Play("Close");
        }
    }

    /// <summary>Called by the clips.</summary>
    public void PlaySE(string cueId) => SoundManager.Instance.Alive()?.PlayByCueId(cueId);

    /// <summary>Called at the end of the closing clip.</summary>
    public void OnCloseAnimationEnd()
    {
        // Hidden before the callback runs, so that a handler which opens the banner again is not
        // undone.
        Object.SetActive(false);
        OnClosed?.Invoke();
    }

    protected override void OnFirstFrame() => _skipButton.Clicked.Add(Skip);
}
