/*
 * Applies a new name, label list or frame to the member in TeamPlayers and to the loaded home. The
 * two are independent: a player who is not in the team is still passed to the home, and without a
 * loaded home just the list changes.
 */
using HSPlayerFrameItemChange;
using HSPlayerNameChange;
using HSProfileLabelSetting;
using PBCommonProfile;

namespace Vay;

// Changes to a player's name, labels and frame, applied to the team's list and to the home.
public sealed partial class TeamManager
{
    private static ZRNHomeMenuController? LoadedHome => SceneUtils.TryGetHomeMenuScene(out var home) ? home : null;

    public void OnPushPlayerNameChange(HSWSPlayerNameChangePush push) => SetTeamPlayerName(push.PlayerId, push.PlayerName);

    public void OnPushProfileLabelSetting(HSWSProfileLabelSettingPush push) => SetTeamPlayerLabel(push.PlayerId, push.ProfileLabelSettingInfoList);

    public void OnPushPlayerFrameItemChange(HSWSPlayerFrameItemChangePush push) => SetTeamPlayerFrame(push.PlayerId, push.FrameItemInfoId);

    public void SetTeamPlayerName(long playerId, string playerName)
    {
        TeamPlayers.FirstOrDefault(player => player.PlayerId == playerId)?.PlayerName = playerName;
        LoadedHome?.SetPlayerAvatarName(playerId, playerName);
    }

    public void SetTeamPlayerLabel(long playerId, IReadOnlyList<ProfileLabelSettingInfo> labels)
    {
        // Copied before the clearing, because the caller may pass the very list that is cleared
        // here; without the copy both the member and the home would end with no labels.
        List<ProfileLabelSettingInfo> copy = [.. labels];
        var shown = TeamPlayers.FirstOrDefault(player => player.PlayerId == playerId)?.ProfileLabelSettingInfoList;
        shown?.Clear();
        shown?.AddRange(copy);
        LoadedHome?.SetPlayerLabel(playerId, copy);
    }

    public void SetTeamPlayerFrame(long playerId, int frameItemInfoId)
    {
        TeamPlayers.FirstOrDefault(player => player.PlayerId == playerId)?.FavoInfo?.FrameItemInfoId = frameItemInfoId;
        LoadedHome?.SetPlayerFrame(playerId, frameItemInfoId);
    }
}
