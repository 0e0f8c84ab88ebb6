/*
 * Plays two pure tones as a voice and checks which of five vowels the lip analyser finds in them.
 * The sound takes the usual way through bank, manager and the player that belongs to the lip
 * component. The choice of a single vowel is tested apart from that, on plain arrays.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Music;

public sealed class LipSyncTests : MusicTests
{
    [Theory]
    [InlineData(0, 850, 1450)]
    [InlineData(1, 310, 2800)]
    [InlineData(2, 370, 1250)]
    [InlineData(3, 560, 2300)]
    [InlineData(4, 500, 900)]
    public void The_mouth_follows_the_vowel_whatever_the_volume(int vowel, float low, float high)
    {
        Sounds.Tones("second.ogg", 1, 0.2f, low, high).Bank("Voice", "<Cue name='voice' file='second.ogg'/>");
        Sound.LoadBank("Voice");
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        var lips = Service<VayLipsShape>();
        // A frame of no length lets the component set itself up, so that its player exists.
        Sounds.Step(0);
        // The analysis must not depend on the volume, so the voice is played silently.
        lips.Player!.Volume = 0;
        Sound.PlayByCueId("voice", lips.Player);
        lips._lipFlg = true;
        Sounds.Step(0.5);
        var weights = lips.LipAnalyzer!.VowelWeights.ToArray();
        Assert.Equal(vowel, Array.IndexOf(weights, weights.Max()));
        Assert.InRange(weights.Max(), 0.3f, 1);

        lips.SilenceThreshold = 0;
        Sounds.Step(0.1);
        Assert.Equal(0, lips.LipAnalyzer.VowelWeights.ToArray().Max());
    }

    [Theory]
    [InlineData(new[] { 0.05f, 0.3f, 0.3f, 0.2f, 0 }, true, new[] { 0f, 1, 0, 0, 0 }, true)]
    [InlineData(new[] { 0.1f, 0.1f, 0, 0, 0 }, true, new[] { 0f, 0, 0, 0, 0 }, false)]
    [InlineData(new[] { 0.05f, 0.3f, 0.4f, 0.2f, 0 }, false, new[] { 0.05f, 0.3f, 0.4f, 0.2f, 0 }, true)]
    public void Only_a_strong_vowel_stands_alone(float[] weights, bool alone, float[] shown, bool isStrong)
    {
        // The array is changed in place. Of two equal weights the first wins, and 0.1 is too weak,
        // so all are cleared. Without `alone` the weights stay as they are.
        Assert.Equal(isStrong, VayLipsShape.ChooseStrongest(weights, alone));
        Assert.Equal(shown, weights);
    }
}
