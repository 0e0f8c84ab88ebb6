/*
 * Checks which asset labels and sound names LiveNeeds.OfSong lists for a song and a vocal index,
 * with the 2D mode taken from the shared VolatileContext, which must be set before the call.
 */
using Vay;

namespace Tempolane.Tests.Models;

public sealed class LiveNeedsTests : ModelsFixture
{
    /// <summary>Song 101 is another version of song 100.</summary>
    [Theory]
    [InlineData(100, false, "Song100", "AMB_ING SE_ING Old OldVoice")]
    [InlineData(101, false, "Song101", "AMB_ING SE_ING New NewVoice Old OldVoice")]
    [InlineData(101, true, "Song101_2D Song101", "AMB_ING SE_ING New NewVoice Old OldVoice")]
    [InlineData(300, false, "Song300", "AMB_ING SE_ING")]
    public void A_live_loads_its_song_and_the_one_that_it_is_based_on(int song, bool is2D, string labels, string sounds)
    {
        // Song 101 lists its own sounds first and then those of song 100. Song 300 has no row and
        // is left with the two names that all cases share.
        Put("SongSoundTable", """
            {"songInfoId":100,"vocalIndex":1,"cueSheet":"Old","lyricsVoiceCueSheet":"OldVoice"},
            {"songInfoId":101,"vocalIndex":1,"cueSheet":"New","lyricsVoiceCueSheet":"NewVoice"}
            """);
        Object.Add<VolatileContext>();
        VolatileContext.Instance.Is2DMode = is2D;
        var entry = LiveNeeds.OfSong(song, 1);
        Assert.Equal((labels, sounds), (string.Join(' ', entry.loadingLabels), string.Join(' ', entry.loadingAudioIds)));
    }
}
