/*
 * Hosts the friend code view: StartMe initializes it and then marks the scene as opened, and
 * CloseScene reports how many codes were registered to OnBackAction.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's friend code, and the entry of other players' codes.</summary>
public sealed class ZRNFriendInvitationsSceneController : SocialChildScene
{
    [FromScene] private ZRNFriendInvitationsFriendCodeView _friendCodeView;

    /// <summary>Receives the number of codes that were registered.</summary>
    public Action<int>? OnBackAction { get; set; }

    public override void CloseScene()
    {
        // The report is skipped when the scene is already leaving, and otherwise goes out before
        // the base class closes the scene.
        if (!IsLeaving)
        {
            OnBackAction?.Invoke(_friendCodeView.RegisterSuccessCount);
        }

        base.CloseScene();
    }

    protected override void StartMe()
    {
        base.StartMe();
        _friendCodeView.Initialize();
        _sceneState = SceneState.Opened;
    }

    [Sample("ZRNFriendInvitations")]
    private static async Task Sample(Preview preview)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            PlayerInfoModel.Get().FriendCode = "10000417";
        }

        await preview.OverHomeAsync<ZRNFriendInvitationsSceneController>();
    }
}
