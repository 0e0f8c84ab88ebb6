using Tempolane.Engine;

namespace Vay;

/// <summary>The profile lies above the header; the screens that it opens lie below the header, so it steps back for them.</summary>
internal static class ProfileLayer
{
    private const int BehindSubScenes = 29;

    public static async Task StepBackUntilClosedAsync(Component view, Gpf.SceneBase scene)
    {
        var canvas = view.Object.GetInParents<ZRNProfileController>()!.Get<Canvas>()!;
        var order = canvas.Order;
        canvas.Order = BehindSubScenes;
        await Wait.While(() => scene.IsAlive(), view.DestroyToken);
        canvas.Order = order;
    }
}
