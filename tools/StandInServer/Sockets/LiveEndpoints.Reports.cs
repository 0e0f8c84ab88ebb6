/*
 * Turns reports made during a song into pushes for the room, which SeatOf finds from the report's
 * header. Most go straight through Relay and leave no trace; BestPlayer stores a score on the seat
 * first and compares it with the others.
 */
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

    public void FeverScore(LSWSLiveIGFeverScoreReq report) => Relay(report.ReqHeader, new LSWSLiveIGFeverScorePush { PlayerId = report.ReqHeader.PlayerId });

    /// <summary>The best player is named when everybody who is connected has reported.</summary>
    public void BestPlayer(LSWSLiveIGBestPlayerReq report)
    {
        var (room, seat) = SeatOf(report.ReqHeader);
        seat.FeverScore = report.Score;
        // Seats without a connection are not waited for. With 500, 700 and a lost player's null,
        // the 700 wins, as MaxBy ranks null lowest; on a tie the earlier seat wins. The reporter's
        // own score ensures there is one to find.
        if (room.Present.All(other => other.FeverScore != null || other.Connection == null))
        {
            room.Push(new LSWSLiveIGBestPlayerPush { PlayerId = room.Seats.MaxBy(other => other.FeverScore)!.Player.Id });
        }
    }

    private void Relay(LSCommon.ReqHeader header, IMessage push) => SeatOf(header).Room.Push(push);
}
