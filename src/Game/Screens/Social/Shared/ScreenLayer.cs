using Tempolane.Engine;

namespace Vay;

/// <summary>The social screens lie above the header. Screens that they open may lie below it, so they step back for those.</summary>
internal static class ScreenLayer
{
    private const int BehindSubScenes = 29;

    public static async Task StepBackUntilClosedAsync(Canvas canvas, Gpf.SceneBase scene, int behind = BehindSubScenes)
    {
        var order = canvas.Order;
        canvas.Order = behind;
        await Wait.While(() => scene.IsAlive(), canvas.DestroyToken);
        canvas.Order = order;
    }
}
