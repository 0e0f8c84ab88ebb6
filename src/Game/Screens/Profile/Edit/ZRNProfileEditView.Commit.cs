/*
 * Saves the differences between the working copy _profileInfo and the baseline
 * _originalProfileInfo, in the order name, message, labels, frame. RunProfileEditRequestsAsync
 * calls one method for each changed value; online, that method sends a request and waits for
 * success. Only then does it move the value into the baseline and the local player state, and all
 * but the message also notify the team and the room. Because the baseline moves with every
 * success, a second attempt after a refusal sends only what is still unsaved.
 */
using HSPlayerFrameItemChange;
using PBAApiFrameItemSet;
using PBAApiPlayerSelfMessageReg;
using PBAApiProfileLabelSetting;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Commits the working copy, one value after the other. A refused value stops the rest.
public sealed partial class ZRNProfileEditView
{
    /// <summary>
    /// These four compare afresh at each read, so each turns false once its own step has updated
    /// the baseline.
    /// </summary>
    private bool IsNameChanged => _profileInfo.PlayerName != _originalProfileInfo.PlayerName;
    private bool IsMessageChanged => _profileInfo.SelfMessage != _originalProfileInfo.SelfMessage;
    private bool AreLabelsChanged => !ConvertLabelIds(_profileInfo).SequenceEqual(ConvertLabelIds(_originalProfileInfo));
    private bool IsFrameChanged => _profileInfo.FavoInfo.FrameItemInfoId != _originalProfileInfo.FavoInfo.FrameItemInfoId;

    /// <summary>
    /// Sorting by SettingNo makes the order of the list irrelevant. Label 7 in slot 2 followed by
    /// label 3 in slot 1 gives (3, 1), (7, 2), the same as the reverse order.
    /// </summary>
    private static IEnumerable<(int, int)> ConvertLabelIds(ProfileInfo profile) =>
        profile.ProfileLabelSettingInfoList.OrderBy(label => label.SettingNo).Select(label => (label.ProfileLabelInfoId, label.SettingNo));

    private async Task RunProfileEditRequestsAsync()
    {
        // Typing has to end before the comparison, so that the fields' Ended handlers can still
        // bring their text into the working copy.
        EndTyping();
        // Taken before the steps run, since after a full success all four comparisons are false
        // and the closing message would be skipped.
        var anyEdit = IsNameChanged || IsMessageChanged || AreLabelsChanged || IsFrameChanged;
        using (SocialApi.GlobalGuard.Auto())
        {
            // Offline, the whole profile is stored here in one go. The steps below then skip their
            // requests and only update the state in memory.
            if (DebugSettingsAsset.IsOffline)
            {
                ServerDataSave.UpdateProfile(_profileInfo.PlayerName, _profileInfo.SelfMessage, _profileInfo.ProfileLabelSettingInfoList, _profileInfo.FavoInfo.FrameItemInfoId);
                PlayerController.Player.LabelInfo = CopyLabels();
            }

            // An unchanged value is skipped by &&, and the first failure ends the chain through
            // ||. If the name is saved and the message refused, labels and frame are not sent, the
            // name stays saved and the panel stays open for another try.
            if ((IsNameChanged && !(await ConfirmNameChangeAsync() && await RunPlayerNameChangeRequest(isUseMoney: false)))
                || (IsMessageChanged && !await RunSelfMessageRegRequestAsync())
                || (AreLabelsChanged && !await RunProfileLabelSettingRequestAsync())
                || (IsFrameChanged && !await RunFrameItemSetRequestAsync()))
            {
                return;
            }
        }

        // Without any change the panel closes with no message. The guard's using block has ended
        // by now, so it does not cover this dialog.
        if (anyEdit)
        {
            await SocialApi.ShowMessage(this, SocialApi.InformationTitle, "TXT_UI@General_Desc_Update").AwaitClosedAsync(DestroyToken);
            DestroyToken.ThrowIfCancellationRequested();
        }

        Close();
    }

    private async Task<bool> RunSelfMessageRegRequestAsync()
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            var response = await SendAsync(new PBAApiPlayerSelfMessageRegReq { SelfMessage = _profileInfo.SelfMessage }, 4, 5);
            var result = response?.PlayerSelfMessageRegResult;
            if (result is PlayerSelfMessageRegResult.ErrInvalidChar or PlayerSelfMessageRegResult.ErrNgWord)
            {
                ShowRefusedText("TXT_UI@ProfileCardEdit_Message_Refused", result == PlayerSelfMessageRegResult.ErrNgWord);
                // Shows the server's marked text if there is any, else the text as sent.
                // SetMessage also puts it into the working copy, so the next attempt starts from
                // what the field shows.
                SetMessage(response!.NgWordSelfMessage is { Length: > 0 } marked ? marked : _profileInfo.SelfMessage);
            }

            // A missing response leaves result null, which differs from Success and so counts as a
            // failure too.
            if (result != PlayerSelfMessageRegResult.Success)
            {
                return false;
            }
        }

        PlayerInfoModel.Get().SelfMessage = _originalProfileInfo.SelfMessage = _profileInfo.SelfMessage;
        return true;
    }

    private async Task<bool> RunProfileLabelSettingRequestAsync()
    {
        // These clones go into the request and the team notice. The baseline and the player get
        // clones of their own below, so that later edits to the working copy cannot change them.
        var labels = CopyLabels();
        if (!DebugSettingsAsset.IsOffline
            && await SendAsync(new PBAApiProfileLabelSettingReq { ProfileLabelSettingInfoList = { labels } }) is not { ProfileLabelSettingResult: ProfileLabelSettingResult.Success })
        {
            return false;
        }

        _originalProfileInfo.ProfileLabelSettingInfoList.Clear();
        _originalProfileInfo.ProfileLabelSettingInfoList.AddRange(CopyLabels());
        PlayerController.Player.LabelInfo = CopyLabels();
        TeamManager.I.OnPushProfileLabelSetting(new() { PlayerId = PlayerController.PlayerId, ProfileLabelSettingInfoList = { labels } });
        Announce(new HSProfileLabelSetting.HSWSProfileLabelSettingReq());
        return true;
    }

    private async Task<bool> RunFrameItemSetRequestAsync()
    {
        var frameId = _profileInfo.FavoInfo.FrameItemInfoId;
        if (!DebugSettingsAsset.IsOffline && await SendAsync(new PBAApiFrameItemSetReq { FrameItemInfoId = frameId }) is not { FrameItemSetResult: FrameItemSetResult.Success })
        {
            return false;
        }

        // Moving the baseline along with the player makes IsFrameChanged false.
        PlayerController.Player.FrameItemInfoId = _originalProfileInfo.FavoInfo.FrameItemInfoId = frameId;
        TeamManager.I.OnPushPlayerFrameItemChange(new() { PlayerId = PlayerController.PlayerId, FrameItemInfoId = frameId });
        Announce(new HSWSPlayerFrameItemChangeReq());
        return true;
    }

    private List<ProfileLabelSettingInfo> CopyLabels() => [.. _profileInfo.ProfileLabelSettingInfoList.Select(label => label.Clone())];

    /// <summary>
    /// Callers treat a null result as a failed step and leave their value unsaved.
    /// </summary>
    private Task<T?> SendAsync<T>(IApiRequest<T> request, params int[] handled) where T : class, Google.Protobuf.IMessage<T>, new()
    {
        // A dialog of an earlier step may have lowered the guard.
        SocialApi.GlobalGuard.Activate();
        return SocialApi.SendAsync(this, null, request, handled);
    }

    /// <summary>Lets the home server tell the other players of the room. The change is saved already, so nothing waits for this.</summary>
    private static void Announce<T>(IHomeRequest<T> request) where T : class, Google.Protobuf.IMessage<T>, new()
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            HomeWebSocket.I.Send(request).Forget("Telling the room of the changed profile");
        }
    }

    /// <summary>Name and message are saved together, so the title says which of them was refused.</summary>
    private void ShowRefusedText(string titleId, bool isForbiddenWord) => SocialApi.ShowMessage(this, titleId,
        isForbiddenWord ? "TXT_UI@ProfileCardEdit_NameChange_ErrorDesc02" : "TXT_UI@ProfileCardEdit_NameChange_ErrorDesc01");
}
