/*
 * Checks the surroundings of the lane through the PlaceSky material, whose main texture names the
 * skyline and whose _Warmth tells how warm the place is. One test shows the songs of the master in
 * turn and compares their skylines. The other plays a chart in stretches and samples the warmth
 * between them.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>The place around the lane in the plane: each song's own, and warmer with the combo.</summary>
public sealed class SongPlaceTests : LiveFixture
{
    private static readonly Material Sky = Assets.Get<Material>("PlaceSky")!;

    [Fact]
    public void Every_song_has_a_place_of_its_own_and_a_new_one_is_played_at_the_festival()
    {
        var place = Assets.Get<SceneTemplate>("LiveStage")!.Instantiate().Get<SongPlace>()!;
        var songs = MasterManager.SongInfoMaster.Records.Keys.ToList();
        Assert.Empty(songs.Where(song => !Assets.Exists<PlaceLook>(PlaceLook.KeyOf(song))).Select(song => $"The song {song} has no place: assets/places/{PlaceLook.KeyOf(song)}.xml is missing"));
        Assert.Empty(songs.GroupBy(SkylineOf).Where(alike => alike.Count() > 1).Select(alike => $"The songs {string.Join(", ", alike)} share {alike.Key}"));
        // The song 424242 has no look of its own and must end up with the skyline of 100100.
        Assert.Equal(SkylineOf(424242), SkylineOf(100100));

        string SkylineOf(int song)
        {
            // The texture is read after Show has finished, as the material is shared by all songs
            // shown here.
            Finish(place.Show(song));
            return Sky.MainTexture!.Name;
        }
    }

    [Fact]
    public void The_place_warms_up_with_the_combo_and_cools_down_slowly_after_a_miss()
    {
        Assets.Get<SceneTemplate>("LiveStage")!.Instantiate();
        var (chart, lanes) = Load(100100, Difficulty.Hard);
        var player = Live(chart, lanes, Assets.Get<SceneTemplate>("LiveLane")!.Instantiate());
        player.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
        Play(player, 30, [], until: 1);
        Assert.Equal(0, Warmth);
        Play(player, 30, [], until: 24, from: 1);
        var warm = Warmth;
        // Without automatic play and with an empty list, the notes from second 24 on are missed
        // and the combo breaks.
        player.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.Casual;
        Play(player, 30, [], until: 26, from: 24);
        var cooling = Warmth;
        Play(player, 30, [], until: 32, from: 26);
        // Two seconds after the change some warmth must be left, and at second 32 exactly none.
        Assert.True(warm > 0.4f && cooling > 0 && cooling < warm && Warmth == 0, $"{warm}, after a miss {cooling}, at last {Warmth}");
    }

    private static float Warmth => Sky.GetFloat("_Warmth");
}
