/*
 * Drives linking and unlinking from the list's clicks to the server and back to the clicked row.
 * Linking first signs in at the outside service, then registers the tokens it gave; unlinking
 * needs only the request. On success the name in VolatileContext and the row change together, and
 * known errors open a notice.
 */
using PBAApiTwitterAccountGet;
using PBAApiTwitterAccountReg;
using PBAApiTwitterAccountRemove;
using Tempolane.Engine;

namespace Vay;

public enum SNSPlatform { Invalid = 0, Twitter = 1, YouTube = 3 }

/// <summary>Links the account to an outside social network, or removes the link.</summary>
public sealed class ZRNSNSIntegrationSceneController : SocialChildScene
{
    [FromScene] private ZRNSNSIntegrationListView _listView;

    /// <summary>
    /// The list copies the stored name into its row when it is initialised, so this has to finish
    /// before the screen starts for the row to show the fetched state. Without a response it
    /// returns false and leaves the stored name as it was.
    /// </summary>
    public static async Task<bool> GetSNSIntegrationInfosAsync(CancellationToken cancellationToken)
    {
        if (await SocialApi.SendAsync(new PBAApiTwitterAccountGetReq(), cancellationToken) is not { } response)
        {
            return false;
        }

        VolatileContext.Instance.SnsTwitterScreenName = response.ScreenName;
        return true;
    }

    protected override void StartMe()
    {
        base.StartMe();
        _listView.Init();
        // Can be set after the list's Init, because the cells look the handlers up only on a
        // click.
        _listView.OnLinkSNS = LinkSNS;
        _listView.OnUnlinkSNS = UnlinkSNS;
        _sceneState = SceneState.Opened;
    }

    /// <summary>
    /// Switches on the number because 2 has a title but no name in SNSPlatform. Twitter, for
    /// example, is 1 and gets Title01; a platform without a title gives null.
    /// </summary>
    private static string? GetDialogTitleId(SNSPlatform platform) =>
        (int)platform switch { 1 => "TXT_UI@SNS_Dialog_Title01", 2 => "TXT_UI@SNS_Dialog_Title02", 3 => "TXT_UI@SNS_Dialog_Title03", _ => null };

    private static void OpenErrorNoticeDialog(SNSPlatform platform, string descId) => SocialApi.ShowNotice(descId, GetDialogTitleId(platform));

    private static void LinkTwitterFailed(SocialSignInError error) => OpenErrorNoticeDialog(SNSPlatform.Twitter, "TXT_UI@SNS_SignInFailed");

    private void LinkSNS(SNSPlatform platform, int dataIndex)
    {
        if (platform == SNSPlatform.Twitter)
        {
            LinkTwitterLogin(dataIndex);
        }
    }

    /// <summary>
    /// The closure carries the row's index through the sign-in, so that the result reaches the row
    /// that was clicked.
    /// </summary>
    private void LinkTwitterLogin(int dataIndex) =>
        OutsideServices.Current.SignInToSocialNetwork(signIn => LinkTwitterAsync(dataIndex, signIn).Forget("Linking an account"), LinkTwitterFailed);

    private void OpenUnlinkSuccessDialog(SNSPlatform platform) => SocialApi.ShowMessage(this, GetDialogTitleId(platform), "TXT_UI@SNS_Dialog_UnlinkSuccessDesc");

    private void UnlinkSNS(SNSPlatform platform, int dataIndex)
    {
        if (platform == SNSPlatform.Twitter)
        {
            UnlinkTwitterAsync(dataIndex).Forget("Unlinking an account");
        }
    }

    private async Task LinkTwitterAsync(int dataIndex, SocialSignIn signIn)
    {
        var response = await SocialApi.SendAsync(this, _inputGuard, new PBAApiTwitterAccountRegReq { AccessToken = signIn.AccessToken, AccessTokenSecret = signIn.Secret }, 2, 3);
        // Without a response the result is null, so neither branch below runs and the row stays
        // unchanged.
        var result = response?.TwitterAccountRegResult;
        if (result == TwitterAccountRegResult.Success)
        {
            // The assignment also yields the name, so the store and the row get the same value.
            // The response cannot be null here, as the result came from it.
            _listView.UpdateLinkStatus(dataIndex, VolatileContext.Instance.SnsTwitterScreenName = response!.ScreenName);
        }
        else if (result is TwitterAccountRegResult.ErrRegisted or TwitterAccountRegResult.ErrAuth)
        {
            OpenErrorNoticeDialog(SNSPlatform.Twitter, result == TwitterAccountRegResult.ErrAuth ? "TXT_UI@SNS_LinkError_Twitter_Auth" : "TXT_UI@SNS_LinkError_Twitter_Registed");
        }
    }

    private async Task UnlinkTwitterAsync(int dataIndex)
    {
        var result = (await SocialApi.SendAsync(this, _inputGuard, new PBAApiTwitterAccountRemoveReq(), 2, 3))?.TwitterAccountRemoveResult;
        if (result == TwitterAccountRemoveResult.Success)
        {
            _listView.UpdateLinkStatus(dataIndex, VolatileContext.Instance.SnsTwitterScreenName = "");
            OpenUnlinkSuccessDialog(SNSPlatform.Twitter);
        }
        else if (result is TwitterAccountRemoveResult.ErrNotRegist or TwitterAccountRemoveResult.ErrRemoved)
        {
            // Only these two errors are told here, each with its own text; the row and the stored
            // name keep their state.
            OpenErrorNoticeDialog(SNSPlatform.Twitter, result == TwitterAccountRemoveResult.ErrRemoved ? "TXT_UI@SNS_UnlinkError_Twitter_Removed" : "TXT_UI@SNS_UnlinkError_Twitter_NotRegisted");
        }
    }

    [Sample("ZRNSNSIntegration")]
    private static Task Sample(Preview preview) => preview.OverHomeAsync<ZRNSNSIntegrationSceneController>();
}
