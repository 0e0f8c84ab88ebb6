using Tempolane.Engine;

namespace Vay;

/// <summary>What lies over the song select while a live starts, or while a room waits for its other players.</summary>
public sealed class LiveStartCover : Component
{
    [FromScene] private SceneObject _liveFrontGuard;
    [FromScene] private SceneObject _loading;
    [FromScene] private UITextPro _loadingText;
    [FromScene] private SceneObject _idRoomWaitGuard;
    [FromScene] private SceneObject _idRoomWaitRoot;

    /// <summary>A live is being started: nothing can be pressed, in the header neither.</summary>
    public bool IsLocked { get; private set; }

    public bool IsActiveLiveFrontGuard => _liveFrontGuard.ActiveSelf;

    public void Hide()
    {
        ShowIDRoomWait(false);
        _liveFrontGuard.SetActive(false);
    }

    public void ShowIDRoomWait(bool isShown)
    {
        _idRoomWaitGuard.SetActive(isShown);
        _idRoomWaitRoot.SetActive(isShown);
    }

    public void LoadingSetActive(bool isActive) => _loading.SetActive(isActive);

    /// <summary>Says that the server may wait for others who are about to choose.</summary>
    public void TellMatching() => _loadingText.TextId = "TXT_UI@Matching_MatchingNow";

    public void LockScreen(bool isLocked)
    {
        IsLocked = isLocked;
        _liveFrontGuard.SetActive(isLocked);
        SetHeaderInteractable(!isLocked);
        _loadingText.TextId = "TXT_UI@General_Waiting";
        LoadingSetActive(isLocked);
        if (isLocked)
        {
            // Its place is taken.
            _idRoomWaitRoot.SetActive(false);
        }
    }

    protected override void OnDestroy()
    {
        if (IsLocked)
        {
            SetHeaderInteractable(true);
        }
    }

    private static void SetHeaderInteractable(bool isInteractable)
    {
        var shared = CommonUIManager.Instance.Alive();
        shared?.OutgameHeader.Alive()?.SetBackButtonInteractable(isInteractable);
        shared?.OutgameHeader.Alive()?.SetButtonsInteractable(isInteractable, isInteractable, isInteractable, isInteractable);
        shared?.RoomInviteNotice.Alive()?.SetButtonsInteractable(isInteractable);
    }
}
