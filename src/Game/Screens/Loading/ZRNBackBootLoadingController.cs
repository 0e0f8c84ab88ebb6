namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Downloads content behind the tutorial.</summary>
public sealed partial class ZRNBackBootLoadingController : VaySceneBase
{
    public override string SceneKey => SceneKeyDef.BackLoadingScene;

    /// <summary>The running downloader, the object named "BackBootDownloader"; none without one.</summary>
    public static ZRNBackBootLoadingController? Instance => null;

    public bool TutorialFinish { get; set; }

    public bool DownloadFinish { get; set; }

    public void SetActiveDLBar(bool isActive) { }
}
