using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>What both players of a two-process test do alike.</summary>
public abstract partial class TwoPlayerFixture : RoomFixture
{
    /// <summary>The messages are a song's only steady garbage. At this rate a whole song stays below a megabyte.</summary>
    private const int MostBytesPerSecond = 10_000;

    protected Lockstep? Steps { get; set; }

    private static long PartnerId => Context.LivePlayers.Keys.Single(id => id != PlayerController.PlayerId);

    public override void Dispose()
    {
        Steps?.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void WaitForPartner() =>
        WaitFor(() => Team.TeamPlayers.Count == 2 && Team.TeamPlayers.TrueForAll(member => Home.Players.GetPlayerAvatarIndex(member.PlayerId) >= 0), "the partner's avatar");

    /// <summary>Gives the hero at one place of every stage the second costume, and the others the first.</summary>
    protected static void Dress(int place)
    {
        foreach (var (song, stage) in MasterManager.SongStageMaster.Records)
        {
            foreach (var (index, hero) in stage.Places.Index())
            {
                SongModel.Get(song).CostumeInfoIds[hero.HeroInfoId] = index == place ? 2 : 1;
            }
        }
    }

    /// <summary>From the choice of the difficulty to the home; returns the list of results.</summary>
    protected string Play(string pictures)
    {
        TapWhenReady("Decide");
        Picture(pictures + "-matching");
        WaitFor(() => IsPlaying, "the song");
        using var frames = new SongFrames();
        var hasSharedFever = false;
        LiveWebSocket.I.OnLSWSLiveIGFeverScorePush += _ => hasSharedFever = true;
        WaitFor(() => Context.LivePlayers[PartnerId].noteSuccessRate > 0, "the partner's tension");
        WaitFor(() => hasSharedFever, "the news of the fever", seconds: 200);
        Seconds(3);
        var bench = Find<CameraRow>("Overlay/Row").Camera.Transform.Parent!.Object;
        Assert.Equal(2, bench.GetAllInChildren<Vay.ZRNAvatar.ZRNAvatarController>().Count);
        Assert.True(IsShown("Second/PlayerName"), "the partner has no name");
        Picture(pictures + "-fever");
        AssertFeverCostumes();

        // The partner may be seconds ahead, so a notice or a phrase can be gone before this side looks for it.
        var partner = Context.LivePlayers[PartnerId].pbLivePlayer!.PlayerName;
        var (hasSeenLike, hasSeenPhrase) = (false, false);
        using var watching = Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            if (Context.ResultInfo != null && !(hasSeenLike && hasSeenPhrase) && IsShown("Result/CommentField"))
            {
                hasSeenLike |= IsShown("NoticeText") && Text("NoticeText").Contains(partner, StringComparison.Ordinal);
                hasSeenPhrase |= Texts(Find("Result/CommentField")).Contains(partner);
            }
        });

        WaitForRewards();
        File.WriteAllText(Path.Combine(PictureFolder, pictures + "-frames.txt"), frames.ToString());
        Assert.InRange(frames.BytesPerSecond, 0, MostBytesPerSecond);
        Seconds(4);
        Picture(pictures + "-rewards");
        var results = Context.ResultInfo!.FinishScoreList;
        Assert.Equal(2, results.Count(result => result.Score > 0));

        Tap("Buttons/Next");
        TapWhenReady("ToFavoriteButton");
        WaitFor(() => hasSeenLike, "the partner's like");
        Assert.False(CanTap("GoodAll"));
        Tap("FollowAll");
        WaitForText("TXT_UI@Result_Followed");
        Tap("ShowListButton");
        TapText("TXT_GEN@ChatPhrase_5");
        WaitFor(() => hasSeenPhrase, "the partner's phrase");
        Picture(pictures + "-likes");
        LeaveResult();
        return results.ToString();
    }

    /// <summary>From the choice of the difficulty through the result into a second song with the same partner.</summary>
    protected void PlayAgain(int afterSeconds)
    {
        TapWhenReady("Decide");
        WaitFor(() => IsPlaying, "the song");
        Assert.Equal(2, Context.LivePlayers.Count);
        WaitForRewards();
        WaitFor(() =>
        {
            if (CanTap("Buttons/Next") && !CanTap("Retry"))
            {
                Tap("Buttons/Next");
            }

            return CanTap("Retry");
        }, "the offer to play again");
        Seconds(afterSeconds);
        Tap("Retry");
        TapWhenReady("Decide");
        WaitFor(() => IsPlaying, "the second song");
        Assert.Equal(2, Context.LivePlayers.Count);
    }

    /// <summary>In the fever both players see the costumes of the one whom the room chose.</summary>
    private static void AssertFeverCostumes()
    {
        var chosen = Context.LivePlayers[Context.CostumeChangePlayerId].pbLivePlayer!.LiveCostumeInfoList;
        Assert.Single(chosen, worn => worn.CostumeInfoId == 2);
        var models = chosen.Select(worn => MasterManager.CostumeInfoMaster.GetCostumeInfo(worn.HeroInfoId, worn.CostumeInfoId)!.ModelDataAsset);
        var stage = ((Vay.Ingame.IngameControllerBase)MainScene!).Stage!;
        WaitFor(() => stage.CharacterList.Where(hero => hero.IsShown).Select(hero => hero.modelObj!.Name).SequenceEqual(models), "the fever's costumes");
    }
}
