/*
 * Shows the debug menu over the boot menu for a preview and can press one of its buttons by name.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class DebugMenu
{
    /// <summary>"press" names a button of the menu, such as ShowVolumes.</summary>
    [Sample("DebugMenu")]
    private static async Task Sample(Preview preview)
    {
        await preview.MainAsync<BootMenuController>(key: SceneKeyDef.BootMenu);
        await Wait.Frames(2);
        var menu = DeveloperTools.Menu!;
        menu.Object.SetActive(true);
        await Wait.Frames(2);
        // An empty name presses nothing; an unknown one fails with a PreviewException instead of
        // showing an unchanged menu.
        if (preview.Get("press", "") is { Length: > 0 } name)
        {
            (menu.Transform.FindBelow(name)?.Get<Button>() ?? throw new PreviewException($"the menu has no button {name}")).Clicked.Raise();
        }
    }
}
