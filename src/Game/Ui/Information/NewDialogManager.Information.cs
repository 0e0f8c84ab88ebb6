/*
 * Opens information dialogs by asset name on the overlay parent, passing on the object given for
 * their lifetime. Each method returns what the loader gives, which may be null, so callers have to
 * check.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class NewDialogManager
{
    private const string IntroductionAsset = "IntroductionDialog";

    public ImageViewDialog? OpenImageViewDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<ImageViewDialog>("ImageViewDialog", _parentOverlay, lifetimeParent);

    public IntroductionDialog? OpenIntroductionDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<IntroductionDialog>(IntroductionAsset, _parentOverlay, lifetimeParent);

    public Task<IntroductionDialog?> OpenIntroductionDialogAsync(SceneObject? lifetimeParent, CancellationToken cancellationToken) =>
        LoadAndCreateDialogAsync<IntroductionDialog>(IntroductionAsset, _parentOverlay, lifetimeParent, cancellationToken);

    /// <summary>
    /// The asset number is the enum value plus one in two digits, so value 0 loads
    /// TutorialDialog01. An undefined value throws, which the caller sees when awaiting the task.
    /// </summary>
    public async Task<IngameTutorialDialog?> OpenTutorialDialog(TutorialDialogDesign design, SceneObject? lifetimeParent, CancellationToken cancellationToken) =>
        Enum.IsDefined(design)
            ? await LoadAndCreateDialogAsync<IngameTutorialDialog>($"TutorialDialog{(int)design + 1:00}", _parentOverlay, lifetimeParent, cancellationToken)
            : throw new NotImplementedException("未実装 DialogDesign");
}
