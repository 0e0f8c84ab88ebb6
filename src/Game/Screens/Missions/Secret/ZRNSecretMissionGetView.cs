/*
 * Presents a reward with an opening and a closing animation, and tells the waiting scene through
 * IsClosed when it is done. Setup can be called again for the next reward once IsClosed is true.
 * The back key goes through the close button, so both ways out share one path.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows one reward of a secret mission.</summary>
public sealed class ZRNSecretMissionGetView : Component, PlatformEvent.IBackKeyHandler
{
    [FromScene] private RewardItem _getItem;
    [FromScene] private Animator _itemInOutAnimator;
    [FromScene] private UIButton _closeButton;

    private IDisposable? _disposable;

    public bool IsClosed { get; private set; }

    public void Setup(RewardModel model)
    {
        PlatformEvent.PushBackKeyHandler(this);
        _getItem.Setup(model, isNewLine: true);
        _getItem.Amount!.Text = TextFormat.Of("TXT_UI@LoginBonus_itemNameAndAmount", model.Name, model.Count);
        _disposable?.Dispose();
        // Take(1) lets a second tap during the closing animation pass without starting it again.
        // IsClosed isn't set here but in OnClosed.
        _disposable = _closeButton.OnAcceptedClickAsObservable().Take(1).Subscribe(_ =>
        {
            _itemInOutAnimator.Play("Close_L_Fade");
            PlatformEvent.RemoveBackKeyHandler(this);
        });
        IsClosed = false;
        _itemInOutAnimator.Play("Open_L_Fade");
    }

    public void OnOpened() { }

    public void OnClosed() => IsClosed = true;

    public void OnPressBackKey() => EventSystemUtility.ClickIfUsable(_closeButton);

    protected override void OnDestroy()
    {
        _disposable?.Dispose();
        PlatformEvent.RemoveBackKeyHandler(this);
    }
}
