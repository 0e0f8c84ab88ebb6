using Tempolane.Engine;

namespace Vay;

/// <summary>Points at the first draw, and after it at the way home.</summary>
public sealed class ZRNTutorialGachaController : TutorialScript
{
    public ZRNGachaSceneController? SceneController { get; set; }

    public UIButton? PurchaseButton { get; set; }

    /// <summary>The purchase was pointed at; the screen then calls <see cref="UpdateAsync"/> after the draw.</summary>
    public bool isEndGacha { get; set; }

    public bool GachaStart { get; set; }

    public bool ReturnedHome { get; set; }

    public static bool CheckTutorial() => !TutorialModel.Get(TutorialID.Gacha).Passed;

    /// <summary>Only a server's draw can pass this tutorial, so it runs only as the home's step.</summary>
    public async Task SetupAsync()
    {
        if (!DebugSettingsAsset.IsOffline && ZRNTutorialHomeController.CheckTutorial() == ZRNTutorialHomeController.GachaStep && FindNavigator())
        {
            await Wait.Frame(Token);
            await UpdateAsync();
        }
    }

    public async Task UpdateAsync()
    {
        if (!Navigator.IsAlive())
        {
            return;
        }

        CatchTouches(true);
        using (Guard.Auto())
        {
            await Pause(1000);
        }

        Navigator.HideArrow();

        // A player whose draw was cancelled or refused has not drawn yet.
        await (CheckTutorial() ? PurchaseAsync() : AfterDrawAsync());
    }

    private async Task PurchaseAsync()
    {
        (isEndGacha, GachaStart, ReturnedHome) = (true, false, false);
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_24");
        Highlight(PurchaseButton!.Rect, whole: PurchaseButton.Get<ZRNGachaPurchaseButton>()?.WithLabel);
        await Wait.Until(() => GachaStart || ReturnedHome, Token);
        ClearHighlight();
    }

    private async Task AfterDrawAsync()
    {
        (isEndGacha, ReturnedHome) = (false, false);
        await SayAsync(TutorialMessageWindowPosition.Center, "TXT_UI@TutorialText_25");
        Highlight(Header.BackButtonImage.Rect, Header.BackButtonArrow);
        await Wait.Until(() => ReturnedHome, Token);
        ClearHighlight();
    }
}
