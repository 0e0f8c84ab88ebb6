namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Downloads content behind the tutorial.</summary>
public sealed partial class ZRNBackBootLoadingController : VaySceneBase
{
    public override string SceneKey => SceneKeyDef.BackLoadingScene;

    public bool TutorialFinish { get; set; }

    public bool DownloadFinish { get; set; }

    public void SetActiveDLBar(bool isActive) { }
}
