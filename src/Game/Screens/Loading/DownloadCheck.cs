namespace Vay;

/// <summary>The record that this version of the game has all its content, so that no loading screen need look again.</summary>
public static class DownloadCheck
{
    private const string DocumentName = "FirstDLCheck";

    public static bool IsDone => ServerDataSave.Read<JsonDLCheck>(DocumentName) is { isDLCheck: false } check
        && check.version == GlobalDefine.AssetBundleVersion && check.buildNumber == GlobalDefine.BuildNumber;

    /// <summary>Makes the next loading screen look for missing content again.</summary>
    public static void MarkPending() => ServerDataSave.UpdateJson(new JsonDLCheck { isDLCheck = true }, DocumentName);

    /// <summary>Does nothing while the background loader still owes content: a game that is closed then must fetch it at its next start.</summary>
    public static void MarkDone()
    {
        if (ZRNBackBootLoadingController.Instance is not { DownloadFinish: false })
        {
            ServerDataSave.UpdateJson(new JsonDLCheck { isDLCheck = false, version = GlobalDefine.AssetBundleVersion, buildNumber = GlobalDefine.BuildNumber }, DocumentName);
        }
    }
}
