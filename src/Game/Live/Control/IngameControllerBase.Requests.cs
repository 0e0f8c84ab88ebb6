/*
 * Forwards what the live has to report, either to the static LiveReports or to one LiveServerLink
 * that this controller creates on first use and keeps.
 */
namespace Vay.Ingame;

// What the live server is told, as the parts of the live ask for it.
public abstract partial class IngameControllerBase
{
    /// <summary>
    /// The callbacks look up the chart player only when they run, so one assigned later is still
    /// found. The second only sets IsPaused; the halt follows in the next Playing update.
    /// </summary>
    private LiveServerLink Server => field ??= new LiveServerLink(this, () => _chartPlayer?.OnNetworkError(), () => IsPaused = true);

    public static void SendScoreShare(int score, int comboCount, float noteSuccessRate) => LiveReports.SendScoreShare(score, comboCount, noteSuccessRate);

    public static void SendLiveIGSkillInvoke() => LiveReports.SendLiveIGSkillInvoke();

    public static void SendLiveIGFeverScore(int score) => LiveReports.SendLiveIGFeverScore(score);

    public static void SendLiveIGBestPlayer(int score) => LiveReports.SendLiveIGBestPlayer(score);

    public void SendRoomEntryReq() => Server.SendRoomEntryReq(OnRoomEntryResponse);

    public Task SendRoomEntryLoadEnd() => Server.SendRoomEntryLoadEnd();

    /// <summary>
    /// Without a chart player the rank borders go out as an empty list.
    /// </summary>
    public void SendRoomEntryFinish() => Server.SendRoomEntryFinish(Terms.Difficulty, _chartPlayer?.ScoreManager.RankBorder ?? []);

    public void SendRoomCostumeLoadEnd() => Server.SendRoomCostumeLoadEnd();

    private Task OnDisconnect() => Server.OnDisconnect();
}
