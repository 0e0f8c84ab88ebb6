using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Leads from a locked prime reward to the membership page of the store.</summary>
internal static class PrimeOffer
{
    private const int PrimePage = 3;

    public static bool IsPrime => PlayerController.Player.PlayerInfoUseCase.IsPrime;

    /// <summary>Opens the appeal, which closes when its owner is switched off.</summary>
    public static void Appeal(Component owner, PrimeAppealDialog template, Func<Task> onAccepted) =>
        NewDialogManager.I.OpenDialogOverlay(template).SetDisableLifetimeParent(owner.Object).OnSelected
            .Where(kind => kind == ButtonKind.Ok).Subscribe(_ => onAccepted().Forget("Opening the membership page")).AddTo(owner);

    /// <summary>Opens the store and completes when it has closed again.</summary>
    public static async Task VisitStoreAsync(CancellationToken cancellationToken)
    {
        var scenes = SceneSystem.Instance!;
        await StoreOpener.OpenAsync(PrimePage, () => scenes.UnloadSubSceneAsync(scenes.GetExistingScene(SceneKeyDef.Store)).Forget("Closing the store"));
        await Wait.While(() => scenes.IsSubSceneExist(SceneKeyDef.Store), cancellationToken);
    }
}
