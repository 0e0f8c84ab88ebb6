using LSChat;
using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using LSLiveIGSkillInvoke;
using PBCommonChat;

namespace Tempolane.StandIn;

// Reports during the song have no response. They are relayed to the whole room, the sender included.
public sealed partial class LiveEndpoints
{
    public void Chat(LSWSChatReq report) => Relay(report.ReqHeader, new LSWSChatPush
    {
        ChatObjList = { new ChatObject { PlayerId = report.ReqHeader.PlayerId, ChatMsgType = report.ChatMsgType, ChatMsg = report.ChatMsg, ChatMsgId = report.ChatMsgId } },
    });

    public void ShareScore(LSWSLiveIGScoreShareReq report) => Relay(report.ReqHeader, new LSWSLiveIGScoreSharePush
    {
        ScoreShareList =
        {
            new PBLiveScoreShare { PlayerId = report.ReqHeader.PlayerId, Score = report.Score, ComboCount = report.ComboCount, NoteSuccessRate = report.NoteSuccessRate },
        },
    });

    public void InvokeSkill(LSWSLiveIGSkillInvokeReq report) => Relay(report.ReqHeader, new LSWSLiveIGSkillInvokePush { PlayerId = report.ReqHeader.PlayerId });

    /// <summary>Rooms hold one player, so whoever reports a score has the best one.</summary>
    public void FeverScore(LSWSLiveIGFeverScoreReq report) => Relay(report.ReqHeader, new LSWSLiveIGFeverScorePush { PlayerId = report.ReqHeader.PlayerId });

    public void BestPlayer(LSWSLiveIGBestPlayerReq report) => Relay(report.ReqHeader, new LSWSLiveIGBestPlayerPush { PlayerId = report.ReqHeader.PlayerId });

    private void Relay(LSCommon.ReqHeader header, IMessage push) => SeatOf(header).Room.Push(push);
}
