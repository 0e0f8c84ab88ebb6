using Tempolane.Engine;

namespace Vay;

/// <summary>Says that the membership ends soon, or has ended. It answers Option1 to extend and Option2 to join again.</summary>
public sealed partial class PrimeNoticeDialog : BaseDialog
{
    [FromScene] private UIButton _extendButton = null!;
    [FromScene] private UIButton _regisPrimeButton = null!;
    [FromScene] private SceneObject _beforeEndTitle = null!;
    [FromScene] private SceneObject _afterEndTitle = null!;
    [FromScene] private SceneObject _beforeEndFrame = null!;
    [FromScene] private SceneObject _afterEndFrame = null!;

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
