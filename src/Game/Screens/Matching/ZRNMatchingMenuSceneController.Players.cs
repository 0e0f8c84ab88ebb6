/*
 * Covers the wait after the player has decided in a matched live. DifficultySelected calls
 * ShowPlayers, which prepares the panels, moves the timer and opens the phrase box. While the
 * count-down runs, OnUpdate then calls RefreshPlayerPanels each frame to fill in those who have
 * joined. EndMatching closes the phrase box again through HideTemplateComment.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

// The matched players' panels and the phrases that they exchange while they wait.
public sealed partial class ZRNMatchingMenuSceneController
{
    /// <summary>Above the stage's monitor, which shows the song while the players wait.</summary>
    private static readonly Vector2 TimerPlaceOnStage = new(0, -64);

    [FromScene] private ZRNTemplateMessageCommunicateController _templateComment;
    [FromScene] private SceneObject _matchingObject;
    [FromScene] private ResultSendFavoritePlayerInfo[] _playerInfo;

    public void AllMatchingMenuAvatarActive(bool isActive) => Array.ForEach(_playerInfo, panel => panel.AvatarSetActive(isActive));

    public void SendCommentMessage(int chatPhraseInfoId)
    {
        // Online the phrase goes to the room by its id. Offline it is shown directly in the live's
        // own display under the player's name, and is dropped if no normal stage is running.
        if (!DebugSettingsAsset.IsOffline)
        {
            LiveRoomPlayers.SendPhrase(chatPhraseInfoId);
        }
        else if (SceneSystem.Instance.Alive()?.CurrentMainScene is IngameNormalStageController live)
        {
            live.UIController.ReceiveCommentMessage(MasterManager.ChatPhraseInfoMaster.GetChatPhraseTextId(chatPhraseInfoId) ?? "", PlayerController.PlayerName);
        }
    }

    private void HideTemplateComment()
    {
        _templateComment.Object.SetActive(false);
        PlatformEvent.RemoveBackKeyHandler(_templateComment);
    }

    private void ShowPlayers()
    {
        Array.ForEach(_playerInfo, panel => panel.Initialize());
        _matchingObject.SetActive(true);
        ((RectTransform)_timerBase.Transform).AnchoredPosition = TimerPlaceOnStage;
        _templateComment.Setup();
        _templateComment.OnSelectMessage = SendCommentMessage;
        _templateComment.Object.SetActive(true);
    }

    private void RefreshPlayerPanels()
    {
        for (var place = 0; place < _playerInfo.Length; place++)
        {
            // Runs each frame, so a panel is filled only when the player id at its place differs
            // from the one it shows. An empty place leaves its panel untouched.
            if (LiveRoomPlayers.AtPlace(place) is { } player && _playerInfo[place] is var panel && panel.PlayerID != player.PlayerId)
            {
                panel.Object.SetActive(true);
                panel.SetMatcingPlayerData(
                    player.PlayerName, player.PlayerId, player.FavoInfo?.FavoPoint ?? 0, player.FavoInfo?.FrameItemInfoId ?? 0, player.LivePlayerType != PBCommon.LivePlayerType.Player);
            }
        }
    }
}
