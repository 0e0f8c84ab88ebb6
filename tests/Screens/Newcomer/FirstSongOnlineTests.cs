/*
 * Cuts the song config request and checks that a player who cancels the error gets the lesson's
 * message path to the song again and can still reach the live.
 */
using PBAApiSongConfigGet;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>The lesson that leads to the first song, against a server that fails.</summary>
public sealed class FirstSongOnlineTests : NewcomerFixture
{
    private readonly OnlineSession _online = new();

    protected override bool SkipsRegistration => true;

    public override void Dispose()
    {
        // The session goes last, since the base has been running against it.
        base.Dispose();
        _online.Dispose();
    }

    [Fact]
    public void Who_gives_up_the_chosen_song_is_led_to_it_again()
    {
        // Takes both lessons out of the player's finished tutorials on the server; the restart
        // then lets the game begin from that state.
        _online.Server.Edit(() => _online.Player.Tutorials.ExceptWith([(int)TutorialID.Live, (int)TutorialID.HeroDetail]));
        Restart();
        _online.Server.Fail<PBAApiSongConfigGetReq>(Fault.Cut);
        UsesKeys = true;
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        ReadMessages(1, "home");
        Use("ToSongSelect");
        ReadMessages(1, "songs");
        Use("SelectButton");
        TapText("TXT_ERR@Button_Cancel");
        Seconds(1);
        Picture("newcomer-song-again");
        Use("SelectButton");
        Use("ToLiveOrPrimeButton");
        Until(() => MainScene is Vay.Ingame.IngameControllerBase, "the live");
    }

    protected override void BeforeStart() => _online.Connect();
}
