using System.Security.Cryptography;
using PBAApiAvatarChange;
using PBAApiGachaPlayRelot;
using PBAApiPlayerNameReg;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class OnlineNewcomerTests : OnlineNewcomerFixture
{
    private readonly OnlineSession _online = new();
    /// <summary>
    /// Entries added to this object reach the game at the next start, when BeforeStart installs it.
    /// </summary>
    private AudioCatalogAsset _sounds = new();
    private bool _breaksList;

    public override void Dispose()
    {
        base.Dispose();
        // The catalog is registered through a static call and would outlive the test, so an empty
        // one takes its place.
        Assets.Put("AudioCatalog", new AudioCatalogAsset());
        _online.Dispose();
    }

    [Fact]
    public void The_keyboard_alone_leads_from_an_empty_folder_through_download_draw_card_and_hero_to_the_home()
    {
        UsesKeys = true;
        PlayFirstStartOnline();
        // The long press in the card lesson must have reached the server as well: the best card
        // there is at level 5.
        Assert.Equal(5, _online.Player.Cards.Values.Max(card => card.CardLevel));
        Assert.Equal(PlayerController.PlayerName, _online.Player.Name);
    }

    [Fact]
    public void A_refused_first_draw_is_led_to_again_and_the_next_lesson_follows_it()
    {
        Use("AcceptButton");
        Use("Download");
        Register();
        StartTutorialStage();
        Use("SkipTutorial");
        // Only one reply is replaced, so the first draw is refused and the second one goes
        // through.
        _online.Server.Replace<PBAApiGachaPlayRelotReq>(_ => new PBAApiGachaPlayRelotResp { GachaPlayRelotResult = GachaPlayRelotResult.ErrNotOpen }, times: 1);
        StartFirstDraw();
        TapText("TXT_UI@General_CloseButton");
        ReadMessages(1, "gacha again");
        Picture("newcomer-draw-again");
        Use("Row/Ten1");
        KeepFirstCards();
        Use("BackButton");
        ReadMessages(2, "home");
        WaitFor("ToMemberList");
        // While the card lesson is due, neither the heroes nor the gacha may be pressed, which
        // keeps the newcomer on the path.
        Assert.False(Find<UIButton>("ToHeroList").Interactable || Find<UIButton>("ToGacha").Interactable);
        Assert.Equal(_online.Player.FriendCode, PlayerInfoModel.Get().FriendCode);
    }

    [Fact]
    public void The_bar_shows_how_much_has_arrived_and_the_story_waits_for_the_rest()
    {
        // Without this option SetResult could run the server's continuation right on the test's
        // thread.
        var rest = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _online.Server.SecondHalfOfPackages = rest.Task;
        // The second half is held back on purpose, so the limit on silence must not end the
        // download first.
        WebLimits.Silence = Timeout.InfiniteTimeSpan;
        Use("AcceptButton");
        Use("Download");
        Until(() => IsShown("Percent") && Text("Percent") == "50.0 %", "half of the bar");
        // Five seconds on, the bar must still stand at half; it shows what has arrived and does
        // not run by time.
        Seconds(5);
        Assert.Equal("50.0 %", Text("Percent"));
        Picture("newcomer-download-half-way");

        rest.SetResult();
        Until(() => MainScene is ZRNStoryPlaySceneController, "the story");
    }

    [Fact]
    public void Sound_files_come_with_the_content_and_a_damaged_one_is_fetched_again()
    {
        var files = _online.Server.ContentFiles;
        // 3 << 20 is 3,145,728 bytes. Two such files add about 6 MB to the 5 MB of sample content,
        // hence the 11 MB expected below.
        var sound = files["Lesson.acb"] = files["Later.acb"] = [.. Enumerable.Repeat((byte)7, 3 << 20)];
        var path = Path.Combine(Folder, "sound");
        // The checksum is taken from a path, so the sound has to be on disk before Entry is
        // called.
        File.WriteAllBytes(path, sound);
        var hash = Convert.ToHexStringLower(MD5.HashData(sound));
        AudioFileInfo Entry(string id) => new() { id = id, fileName = id + ".acb", fileSize = sound.Length, crc = Crc32.Of(path), hash = hash };
        var (lesson, later) = (Entry("Lesson"), Entry("Later"));
        // The first flag puts a sound into the download before the story, the second leaves it to
        // the background.
        lesson.tutorialInstall = later.preInstall = true;
        _sounds.audioCatalogTable.AddRange([lesson, later]);
        Restart();
        Use("AcceptButton");
        WaitFor("Download");
        Assert.Contains("11 MB", Text("SizeText"), StringComparison.Ordinal);

        // One byte fits neither the size nor the checksums of the entry, so the file has to be
        // rejected.
        files["Lesson.acb"] = [1];
        Use("Download");
        Until(() => Texts().Exists(text => text.Contains("03-0001-0004", StringComparison.Ordinal)), "the error");
        files["Lesson.acb"] = sound;
        Seconds(0.5);
        TapText("TXT_ERR@Button_Retry");
        Until(() => MainScene is ZRNStoryPlaySceneController, "the story");
        var installer = AudioFileInstaller.Instance!;
        // Lesson is present as the story starts and was not fetched in the background; Later is
        // awaited below and must carry that mark.
        Assert.Equal((false, false), (installer.IsRequiredDownload("Lesson"), installer.GetAudioInfo("Lesson")!.isDLbyBackBoot));
        Until(() => !installer.IsRequiredDownload("Later"), "the sounds that come in the background");
        Assert.True(later.isDLbyBackBoot);
    }

    [Fact]
    public void A_failed_download_is_told_and_tried_again_and_never_counts_as_done()
    {
        ExpectError("Downloading content");
        var files = _online.Server.ContentFiles;
        // The packages are kept in variables so that each can be put back at its own moment:
        // Tutorial.zip before the retry, boot.zip before the restart.
        files.Remove("Tutorial.zip", out var tutorial);
        files.Remove("boot.zip", out var boot);
        Use("AcceptButton");
        Use("Download");
        Until(() => Texts().Exists(text => text.Contains("03-0001-0004", StringComparison.Ordinal)), "the error");
        Seconds(0.5);
        files["Tutorial.zip"] = tutorial!;
        TapText("TXT_ERR@Button_Retry");

        ReachName();
        Type("InputField", "Rude");
        // Each refusal answers one request and closes with its own button. The name must stay
        // empty after both, and the press after the loop then meets the normal reply.
        foreach (var (refusal, button) in new[] { (PlayerNameRegResult.ErrNgWord, "TXT_UI@General_CloseButton"), (PlayerNameRegResult.ErrCharLenOver, "TXT_ERR@Button_Ok") })
        {
            _online.Server.Replace<PBAApiPlayerNameRegReq>(_ => new PBAApiPlayerNameRegResp { PlayerNameRegResult = refusal }, times: 1);
            Use("DecideButton");
            Assert.Equal("", PlayerController.PlayerName);
            TapText(button);
        }

        Use("DecideButton");
        ChooseAvatar();
        ReadStoryUntil(() => MainScene is not ZRNStoryPlaySceneController);
        WaitFor("NextButton");
        // The tutorial is reached although boot.zip is still missing, so the download must not be
        // marked as done.
        Assert.False(DownloadCheck.IsDone);

        // What the background could not fetch is asked for at the next start.
        files["boot.zip"] = boot!;
        Restart();
        // Declines the download and then stays after all, which must lead back to the same offer.
        Use("Decline");
        Use("Stay");
        Use("Download");
        WaitFor("NextButton");
        Assert.Equal(0, SampleContent.MissingBytes);
    }

    [Fact]
    public void What_the_host_cannot_give_keeps_no_newcomer_out()
    {
        ExpectError("Downloading content");
        _online.Server.ContentFiles.Remove("Tutorial.zip", out _);
        _online.Server.ContentFiles.Remove("boot.zip", out _);
        Use("AcceptButton");
        Use("Download");
        GoOnWithoutIt();
        Until(() => MainScene is ZRNStoryPlaySceneController, "the story");

        // Who comes to the end of the tutorial waits for the rest.
        var rest = ZRNBackBootLoadingController.Instance!;
        // Set by hand to stand for the end of the tutorial without playing it; the missing package
        // is then reported a second time.
        rest.TutorialFinish = true;
        GoOnWithoutIt();
        Until(() => rest.DownloadFinish, "the way on");

        void GoOnWithoutIt()
        {
            WaitForText("TXT_ERR@Download_Title");
            Picture("newcomer-download-stopped");
            TapText("TXT_ERR@Button_GoOn");
        }
    }

    [Fact]
    public void A_list_of_downloads_that_cannot_be_read_is_told_and_asked_for_again()
    {
        // Who has an earlier list goes on with that. The first start is still fetching one as the terms come up.
        WaitFor("AcceptButton");
        // Deleting the folder while the first list is still being fetched could let it be written
        // again afterwards.
        Until(() => ZRNBackBootLoadingController.Instance is { IsMeasured: true }, "the first list");
        Directory.Delete(Path.Combine(Folder, "Catalog"), recursive: true);
        _breaksList = true;
        Restart();
        Until(() => Texts().Contains(MasterManager.GetText("TXT_ERR@DownloadCatalog_Title")), "the error");
        Seconds(0.5);
        // Publishing again replaces the broken list, so the retry receives a readable one.
        _online.Server.PublishSampleContent();
        TapText("TXT_ERR@Button_Retry");
        Use("AcceptButton");
        WaitFor("Download");
    }

    [Fact]
    public void A_list_of_sounds_that_cannot_be_read_keeps_nobody_out()
    {
        // What a damaged file loads as.
        _sounds = null!;
        // BeforeStart now installs null as the catalog, and the download must be offered all the
        // same.
        Restart();
        Use("AcceptButton");
        WaitFor("Download");
    }

    [Fact]
    public void A_look_that_never_reached_the_server_is_still_worn_after_a_new_start_and_saved_then()
    {
        Use("AcceptButton");
        Use("Download");
        ReachName();
        Use("RandomButton");
        Use("DecideButton");
        _online.Server.Fail<PBAApiAvatarChangeReq>(Fault.Cut);
        ChooseAvatar();
        Until(() => TopDialog != null, "the error");
        Seconds(0.5);
        TapText("TXT_ERR@Button_Title");
        Until(() => MainScene is not ZRNStoryPlaySceneController && TopDialog != null, "the notice about the avatar");
        Seconds(0.5);
        TapText("OK");
        // No colour is picked this time, so the 4 found on the server below must come from the
        // look kept since the failed change.
        Use("Done");
        HearName();
        Assert.Equal(AvatarEditTests.Worn.HairColor, _online.Player.Avatar.HairAvPartsColor);
        // Equality with the worn look alone would also hold if both sides had fallen back to the
        // same other colour.
        Assert.Equal(4, _online.Player.Avatar.HairAvPartsColor);
    }

    protected override void BeforeStart()
    {
        _online.Server.PublishSampleContent();
        if (_breaksList)
        {
            // Must come after publishing, which would overwrite it. The file unpacks to an empty
            // JSON object, so it is the content that is wrong and not the packing.
            _online.Server.ContentFiles["catalog_boot.json.gz"] = Gzip.Pack("{}"u8.ToArray());
        }

        _online.Connect();
        Assets.Put("AudioCatalog", _sounds);
        HomePopUps.SkipsServerPopUps = false;
    }
}
