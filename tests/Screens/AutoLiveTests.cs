using PBAApiDeckRecommend;
using PBAApiLiveAutoCountGet;
using PBAApiMatchingPrep;
using PBAApiReplaySongDataGet;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class AutoLiveTests : OnlineScreenFixture
{
    [Fact]
    public void The_settings_survive_a_declined_confirmation_and_a_run_without_a_replay_is_told()
    {
        OpenSettings();
        Tap("IsFavoriteOnly");
        Assert.Contains(MasterManager.GetText("TXT_UI@AutoLive_Pop07_Desc01"), Texts());
        Back();
        Tap("PlaySongCountUp");
        Tap("PlaySongCountUp");
        Tap("UseBPOnceSlider");
        Tap("DeckTypeLuck");
        Picture("auto settings");
        Tap("DetailButton");
        Tap("FpsButton/Low");
        Picture("auto details");
        Tap("DecideButton");
        Assert.Equal(AutoLiveDetailEntity.AutoLiveFPS.Low, AutoLiveDetailModel.Get().AutoLiveFPS);

        Tap("OkButton");
        WaitFor<AutoLiveConsumeConfirmDialog>();
        Assert.Equal("1", Text("BoostPoints/After"));
        Picture("auto confirm");
        Back();
        WaitFor<AutoLiveSettingDialog>();
        Assert.Equal(("3 lives", "9"), (Text("PlaySongCount"), Text("NeedBP")));

        Tap("OkButton");
        WaitFor<AutoLiveConsumeConfirmDialog>();
        Tap("OkButton");
        WaitFor<ResizableCommonDialog>();
        Assert.Contains(MasterManager.GetText("TXT_UI@AutoLive_GetPlayableSongError_NoValidData"), Texts());
        Back();
        Seconds(0.5);
        Assert.True(CanTap("ToSongSelect") && !AutoLiveManager.IsAutoLivePlaying);
    }

    [Fact]
    public void A_run_that_cannot_be_paid_offers_the_shop_and_does_not_start()
    {
        OpenSettings();
        (PlayerInfoModel.Get().MoneyFree, PlayerInfoModel.Get().MoneyStore, ItemModel.Get(AutoLiveManager.Item_Stamina).count) = (0, 0, 0);
        Tap("PlaySongSlider");
        Tap("OkButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@LackOfBB_Desc01"), Texts());
        Back();
        WaitFor<AutoLiveSettingDialog>();
    }

    [Theory]
    [InlineData("favourites")]
    [InlineData("deck")]
    [InlineData("count")]
    [InlineData("boost")]
    public void A_step_that_fails_ends_the_run_with_a_message_and_frees_the_home(string step)
    {
        OpenSettings();
        var replay = new ReplayDataManager.ReplayData { songInfoId = 100100, vocalIndex = SongSoundMaster.DefaultVocalIndex, is2DMode = true };
        var bytes = Google.Protobuf.ByteString.CopyFrom(ReplayDataManager.Compress(ReplayRecordWriter.Write(replay)));
        Server.Replace<PBAApiReplaySongDataGetReq>(_ => new PBAApiReplaySongDataGetResp { ReplaySongDataGetResult = ReplaySongDataGetResult.Success, ReplayData = bytes });
        Tap("DeckTypeLuck");
        Tap("OkButton");
        WaitFor<AutoLiveConsumeConfirmDialog>();
        switch (step)
        {
            case "favourites":
                AutoLiveManager.Instance!.SetAutoLiveConfig(isPlayFavoriteOnly: true, default, requirePlayCount: 1, useBPOnce: 1);
                break;
            case "deck":
                Server.Replace<PBAApiDeckRecommendReq>(_ => new PBAApiDeckRecommendResp());
                break;
            case "count":
                Server.Replace<PBAApiLiveAutoCountGetReq>(_ => new PBAApiLiveAutoCountGetResp());
                break;
            default:
                Server.Replace<PBAApiMatchingPrepReq>(_ => new PBAApiMatchingPrepResp { MatchingPrepResult = MatchingPrepResult.ErrBpShort });
                break;
        }

        Tap("OkButton");
        WaitFor<ResizableCommonDialog>();
        Until(() =>
        {
            if (TopDialog != null)
            {
                Back();
            }

            return TopDialog == null && CanTap("ToSongSelect");
        }, "the home");
        Assert.False(AutoLiveManager.IsAutoLivePlaying);
        Assert.Empty(Server.Received<MSJoin.MSWSJoinReq>());
    }

    private void OpenSettings()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        SongModel.Get(100100).SetPlayData(ChartPlayer.Difficulty.Easy, 1000, 1, SongModel.ClearState.Played);
        Finish(TutorialModel.Get(TutorialID.AutoLive).Pass());
        Tap("AutoPlay");
        WaitFor<AutoLiveSettingDialog>();
    }

    private void WaitFor<T>() where T : BaseDialog
    {
        Until(() => TopDialog is T, typeof(T).Name);
        Seconds(0.4);
    }
}
