/*
 * Reports client-side actions to the server so that missions waiting for them move on. The named
 * methods each pick a MissionTask and go through SendInBackground to Send, which drops whatever
 * needs no report, posts the rest and feeds the missions in the answer back into MissionModel.
 * Code that must await the outcome or pass task values calls Send directly.
 */
using PBAApiMissionCountUpdate;
using PBCommonMission;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Tells the server what only the client sees, as far as a mission waits for it.</summary>
public static class ZRNMissionCountUp
{
    public static void SendHeroTap(int heroInfoId, int count) => SendInBackground(MissionTask.HeroTap, count);

    public static void SendAsobouCreate(int count) => SendInBackground(MissionTask.AsobouCreate, count);

    public static void SendAsobouEntry(int count) => SendInBackground(MissionTask.AsobouEntry, count);

    public static void SendTweet() => SendInBackground(MissionTask.Tweet);

    public static void SendAutoMode() => SendInBackground(MissionTask.AutoMode);

    public static void SendHeroCostumeChange(int heroInfoId, int costumeInfoId) => SendInBackground(MissionTask.HeroCostumeChange);

    public static void SendIdroomCreate() => SendInBackground(MissionTask.IdroomCreate);

    public static void SendChatUseHome() => SendInBackground(MissionTask.ChatUseHome);

    public static void SendSnsInvite() => SendInBackground(MissionTask.SnsInvite);

    public static void SendReplay() => SendInBackground(MissionTask.Replay);

    public static void SendSnsLiveDelivery() => SendInBackground(MissionTask.SnsLiveDelivery);

    public static void SendChatUseLive() => SendInBackground(MissionTask.ChatUseLive);

    /// <summary>All other tasks are counted by the server itself.</summary>
    public static bool CheckIsCountClient(MissionTask task) => task
        is MissionTask.HeroTap or MissionTask.AsobouCreate or MissionTask.AsobouEntry or MissionTask.Tweet or MissionTask.AutoMode
        or MissionTask.HeroCostumeChange or MissionTask.IdroomCreate or MissionTask.ChatUseHome or MissionTask.SnsInvite
        or MissionTask.Replay or MissionTask.SnsLiveDelivery or MissionTask.AutoLive or MissionTask.ChatUseLive;

    /// <summary>The answer holds the missions that moved.</summary>
    public static async Task Send(MissionTask task, int count, int value1, int value2, int value3)
    {
        // Both tests run before any traffic: the task must be one that the client counts, and
        // MissionModel must find it worth counting with these values. Otherwise the call ends
        // quietly without a request.
        if (!CheckIsCountClient(task) || !MissionModel.CheckCountingTask(task, value1, value2, value3))
        {
            return;
        }

        var result = await GameHttp.I.Send(new PBAApiMissionCountUpdateReq
        {
            MissionTask = task,
            UpdateMissionCount = count,
            TaskValue1 = value1,
            TaskValue2 = value2,
            TaskValue3 = value3,
        });
        // After a failed request the local missions stay as they were, and the count is neither
        // kept nor sent again here.
        if (result.Succeeded)
        {
            // Merges the answer into the cached missions, so progress shows without loading the
            // whole list again.
            MissionModel.TranslateFromServerData(result.Resp!.MissionInfoList);
        }
    }

    /// <summary>
    /// Nobody awaits this, so callers go on at once and learn nothing of the outcome. The three
    /// task values go out as 0; a task without a count of its own, such as Tweet, reports 1.
    /// </summary>
    private static void SendInBackground(MissionTask task, int count = 1) => Send(task, count, 0, 0, 0).Forget("Counting for a mission");
}
