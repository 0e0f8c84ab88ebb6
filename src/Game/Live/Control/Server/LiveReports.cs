using LSLiveIGBestPlayer;
using LSLiveIGFeverScore;
using LSLiveIGScoreShare;
using LSLiveIGSkillInvoke;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.Ingame;

/// <summary>What the live server is told while a song plays. Nobody waits for an answer.</summary>
internal static class LiveReports
{
    public static void SendScoreShare(int score, int comboCount, float noteSuccessRate)
    {
        // An inactive socket would drop the report, but an offline song must not allocate it.
        if (LiveWebSocket.Exists && LiveWebSocket.I.IsActive)
        {
            Report(new LSWSLiveIGScoreShareReq { Score = score, ComboCount = comboCount, NoteSuccessRate = noteSuccessRate });
        }
    }

    public static void SendLiveIGSkillInvoke() => ReportUnlessOffline(new LSWSLiveIGSkillInvokeReq());

    public static void SendLiveIGFeverScore(int score) => ReportUnlessOffline(new LSWSLiveIGFeverScoreReq { Score = score });

    public static void SendLiveIGBestPlayer(int score) => ReportUnlessOffline(new LSWSLiveIGBestPlayerReq { Score = score });

    private static void ReportUnlessOffline(ILiveReport report)
    {
        if (!IngameControllerBase.IsOfflinePlay)
        {
            Report(report);
        }
    }

    /// <summary>Reports are for those in the same room. The socket drops what comes before a request has opened it.</summary>
    private static void Report(ILiveReport report)
    {
        if (LiveWebSocket.Exists && LiveWebSocket.I.ReqHeader.RoomId != 0)
        {
            LiveWebSocket.I.Send(report).Forget("A report of the live");
        }
    }
}
