/*
 * Drives the header that lies over the menu screens: its boost and coin counters, the parts it
 * shows per screen, its back button and the buttons that open other scenes. The constructor opens
 * the Widgets sample first and then takes the header from CommonUIManager. Tests change the
 * player's model, publish a message or press a button, let time run where the header needs it, and
 * then read what is shown.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class OutgameHeaderTests : ScreenFixture
{
    private readonly ZRNOutgameHeaderController _header;

    public OutgameHeaderTests()
    {
        Open<WidgetSample>("Widgets");
        _header = CommonUIManager.Instance!.OutgameHeader!;
    }

    /// <summary>
    /// With one point per 5 minutes, 12.5 minutes add 2 points to 7 and leave 2.5 minutes of the
    /// next interval, hence 9 and 2:30. A negative time takes nothing away and shows a whole
    /// interval, and a stock above the cap is kept, though its text ends at 9999+.
    /// </summary>
    [Theory]
    [InlineData(7, 12.5, "9／10", "2:30")]
    [InlineData(7, 60, "10／10", null)]
    [InlineData(7, -30, "7／10", "5:00")]
    [InlineData(12000, 60, "9999+／10", null)]
    public void Boost_points_come_back_with_time_up_to_the_cap(int stored, double minutes, string text, string? countdown)
    {
        var boost = BoostRecovery.After(stored, 10, 5, TimeSpan.FromMinutes(minutes));
        Assert.Equal(countdown, boost.IsRecovering ? $"{boost.SecondsToNext / 60}:{boost.SecondsToNext % 60:00}" : null);

        // The tables say ten minutes a point, twice the interval above.
        PlayerInfoModel.Get().BoosterPoint = stored;
        // Doubling the minutes makes the same points due at the table's slower rate: 25 minutes at
        // ten a point are 2.5 intervals, as are 12.5 at five.
        PlayerController.Player.PlayerInfoUseCase.BoostPointRecoveryDt = TimeUtils.GetCurrentAppDto() - TimeSpan.FromMinutes(minutes * 2);
        Seconds(0.6);
        Assert.Equal((text, countdown != null, boost.Points), (Text("Boost/Value"), IsShown("BoosterTimeRoot"), PlayerInfoModel.Get().BoosterPointLatest));
    }

    [Fact]
    public void The_level_detail_counts_within_the_level_and_a_member_has_the_higher_cap()
    {
        var player = PlayerInfoModel.Get();
        (player.Level, player.Exp, player.MoneyFree, player.MoneyStore, player.PrimeEndDt) = (2, 110, 1200, 34, long.MaxValue);
        Seconds(0.6);
        Tap("LevelDetailButton");
        // Experience is stored as a running total, so 110 shown as 30 puts the start of level 2 at
        // 80. The coins are the sum of MoneyFree and MoneyStore, 1200 + 34.
        Assert.Equal(("30", "120", "1,234"), (Text("CurrentExpValueText"), Text("NextExpValueText"), Text("Coins/Value")));
        Assert.Equal((true, false), (IsShown("PrimeIcon"), IsShown("BoosterPrimeLockIcon")));
        Assert.EndsWith("／20", Text("Boost/Value"), StringComparison.Ordinal);

        // The highest level in the table has no next one, so a dash takes the place of the number.
        player.Level = MasterManager.PlayerExpMaster.Records.Keys.Max();
        player.Exp = MasterManager.PlayerExpMaster.Records[player.Level].PlayerExp;
        Seconds(0.6);
        Assert.Equal("-", Text("NextExpValueText"));
        CommonUIManager.Instance!.SetInteractableOutgameHeader(active: false, BackActive: true);
        Assert.False(IsShown("LevelDetailRoot") || CanTap("BuyCoins") || CanTap("ConfigButton"));
    }

    [Theory]
    [InlineData("ZRNSongSelect", false, "BackButton TitleLabel ConfigButton", "Songs")]
    [InlineData("ZRNGacha", false, "BackButton TitleLabel ConfigButton DrawTicket BuyForDraws", "Draw")]
    [InlineData("ZRNStore", false, "BackButton TitleLabel ConfigButton ShopTicket", "Shop")]
    [InlineData("ZRNHeroInformation", false, "BackButton ConfigButton", null)]
    [InlineData("ZRNPlayLog", false, "ConfigButton", null)]
    [InlineData("ZRNConfig", false, "StatusRoot ConfigButton", null)]
    [InlineData("ZRNLoginBonus", false, "", null)]
    [InlineData("ZRNLoginBonus", true, "StatusRoot ConfigButton", null)]
    public void Each_screen_gets_its_own_parts(string key, bool ignoresPopUps, string parts, string? title)
    {
        _header.IgnoreUpdateView = ignoresPopUps;
        Messages.Publish(new Gpf.SceneLoadedMessage(key, typeof(WidgetSample)));
        Seconds(0.3);
        // The joined names are compared as one string, so the parts in the test data must keep the
        // order of this array.
        string[] all = ["StatusRoot", "BackButton", "TitleLabel", "ConfigButton", "DrawTicket", "ShopTicket", "BuyForDraws"];
        Assert.Equal(parts, string.Join(' ', all.Where(part => IsShown(part, _header.Object))));
        // A null title compares null with null, so TitleText is not looked up where no title is
        // expected.
        Assert.Equal(title, title == null ? null : Text("TitleText"));
    }

    [Fact]
    public void Back_reaches_only_the_newest_screen_that_still_listens()
    {
        var heard = "";
        _header.UpdateViewSetting(SceneKeyDef.CardList);
        using var list = _header.PushOnBackButtonClickedAsObservable().Subscribe(_ => heard += "list ");
        var detail = _header.PushOnBackButtonClickedAsObservable().Subscribe(_ => heard += "detail ");
        Tap("OutgameHeader/BackButton");
        detail.Dispose();
        // With detail disposed, this press falls to list. The next two reach nobody, one because
        // the guard is up, the other because the button is switched off.
        _header.OnPressBackKeyMethod();
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            _header.OnPressBackKeyMethod();
        }

        _header.SetBackButtonInteractable(false);
        _header.OnPressBackKeyMethod();
        Assert.Equal("detail list ", heard);
    }

    [Fact]
    public void The_store_buttons_open_nothing_during_the_tutorial_and_leave_the_guard_down()
    {
        TutorialModel.Get(TutorialID.HeroDetail).Passed = false;
        Tap("BuyBoost");
        Tap("ConfigButton");
        Assert.Equal(("Widgets", false), (TopScene, GlobalCanvasManager.Instance!.InputGuard.IsActive));
    }

    [Theory]
    [InlineData("BuyCoins")]
    [InlineData("ConfigButton")]
    [InlineData("ToShop")]
    public void A_screen_that_does_not_load_leaves_the_guard_down(string button)
    {
        // Without a main scene no sub-scene can load.
        var main = MainScene;
        SceneSystem.Instance!.SetCurrentMainScene(null);
        EventSystemUtility.Click(Find<UIButton>(button));
        // Put back before time runs, so that whatever happens in the next 0.2 seconds finds a main
        // scene again.
        SceneSystem.Instance.SetCurrentMainScene(main);
        Seconds(0.2);
        Assert.Equal(("Widgets", false), (TopScene, GlobalCanvasManager.Instance!.InputGuard.IsActive));
    }

    [Fact]
    public void An_overlay_exists_once_and_is_new_after_its_removal()
    {
        var overlays = CommonUIManager.Instance!;
        Assert.Same(_header, overlays.CreateOutgameHeader());
        overlays.RemoveOutgameHeader();
        Assert.Null(overlays.OutgameHeader);
        Assert.NotSame(_header, overlays.CreateOutgameHeader());
    }
}
