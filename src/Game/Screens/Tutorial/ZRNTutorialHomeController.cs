using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses the tutorial's next step and points at the home's button that leads to it.</summary>
public sealed partial class ZRNTutorialHomeController : TutorialScript
{
    public const int NoStep = 0;
    public const int GachaStep = 1;
    public const int MemberStep = 2;
    public const int SongSelectStep = 3;
    public const int HeroStep = 4;

    private const int StartingEnergy = 1000;
    private static readonly int[] EnergyItems = [1010, 1110, 1210, 1310, 1410];

    [FromScene] private ZRNHomeMenuController _homeController;
    [FromScene] private UIButton _gachaButton;
    [FromScene] private UIButton _memberButton;
    [FromScene] private UIButton _liveButton;
    [FromScene] private UIButton _heroButton;

    public ZRNTutorialCardListController? CardListController { get; set; }

    public ZRNTutorialSongSelectController? SongSelectController { get; set; }

    public Graphic? ConfigButtonImage { get; set; }

    /// <summary>The step that the home should run now. The draw and the card need a server, so offline they are left out.</summary>
    public static int CheckTutorial()
    {
        CheckFirstDraw();
        CheckUseEnergy();
        return TutorialModel.Get(TutorialID.HeroDetail).Passed ? NoStep
            : TutorialModel.Get(TutorialID.Live).Passed ? HeroStep
            : DebugSettingsAsset.IsOffline || TutorialModel.Get(TutorialID.CardDetail).Passed ? SongSelectStep
            : TutorialModel.Get(TutorialID.Gacha).Passed ? MemberStep
            : GachaStep;
    }

    /// <summary>A player who has spent energy already needs no lesson in levelling cards.</summary>
    public static void CheckUseEnergy()
    {
        if (TutorialModel.Get(TutorialID.CardDetail) is { Passed: false } tutorial && Array.Exists(EnergyItems, id => ItemModel.Get(id).count != StartingEnergy))
        {
            tutorial.Pass().Forget("Recording the card tutorial");
        }
    }

    public static bool NeedDummyHome() => CheckTutorial() != NoStep && !VolatileContext.Instance.IsHomeTutorialEnding;

    public Task SetupAsync() => CreateNavigatorAsync();

    /// <summary>Takes the header's config button, and the screens whose tutorial controllers the steps hand over to.</summary>
    public void Connect(Graphic configButtonImage, ZRNCardListSceneController? cardList, ZRNSongSelectSceneController? songSelect) =>
        (ConfigButtonImage, CardListController, SongSelectController) = (configButtonImage, cardList?.TutorialController, songSelect?.TutorialController);

    public Task UpdateAsync(int step)
    {
        if (!_isSetupped)
        {
            return Task.CompletedTask;
        }

        if ((step == MemberStep && CardListController == null) || (step == SongSelectStep && SongSelectController == null))
        {
            // There is a slip in its scene file. The home is free then, and the screen's button says that it cannot be opened.
            Release();
            _homeController.TutorialButtonControll(NoStep);
            return LowerGuard();
        }

        Guard.Activate();
        _homeController.TutorialButtonControll(step);
        return step switch
        {
            GachaStep => GachaAsync(),
            MemberStep => MemberAsync(),
            SongSelectStep => SongSelectAsync(),
            HeroStep when !DebugSettingsAsset.IsOffline => LeadToAsync(_heroButton, "TXT_UI@TutorialText_ToHeroes"),
            _ => LowerGuard(),
        };

        // Offline the last step is the home's own closing messages.
        static Task LowerGuard()
        {
            Guard.Deactivate();
            return Task.CompletedTask;
        }
    }

    /// <summary>
    /// The first draw can be had once. Who has kept its cards, but lost the server's answer or closed the game right then,
    /// must not be led to it again.
    /// </summary>
    private static void CheckFirstDraw()
    {
        if (TutorialModel.Get(TutorialID.Gacha) is { Passed: false } tutorial && GachaModel.GetAll().Values.Any(gacha => gacha.CheckRelottable() && gacha.DrawCount > 0))
        {
            tutorial.Pass().Forget("Recording the first draw");
        }
    }

    private async Task GachaAsync()
    {
        await Pause(1000);
        await LeadToAsync(_gachaButton, "TXT_UI@TutorialText_5", "TXT_UI@TutorialText_6");
    }

    private Task MemberAsync()
    {
        (CardListController!.TutorialActive, CardListController.Navigator) = (true, Navigator);
        return LeadToAsync(_memberButton, "TXT_UI@TutorialText_26", "TXT_UI@TutorialText_27");
    }

    private Task SongSelectAsync()
    {
        SongSelectController!.Navigator = Navigator;
        return LeadToAsync(_liveButton, "TXT_UI@TutorialText_ToLive");
    }

    /// <summary>The press also reaches the home, which opens the screen whose script goes on.</summary>
    private async Task LeadToAsync(UIButton button, params string[] textIds)
    {
        Guard.Deactivate();
        Navigator!.HideArrow();
        await SayAsync(TutorialMessageWindowPosition.Center, textIds);
        Highlight(button.Rect);
        await PressedAsync(button);
        CatchTouches(true);
        ClearHighlight();
    }
}
