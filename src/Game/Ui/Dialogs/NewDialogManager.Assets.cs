/*
 * Opens dialogs whose templates must first be loaded by asset name. Both loading methods end in
 * Create, which checks the template and passes it to the same CreateDialog that serves the
 * manager's own templates. The asset handle goes along, because it has to be released once on
 * every path: at once when no dialog results, otherwise together with the dialog.
 */
using Tempolane.Engine;

namespace Vay;

public enum TutorialDialogDesign
{
    Tutorial01,
    Tutorial02,
    Tutorial03,
    Tutorial04,
    Tutorial05,
    Tutorial06,
    Tutorial07,
    Tutorial08,
}

// Dialogs whose templates are loaded by name.
public sealed partial class NewDialogManager
{
    public ResizableCommonDialog? OpenLiveModeSelectDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ResizableCommonDialog>("LiveModeSelectDialog", _parentOverlay, lifetimeParent);

    /// <summary>Loads a template inside this call and opens its dialog. A template that holds another kind of dialog opens nothing.</summary>
    private T? LoadAndCreateDialog<T>(string assetName, Transform parent, SceneObject? lifetimeParent) where T : BaseDialog
    {
        var handle = ResourceManager.RequestLoadAssetAsync<SceneTemplate>(assetName);
        return Create<T>(assetName, handle, handle.WaitForCompletion(), parent, lifetimeParent);
    }

    private async Task<T?> LoadAndCreateDialogAsync<T>(string assetName, Transform parent, SceneObject? lifetimeParent, CancellationToken cancellationToken) where T : BaseDialog
    {
        using var block = GlobalCanvasManager.OverallGuardAutoScope();
        var handle = ResourceManager.RequestLoadAssetAsync<SceneTemplate>(assetName);
        var template = await handle;
        // Cancellation is looked at only after the load, so a cancelled caller still waits for it.
        // No dialog will own the handle then, so it is released here.
        if (cancellationToken.IsCancellationRequested)
        {
            handle.Release();
            return null;
        }

        return Create<T>(assetName, handle, template, parent, lifetimeParent);
    }

    private T? Create<T>(string assetName, ResourceAssetHandle<SceneTemplate> handle, SceneTemplate? template, Transform parent, SceneObject? lifetimeParent) where T : BaseDialog
    {
        // The pattern fails for a null template as well as for a root without a T.
        if (template?.Root.Get<T>() is not { } dialogTemplate)
        {
            Log.Error($"The template \"{assetName}\" holds no {typeof(T).Name}");
            handle.Release();
            return null;
        }

        // The template stays loaded exactly as long as the dialog lives.
        var dialog = CreateDialog(dialogTemplate, parent, lifetimeParent);
        dialog.Own(R3.Disposable.Create(handle.Release));
        return dialog;
    }
}
