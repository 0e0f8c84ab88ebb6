/*
 * Checks that streamer mode replaces the restricted version of a song by the default one in the
 * song list and in a live, and that switching it off gives the choice back. The list tests read
 * the vocal index from the icon list; the last test compares the version heard with the one
 * recorded.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>The second version of Paper Comet may not be broadcast.</summary>
public sealed class StreamerModeTests : OnlineScreenFixture
{
    private const int Restricted = 101;

    private int Vocal => Find<ZRNSongSelectSongVariationIconList>("VariationIconList").VocalIndex;

    [Fact]
    public void The_song_list_stops_offering_the_version_at_once_and_until_the_next_start()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100500");
        Seconds(0.3);
        Tap("VocalButton");
        Assert.Equal(Restricted, Vocal);

        Tap("StreamerModeButton");
        Tap("LiveStream/Yes");
        Picture("settings-streamer");
        Back();
        Assert.Equal(SongSoundMaster.DefaultVocalIndex, Vocal);
        // With the mode on, the button finds no other version to switch to.
        Tap("VocalButton");
        Assert.Equal(SongSoundMaster.DefaultVocalIndex, Vocal);

        Tap("StreamerModeButton");
        Tap("LiveStream/No");
        Back();
        // No further tap of VocalButton is needed: the earlier choice returns with the mode off.
        Assert.Equal(Restricted, Vocal);

        ConfigDataModel.Get().StreamerMode = true;
        Restart();
        Assert.False(ConfigDataModel.Get().StreamerMode);
    }

    [Fact]
    public void A_change_while_a_song_is_prepared_reaches_the_list_on_the_way_back()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100500");
        Seconds(0.3);
        Tap("VocalButton");
        Tap("SelectButton");
        Seconds(0.4);
        Tap("ConfigButton");
        ConfigDataModel.Get().StreamerMode = true;
        Back();
        // The first Back only returns to the preparation, which keeps its version; the list adapts
        // on the second.
        Assert.Equal(Restricted, Vocal);
        Back();
        Assert.Equal(SongSoundMaster.DefaultVocalIndex, Vocal);
    }

    /// <summary>As a replay, an automatic live and a group do.</summary>
    [Fact]
    public void A_live_whose_version_was_not_chosen_now_plays_the_original_and_is_recorded_as_what_it_was()
    {
        VolatileContext.Instance.Terms = new LiveTerms { SongId = 100500, VocalIndex = Restricted };
        Assert.Equal((Restricted, Restricted), HeardAndRecorded());
        ConfigDataModel.Get().StreamerMode = true;
        Assert.Equal((SongSoundMaster.DefaultVocalIndex, Restricted), HeardAndRecorded());

        // Builds a song and a replay from the same terms and returns the vocal index of each, so a
        // swap in playback can be told from the record.
        static (int, int) HeardAndRecorded()
        {
            var (terms, song, replay) = (LiveTerms.Take(), new LiveSong(), new SceneObject("Replay").Add<IngameReplayManager>());
            song.Take(terms);
            replay.Begin(terms, new LiveRoom());
            replay.RecordSongInfo();
            return (song.Sound!.VocalIndex, replay.Record.vocalIndex);
        }
    }
}
