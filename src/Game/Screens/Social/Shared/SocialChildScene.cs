/*
 * Gives child screens their back and close buttons and a state that decides whether the back key
 * counts. The state starts as Opening, and a subclass has to set Opened once it is ready.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A screen that the hub opens. Back returns to the hub; close leaves both.</summary>
public abstract class SocialChildScene : UIMenuControllerBase
{
    [FromScene] protected UIButton _backButton;
    [FromScene] protected UIButton _closeButton;
    [FromScene] protected InputGuard _inputGuard;

    protected SceneState _sceneState = SceneState.Opening;
    public Action? OnClickCloseButton { get; set; }

    public virtual void CloseScene()
    {
        _sceneState = SceneState.Closed;
        if (TryLeave(raiseGuard: false))
        {
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }
    }

    /// <summary>
    /// Without a handler in OnClickCloseButton this does the same as the back button.
    /// </summary>
    public void CloseCommunityWindow()
    {
        _sceneState = SceneState.Closed;
        (OnClickCloseButton ?? CloseScene)();
    }

    public override void OnPressBackKey()
    {
        if (_sceneState == SceneState.Opened)
        {
            // Goes through the button, so the key works only while the button is usable.
            EventSystemUtility.ClickIfUsable(_backButton);
        }
    }

    /// <summary>
    /// A subclass that overrides this has to call the base, or both buttons stay without an action.
    /// </summary>
    protected override void StartMe()
    {
        base.StartMe();
        _backButton.WhenClicked(CloseScene);
        _closeButton.WhenClicked(CloseCommunityWindow);
    }
}
