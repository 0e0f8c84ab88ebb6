/*
 * Switches a notice between two states, before and after the end, each with its own title, frame
 * and button. The buttons are wired to different answers, so the caller can tell extending from
 * joining again.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Says that the membership ends soon, or has ended. It answers Option1 to extend and Option2 to join again.</summary>
public sealed partial class PrimeNoticeDialog : BaseDialog
{
    [FromScene] private UIButton _extendButton;
    [FromScene] private UIButton _regisPrimeButton;
    [FromScene] private SceneObject _beforeEndTitle;
    [FromScene] private SceneObject _afterEndTitle;
    [FromScene] private SceneObject _beforeEndFrame;
    [FromScene] private SceneObject _afterEndFrame;

    /// <summary>
    /// Both halves are set explicitly, so the result does not depend on what the scene had active.
    /// </summary>
    public void AlreadyEndPrimeTime()
    {
        _beforeEndTitle.SetActive(false);
        _beforeEndFrame.SetActive(false);
        _extendButton.SetActive(false);
        _afterEndTitle.SetActive(true);
        _afterEndFrame.SetActive(true);
        _regisPrimeButton.SetActive(true);
    }

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        SetButtonEventToDefault(_extendButton, ButtonKind.Option1);
        SetButtonEventToDefault(_regisPrimeButton, ButtonKind.Option2);
    }
}
