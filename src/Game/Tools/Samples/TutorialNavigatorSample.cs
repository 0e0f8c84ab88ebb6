/*
 * Lays the tutorial navigator over the widget page, with its mask and arrow on the header's back
 * button, and shows a message. The header must exist first, since the navigator is fitted to its
 * parts.
 */
using Tempolane.Engine;

namespace Vay;

internal static class TutorialNavigatorSample
{
    /// <summary>Points at the header's back button, over the page of shared widgets.</summary>
    [Sample("ZRNTutorialNavigator")]
    private static async Task Sample(Preview preview)
    {
        // The page's key is spelled out because preview.Key names the navigator's template below.
        var screen = await preview.MainAsync<WidgetSample>(key: "Widgets");
        var header = CommonUIManager.Instance!.CreateOutgameHeader();
        header.UpdateViewSetting(SceneKeyDef.CardList);
        var navigator = Assets.Get<SceneTemplate>(preview.Key, screen)!.Instantiate<ZRNTutorialNavigator>(GlobalCanvasManager.Instance!.TutorialRoot);
        navigator.SetMaskFit(header.BackButtonImage);
        navigator.SetArrow(header.BackButtonArrow);
        navigator.ShowMaskImmediate();
        navigator.SetMessageWindowPosition(preview.Choice("position", TutorialMessageWindowPosition.CenterBottom));
        await navigator.MessageWindow.Show("This button always leads back to where you came from.");
    }
}
