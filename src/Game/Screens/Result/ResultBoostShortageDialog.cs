/*
 * Opens with a pair of callbacks and closes with an animation before running the chosen one. Both
 * buttons lead to Close, which hides the object after CloseSeconds and only then calls back, so
 * the caller continues with the dialog already gone.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Asks whether to go on when there are too few boost points.</summary>
public sealed class ResultBoostShortageDialog : Component
{
    private const double CloseSeconds = 0.5;

    [FromScene] private Animator _animator;
    [FromScene] private Button _cancelButton;
    [FromScene] private Button _decideButton;
    private Action? _onDecide;
    private Action? _onCanceled;
    private Action? _onClosed;

    public void ShowMessage(Action? onDecide, Action? onCanceled)
    {
        _onDecide = onDecide;
        _onCanceled = onCanceled;
        Object.SetActive(true);
        _animator.Play("Open_BoostShortage");
    }

    public void Close(Action? onClosed)
    {
        _animator.Play("Close_BoostShortage");
        _onClosed = onClosed;
        After(CloseSeconds, () =>
        {
            Object.SetActive(false);
            _onClosed?.Invoke();
        });
    }

    protected override void OnFirstFrame()
    {
        // The field is read at the click, so the callbacks of the latest ShowMessage apply.
        _cancelButton.Clicked.Add(() => Close(_onCanceled));
        _decideButton.Clicked.Add(() => Close(_onDecide));
    }
}
