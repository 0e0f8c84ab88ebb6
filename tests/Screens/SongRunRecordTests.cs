using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>A song that was asked for on the command line, in the player's own folder.</summary>
public sealed class SongRunRecordTests : RunningGame
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_what_the_player_plays_stands_among_their_records(bool playsItself) => Run(
        () => new SongRun(new LaunchOptions { Play = "100100", Auto = playsItself, Offscreen = true }).Begin(),
        _ =>
        {
            Until(() => MainScene is IngameControllerBase, "the live");
            Assert.Equal(playsItself, VolatileContext.Instance.isSoloMode);
        });
}
