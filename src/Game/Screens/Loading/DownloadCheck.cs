namespace Vay;

/// <summary>The record that this version of the game once had all its content: from then on it starts without the content host, too.</summary>
public static class DownloadCheck
{
    private const string DocumentName = "FirstDLCheck";

    public static bool IsDone => ServerDataSave.Read<JsonDLCheck>(DocumentName) is { isDLCheck: false } check
        && check.version == GlobalDefine.AssetBundleVersion && check.buildNumber == GlobalDefine.BuildNumber;

    /// <summary>Does nothing while the background loader still owes content: a game that is closed then must fetch it at its next start.</summary>
    public static void MarkDone()
    {
        if (ZRNBackBootLoadingController.Instance is not { DownloadFinish: false })
        {
            ServerDataSave.UpdateJson(new JsonDLCheck { isDLCheck = false, version = GlobalDefine.AssetBundleVersion, buildNumber = GlobalDefine.BuildNumber }, DocumentName);
        }
    }
}
