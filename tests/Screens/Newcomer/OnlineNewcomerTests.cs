using PBAApiPlayerNameReg;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class OnlineNewcomerTests : NewcomerFixture
{
    private readonly OnlineSession _online = new();

    private static long MissingBytes => ResourceManager.Content.SizeToDownload(["boot", "Tutorial"]);

    public override void Dispose()
    {
        ResourceManager.Content.ClearAll();
        ResourceManager.Content = null!;
        base.Dispose();
        _online.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void From_an_empty_folder_through_download_draw_card_and_hero_to_the_home(bool usesKeys)
    {
        (UsesKeys, Album) = (usesKeys, usesKeys ? null : "online");
        Use("AcceptButton", "terms");
        WaitFor("Download");
        Assert.Contains("5 MB", Text("SizeText"), StringComparison.Ordinal);
        Use("Download", "download");
        Until(() => IsShown("Percent") && Text("Percent") == "100.0 %", "the full bar");
        Shoot("progress");
        Register();
        PlayTutorialLive();

        ReadMessages(2, "home");
        Use("ToGacha", "gacha-button");
        ReadMessages(1, "gacha");
        Draw();
        ReadMessages(1, "drawn");
        Use("BackButton", "back");

        ReadMessages(2, "home");
        Use("ToMemberList");
        Until(() => KeyboardFocus.Current?.GetInParents<ZRNCardListListCellUnit>() != null && !IsShown("TouchDetector"), "the card");
        UseFocused("card");
        ReadMessages(3, "card-page");
        WaitFor("LevelUpButton");
        Shoot("level-up");
        HoldLevelUp();
        ReadMessages(2, "grown");
        ReadPages();
        ReadMessages(1, "card-done");
        Use("BackButton");
        Use("BackButton");
        Assert.Contains(_online.Player.Cards.Values, card => card.CardLevel >= 5);

        PlayFirstSong();
        ReadMessages(1, "home");
        Use("ToHeroList");
        Until(() => KeyboardFocus.Current?.GetInParents<ListScroller>() != null && !IsShown("TouchDetector"), "the first hero");
        UseFocused("heroes");
        Use("CloseButton", "medals");
        Use("CloseButton", "note-bonus");
        ReadMessages(4, "hero");
        ArriveAtHome();
        Assert.Equal((0L, PlayerController.PlayerName), (MissingBytes, _online.Player.Name));
    }

    [Fact]
    public void A_failed_download_is_told_and_tried_again_and_never_counts_as_done()
    {
        ExpectError("Downloading content");
        var files = _online.Server.ContentFiles;
        files.Remove("Tutorial.zip", out var tutorial);
        files.Remove("boot.zip", out var boot);
        Use("AcceptButton");
        Use("Download");
        Until(() => Texts().Exists(text => text.Contains("03-0001-0004", StringComparison.Ordinal)), "the error");
        Seconds(0.5);
        files["Tutorial.zip"] = tutorial!;
        TapText("TXT_ERR@Button_Retry");

        ReachName();
        _online.Server.Replace<PBAApiPlayerNameRegReq>(_ => new PBAApiPlayerNameRegResp { PlayerNameRegResult = PlayerNameRegResult.ErrNgWord }, times: 1);
        Type("InputField", "Rude");
        Use("DecideButton");
        Assert.Equal("", PlayerController.PlayerName);
        TapText("TXT_UI@General_CloseButton");
        Use("DecideButton");
        ChooseAvatar();
        ReadStoryUntil(() => MainScene is not ZRNStoryPlaySceneController);
        WaitFor("NextButton");
        Assert.False(DownloadCheck.IsDone);

        // What the background could not fetch is asked for at the next start.
        files["boot.zip"] = boot!;
        Restart();
        Use("Decline");
        Use("Stay");
        Use("Download");
        WaitFor("NextButton");
        Assert.Equal(0, MissingBytes);
    }

    protected override void BeforeStart()
    {
        // The store belongs to the data folder of whichever test used it first.
        ResourceManager.Content = null!;
        _online.Server.PublishSampleContent();
        _online.Connect();
    }

    private void Draw()
    {
        Use("Row/Ten1", "draw");
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        for (var taps = 0; !IsShown("ResultRoot"); taps++)
        {
            Assert.True(taps < 1000, "The draw does not end");
            GoOn();
        }

        Use("ResultClose", "cards");
    }

    private void ReadPages()
    {
        Use("NextButton", "pages");
        Use("CloseButton");
    }

    private void UseFocused(string picture)
    {
        var target = KeyboardFocus.Current!;
        Shoot(picture);
        if (UsesKeys)
        {
            Press(Key.Return);
        }
        else
        {
            Tap(target);
        }
    }

    private void HoldLevelUp()
    {
        if (!UsesKeys)
        {
            LongPress("LevelUpButton", seconds: 6);
            return;
        }

        Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.Return });
        Seconds(6);
        Input.Add(new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.Return });
    }
}
