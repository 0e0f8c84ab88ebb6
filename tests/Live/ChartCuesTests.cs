/*
 * Checks the cues that a chart gives while it plays: which voice line fits the player's result,
 * how dark the screen is between fades, and which part of the song is current. The first two go
 * through static methods that take all they need as arguments. The song parts need a ChartCues
 * object that is begun, updated second by second, and rewound when the song starts over.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

public sealed class ChartCuesTests
{
    /// <summary>
    /// xUnit builds a new instance for each case, so each case starts with a reset loop.
    /// </summary>
    public ChartCuesTests() => Loop.Reset();

    [Theory]
    [InlineData(PlayVoiceCondition.None, 9000, 1, "hello")]
    [InlineData(PlayVoiceCondition.Score, 999, 1, "hello")]
    [InlineData(PlayVoiceCondition.Score, 1000, 0, "praise")]
    [InlineData(PlayVoiceCondition.Score, 5000, 0, "cheer")]
    [InlineData(PlayVoiceCondition.JudgeSuccessRate, 9000, 0.49f, "hello")]
    [InlineData(PlayVoiceCondition.JudgeSuccessRate, 0, 0.5f, "praise")]
    public void Heroes_praise_what_the_player_has_reached(PlayVoiceCondition condition, int score, float success, string said)
    {
        // Score thresholds are points, rate thresholds are fractions, both listed from high to
        // low. The figure that the condition does not name must be ignored: 9000 points with a
        // rate of 0.49 still give "hello".
        var (high, low) = condition == PlayVoiceCondition.Score ? (5000f, 1000f) : (0.9f, 0.5f);
        var voice = new PlayVoiceData
        {
            playVoiceCondition = condition,
            thresholds = [new PlayVoiceThresholds { value = high, cueIdList = ["cheer"] }, new PlayVoiceThresholds { value = low, cueIdList = ["praise"] }],
            defaultCueIdList = ["hello"],
        };
        Assert.Equal(said, ChartCues.CheckPlayChartVoice(voice, score, success));
    }

    /// <summary>Black comes from second 1 to 2, and goes from 4 to 5.</summary>
    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(1.5f, 0.5f)]
    [InlineData(3, 1)]
    [InlineData(4.5f, 0.5f)]
    [InlineData(6, 0)]
    public void The_screen_stays_covered_between_two_fades(float second, float alpha)
    {
        var cover = SceneObject.Create("Cover", rect: true).Add<Image>();
        cover.Color = Color.Clear;
        List<FadeSetting> fades =
        [
            new() { startTime = 1, endTime = 2, startColor = Color.Clear, endColor = Color.Black },
            new() { startTime = 4, endTime = 5, startColor = Color.Black, endColor = Color.Clear },
        ];
        ChartCues.UpdateFade(second, fades, cover);
        // Halfway through a fade alpha is 0.5. At second 3 the first fade is over and its end
        // colour stays. The object is active only while there is something to see.
        Assert.Equal((alpha, alpha > 0), (cover.Color.A, cover.Object.ActiveSelf));
    }

    [Fact]
    public void The_parts_of_a_song_come_again_with_it()
    {
        var cues = new ChartCues();
        cues.Begin([new() { second = 0, part = TempoCodeAsset.Part.Melody }, new() { second = 10, part = TempoCodeAsset.Part.Vocal }]);
        Assert.Equal([TempoCodeAsset.Part.Melody, TempoCodeAsset.Part.Melody, TempoCodeAsset.Part.Vocal], PartsAt(0, 9, 10));
        // The part is Vocal by now, so second 0 can give Melody again only if the rewind works.
        cues.Rewind();
        Assert.Equal([TempoCodeAsset.Part.Melody, TempoCodeAsset.Part.Vocal], PartsAt(0, 10));

        IEnumerable<TempoCodeAsset.Part> PartsAt(params float[] seconds) => seconds.Select(second =>
        {
            cues.UpdateMusicPart(second);
            return cues.CurrentPart;
        });
    }
}
