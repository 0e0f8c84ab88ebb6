/*
 * Takes the pushes of the live server and shows what concerns the display. Scores, fever, favours
 * and the best player go straight to the room, whose state the properties here read back. Chat is
 * stored in the room while KeepsChat is set; otherwise its phrases flow over the stage as
 * comments. ListenToRoom and StopListeningToRoom add and remove the chat handler, and EndLive
 * stops both the storing and the listening.
 */
using System.Numerics;
using LSChat;
using LSLiveFavo;
using LSLiveFinish;
using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using PBCommonChat;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

// What the other players of the live do and say. The room itself knows it (LiveRoom); here it is shown.
public partial class IngameUIControllerBase
{
    [FromScene(Optional = true)] private RectTransform? _commentField;
    [FromScene(Optional = true)] private ZRNFlowCommentMessage? _commentPrefab;
    /// <summary>
    /// Remembers that the chat handler is attached, so that it is not added twice and each message
    /// does not show twice.
    /// </summary>
    private bool _isListening;

    /// <summary>The live room named its best player.</summary>
    public bool IsShowMvp => _room.BestPlace != null;

    public int IndexMvp => _room.BestPlace ?? 0;

    /// <summary>Another player has reached the fever.</summary>
    public bool IsFerverScore => _room.IsFeverReached;

    public void EndLive()
    {
        _room.KeepsChat = false;
        StopListeningToRoom();
    }

    public void LiveResult(LSWSLiveFinishPush push) => EndLive();

    /// <summary>Lets a comment flow over the stage.</summary>
    public void ReceiveCommentMessage(string messageTextId, string? playerName)
    {
        if (!_commentField.IsAlive() || !_commentPrefab.IsAlive())
        {
            return;
        }

        var comment = _commentPrefab.Copy(_commentField);
        comment.Object.SetActive(true);
        // The free height is spread evenly around the middle: a field of 400 and a comment of 60
        // leave 340, so the offset lies between -170 and 170. A comment taller than the field gets
        // 0.
        var room = Math.Max(_commentField.Height - comment.Rect.Height, 0);
        comment.Rect.AnchoredPosition = new Vector2(0, (Chance.Shared.NextSingle() - 0.5f) * room);
        comment.SetMessageById(messageTextId, playerName ?? "");
    }

    public void ScoreEvent(LSWSLiveIGScoreSharePush push) => _room.Take(push);

    public void FeverEvent(LSWSLiveIGFeverScorePush push) => _room.Take(push);

    public void FavoPush(LSWSLiveFavoPush push) => _room.Take(push);

    public void GetBestPlayer(LSWSLiveIGBestPlayerPush push) => _room.Take(push);

    /// <summary>While the song plays, what is said waits for the result.</summary>
    public void ChatEvent(LSWSChatPush push)
    {
        if (_room.KeepsChat)
        {
            // The push is kept whole, with its other kinds of message; the filter for phrases
            // applies only to direct display.
            _room.Chats.Add(push);
            return;
        }

        foreach (var chat in push.ChatObjList.Where(chat => chat.ChatMsgType == ChatMsgType.Phrase))
        {
            // The display is touched from the main loop, not from within the push. It may be gone
            // by the time this runs, hence the check inside. A phrase that the master data does
            // not know is dropped.
            Loop.Current.Post(() =>
            {
                if (this.IsAlive() && MasterManager.ChatPhraseInfoMaster.Records.TryGetValue(chat.ChatMsgId, out var phrase))
                {
                    ReceiveCommentMessage(phrase.PhraseTextId, GetLivePlayerName(chat.PlayerId));
                }
            });
        }
    }

    /// <summary>
    /// Null for somebody who is not in the room; the comment then carries an empty name.
    /// </summary>
    public string? GetLivePlayerName(long playerId) => _room.Find(playerId)?.PlayerName;

    /// <summary>Offers to fill up the boost points that a try costs.</summary>
    public void ShowBPShortageDialog(int consumeBoost, int possesion, Action action, Action cancelAction, bool isNotButtonVisible)
    {
        var dialog = NewDialogManager.I!.OpenSongSelectBoostShortageDialog(Object);
        if (dialog == null)
        {
            // When no dialog opens, nobody can choose, so the caller gets its answer here as a
            // cancel.
            cancelAction();
            return;
        }

        dialog.SetLifetimeParent(Object, LifetimeMode.Disable);
        dialog.Setup(consumeBoost, possesion, isNotButtonVisible);
        // Every button but OK cancels. OK goes on only when the chosen amount is not negative.
        dialog.OnSelected.Subscribe(kind =>
        {
            if (kind != ButtonKind.Ok)
            {
                cancelAction();
            }
            else if (dialog.DecideBP >= 0)
            {
                action();
            }
        }).AddTo(this);
    }

    private void ListenToRoom()
    {
        // Without a socket the flag stays unset, so a later call can still attach the handler.
        if (_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = true;
        LiveWebSocket.I.OnLSWSChatPush += ChatEvent;
    }

    private void StopListeningToRoom()
    {
        if (!_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = false;
        LiveWebSocket.I.OnLSWSChatPush -= ChatEvent;
    }
}
