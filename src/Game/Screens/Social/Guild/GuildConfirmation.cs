/*
 * Runs the one callback given to Init either when cancel is clicked or when the execute button has
 * been held for _executeSec seconds, while each update copies the hold's progress into the bar.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A panel that confirms a grave step by holding a button.</summary>
public sealed class GuildConfirmation : Component
{
    private const float _executeSec = 5;

    [FromScene] private UIButton _cancelButton;
    [FromScene] private UIButton _executeButton;
    [FromScene] private Slider _progressBar;

    public void Init(Action onDone)
    {
        _cancelButton.WhenClicked(onDone);
        _executeButton.OnAcceptedLongPressAsObservable(playSE: false, intervalSecond: _executeSec).Subscribe(_ => onDone()).AddTo(this);
    }

    protected override void OnUpdate()
    {
        _progressBar.Value = _executeButton.HoldShare;
        // The bar is hidden again as soon as the share returns to 0.
        _progressBar.Object.SetActive(_executeButton.HoldShare > 0);
    }
}
