/*
 * Keeps the result in touch with the live room. JoinRoomTraffic subscribes to the socket's pushes
 * and LeaveRoomTraffic takes the same handlers off again. Phrases end in ReceiveCommentMessage,
 * which copies a template into the comment field. Likes, whether pushed now or stored during the
 * live, go through ShowFavoOf, where _likedBy drops repeats. SendFavo and SendFollow are handed to
 * the favo view and return the ids for which the request worked.
 */
using System.Numerics;
using LSChat;
using LSLiveFavo;
using PBAApiFollowReg;
using PBCommonChat;
using Tempolane.Engine;
using Vay.Ingame;
using Vay.Network;

namespace Vay;

// The players still share the live room: phrases, likes and follows.
public sealed partial class ResultSceneController
{
    /// <summary>
    /// Milliseconds between two stored likes in StackFavoView.
    /// </summary>
    private const int _waitView = 1000;

    [FromScene] private List<ResultPlayerAvatarInfo> _avatars;
    [FromScene] private ZRNTemplateMessageCommunicateController _communicateUI;
    [FromScene] private RectTransform _commentField;
    [FromScene] private ZRNFlowCommentMessage _commentTemplate;

    /// <summary>Who has liked the player here, so that a repeated push is shown once.</summary>
    private readonly HashSet<long> _likedBy = [];
    /// <summary>
    /// A copy taken when the result opens and replayed by StartRewardView. Phrases that the live
    /// adds to its own list later are not in it, so they are not shown a second time.
    /// </summary>
    private List<LSWSChatPush> _chatsOfLive = [];

    private static string? GetLivePlayerName(long playerId) => LiveRoomPlayers.Find(playerId)?.PlayerName;

    private static async Task<List<long>?> SendFavo(List<long> playerIds)
    {
        var result = await LiveWebSocket.I.Send(new LSWSLiveFavoReq { TargetPlayerIdList = { playerIds } });
        // Answers are matched to ids by position. For ids 5, 7 and 9 of which the second is
        // refused, the result is 5 and 9. Null means that the request itself failed, an empty list
        // that no like was accepted.
        return result.Succeeded ? [.. playerIds.Zip(result.Resp.LiveFavoResultList).Where(pair => pair.Second == LiveFavoResult.Success).Select(pair => pair.First)] : null;
    }

    /// <summary>Stops at the first player who cannot be followed.</summary>
    private static async Task<List<long>?> SendFollow(List<long> playerIds)
    {
        var followed = new List<long>();
        foreach (var playerId in playerIds)
        {
            // ErrRegisted is passed as an answer to accept, so a player who is followed already
            // does not end the loop. If the second of three fails otherwise, the list holds the
            // first alone.
            var result = await GameHttp.I.Send(new PBAApiFollowRegReq { FollowPlayerId = playerId }, [(int)FollowRegResult.ErrRegisted]);
            if (!result.Succeeded)
            {
                break;
            }

            followed.Add(playerId);
        }

        return followed;
    }

    private void JoinRoomTraffic()
    {
        var context = VolatileContext.Instance;
        _communicateUI.Setup();
        _communicateUI.OnSelectMessage = SendCommentMessage;

        // The live below goes on collecting; what comes from now on is shown here at once.
        _chatsOfLive = [.. context.ChatObjList];
        // Without a socket these subscriptions do nothing, so a solo live can come through here
        // too.
        LiveWebSocket.I?.OnLSWSChatPush += ChatEvent;
        LiveWebSocket.I?.OnLSWSLiveFavoPush += LiveFavoEvent;
        LiveWebSocket.I?.OnLSWSLiveFinishPush += OnLiveFinish;
    }

    /// <summary>Not before the banner has gone: with nothing else to press, an early Enter would send a phrase.</summary>
    private void ShowPhrases() =>
        _communicateUI.Object.SetActive(VolatileContext.Instance is { isSoloMode: false, IsScoreRankingMode: false } && !AutoLiveManager.IsAutoLivePlaying);

    /// <summary>
    /// The socket is not owned by this scene. A handler added in JoinRoomTraffic and not removed
    /// here could still be called after the scene is destroyed.
    /// </summary>
    private void LeaveRoomTraffic()
    {
        LiveWebSocket.I?.OnLSWSChatPush -= ChatEvent;
        LiveWebSocket.I?.OnLSWSLiveFavoPush -= LiveFavoEvent;
        LiveWebSocket.I?.OnLSWSLiveFinishPush -= OnLiveFinish;
        ZRNAvatarManager.Existing?.ClearAvatarObjectsForUI();
    }

    private void SendCommentMessage(int chatPhraseInfoId)
    {
        // Offline there is no room to send to, so the phrase goes straight to the display under
        // the player's own name.
        if (DebugSettingsAsset.IsOffline)
        {
            ReceiveCommentMessage(chatPhraseInfoId, PlayerController.PlayerName);
        }
        else
        {
            LiveRoomPlayers.SendPhrase(chatPhraseInfoId);
        }
    }

    private void ChatEvent(LSWSChatPush push)
    {
        foreach (var chat in push.ChatObjList.Where(chat => chat.ChatMsgType == ChatMsgType.Phrase))
        {
            ReceiveCommentMessage(chat.ChatMsgId, GetLivePlayerName(chat.PlayerId));
        }
    }

    private void ReceiveCommentMessage(int chatPhraseInfoId, string? playerName)
    {
        // A phrase id that the master data does not know is ignored.
        if (MasterManager.ChatPhraseInfoMaster.Records.TryGetValue(chatPhraseInfoId, out var phrase))
        {
            var comment = _commentTemplate.Copy(_commentField);
            // The range is the field's height less the comment's own. With 400 and 40 the offset
            // lies between -180 and 180, which keeps a centred comment wholly inside the field.
            comment.Rect.AnchoredPosition = new Vector2(0, (Chance.Shared.NextSingle() - 0.5f) * (_commentField.Height - comment.Rect.Height));
            comment.SetMessageById(phrase.PhraseTextId, playerName ?? "");
        }
    }

    private void LiveFavoEvent(LSWSLiveFavoPush push) => ShowFavoOf(push.SendPlayerId);

    private void ShowFavoOf(long playerId)
    {
        // Add returns false for an id already present, so this tests and records in one step.
        if (_likedBy.Add(playerId))
        {
            _receiveFavoView.ReceivePlayerFavo(GetLivePlayerName(playerId) ?? "");
        }
    }

    private void OnLiveFinish(LSLiveFinish.LSWSLiveFinishPush push) => VolatileContext.Instance.IsLiveFinishPush = true;

    private async Task StackFavoView()
    {
        // Copied first, because the loop waits between likes and the list could change meanwhile,
        // which would break the enumeration.
        foreach (var playerId in VolatileContext.Instance.ReceivedFavoPlayerIdList.ToList())
        {
            ShowFavoOf(playerId);
            await Wait.Milliseconds(_waitView, DestroyToken);
        }
    }

    private void SetAvatar()
    {
        // A place without a player is skipped and its slot left as it is.
        foreach (var (place, slot) in _avatars.Index())
        {
            if (LiveRoomPlayers.AtPlace(place) is { } player)
            {
                slot.Object.SetActive(true);
                slot.ShowAvatar(player);
                slot.SetPlayerName(player.PlayerName);
            }
        }
    }

    private void DeactivateAvatar() => _avatars.ForEach(slot => slot.Object.SetActive(false));
}
