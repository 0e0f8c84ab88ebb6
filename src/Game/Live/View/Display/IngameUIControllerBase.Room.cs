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

// What the other players of the live do and say.
public partial class IngameUIControllerBase
{
    [FromScene(Optional = true)] private RectTransform? _commentField;
    [FromScene(Optional = true)] private ZRNFlowCommentMessage? _commentPrefab;
    private bool _isShowMvp;
    private int _indexMvp;
    private bool _isFeverScore;
    private bool _isListening;

    /// <summary>The live room named its best player.</summary>
    public bool IsShowMvp => _isShowMvp;

    public int IndexMvp => _indexMvp;

    /// <summary>Another player has reached the fever.</summary>
    public bool IsFerverScore => _isFeverScore;

    public void EndLive()
    {
        VolatileContext.Instance.IsChatOff = false;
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
        var room = Math.Max(_commentField.Height - comment.Rect.Height, 0);
        comment.Rect.AnchoredPosition = new Vector2(0, (Chance.Shared.NextSingle() - 0.5f) * room);
        comment.SetMessageById(messageTextId, playerName ?? "");
    }

    public void ScoreEvent(LSWSLiveIGScoreSharePush push)
    {
        foreach (var share in push.ScoreShareList)
        {
            if (VolatileContext.Instance.LivePlayers.TryGetValue(share.PlayerId, out var player))
            {
                player.noteSuccessRate = share.NoteSuccessRate;
            }
        }
    }

    public void FeverEvent(LSWSLiveIGFeverScorePush push) => _isFeverScore |= push.PlayerId != PlayerController.PlayerId;

    public void FavoPush(LSWSLiveFavoPush push) => VolatileContext.Instance.ReceivedFavoPlayerIdList.Add(push.SendPlayerId);

    public void GetBestPlayer(LSWSLiveIGBestPlayerPush push)
    {
        var index = Array.IndexOf(VolatileContext.Instance.PlayerIds, push.PlayerId);
        (_isShowMvp, _indexMvp) = (index >= 0, Math.Max(index, 0));
        if (_isShowMvp)
        {
            _replayManager.Alive()?.RecordMVP(true, index);
        }
    }

    /// <summary>While the song plays, what is said waits for the result.</summary>
    public void ChatEvent(LSWSChatPush push)
    {
        if (VolatileContext.Instance.IsChatOff)
        {
            VolatileContext.Instance.ChatObjList.Add(push);
            return;
        }

        foreach (var chat in push.ChatObjList.Where(chat => chat.ChatMsgType == ChatMsgType.Phrase))
        {
            Loop.Current.Post(() =>
            {
                if (this.IsAlive() && MasterManager.ChatPhraseInfoMaster.Records.TryGetValue(chat.ChatMsgId, out var phrase))
                {
                    ReceiveCommentMessage(phrase.PhraseTextId, GetLivePlayerName(chat.PlayerId));
                }
            });
        }
    }

    public string? GetLivePlayerName(long playerId) => VolatileContext.Instance.LivePlayers.GetValueOrDefault(playerId)?.pbLivePlayer?.PlayerName;

    /// <summary>Offers to fill up the boost points that a try costs.</summary>
    public void ShowBPShortageDialog(int consumeBoost, int possesion, Action action, Action cancelAction, bool isNotButtonVisible)
    {
        var dialog = NewDialogManager.I!.OpenSongSelectBoostShortageDialog(Object);
        if (dialog == null)
        {
            cancelAction();
            return;
        }

        dialog.SetLifetimeParent(Object, LifetimeMode.Disable);
        dialog.Setup(consumeBoost, possesion, isNotButtonVisible);
        dialog.OnSelected.Subscribe(kind =>
        {
            if (kind != ButtonKind.Ok)
            {
                cancelAction();
            }
            else if (dialog.DecideBP >= 0)
            {
                VolatileContext.Instance.ConsumeBoostNum = consumeBoost;
                action();
            }
        }).AddTo(this);
    }

    private void ListenToRoom()
    {
        if (!LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = true;
        var socket = LiveWebSocket.I;
        socket.OnLSWSLiveIGScoreSharePush += ScoreEvent;
        socket.OnLSWSLiveIGFeverScorePush += FeverEvent;
        socket.OnLSWSLiveFavoPush += FavoPush;
        socket.OnLSWSLiveIGBestPlayerPush += GetBestPlayer;
        socket.OnLSWSChatPush += ChatEvent;
    }

    private void StopListeningToRoom()
    {
        if (!_isListening || !LiveWebSocket.Exists)
        {
            return;
        }

        _isListening = false;
        var socket = LiveWebSocket.I;
        socket.OnLSWSLiveIGScoreSharePush -= ScoreEvent;
        socket.OnLSWSLiveIGFeverScorePush -= FeverEvent;
        socket.OnLSWSLiveFavoPush -= FavoPush;
        socket.OnLSWSLiveIGBestPlayerPush -= GetBestPlayer;
        socket.OnLSWSChatPush -= ChatEvent;
    }
}
