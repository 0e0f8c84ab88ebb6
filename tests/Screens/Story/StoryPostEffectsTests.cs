/*
 * Checks how timed post effect changes reach a story's two volumes, background and heroes. A test
 * calls Change, drives the loop in quarter-second frames through Frames, and compares the text
 * that Look builds from a volume's profile. The constructor resets the loop before it makes the
 * volumes.
 */
using Tempolane.Engine;
using Vay;
using Xunit;
using EffectId = Vay.ZRNStoryCommandPostEffectId;

namespace Tempolane.Tests.Screens;

public sealed class StoryPostEffectsTests
{
    private readonly PostVolume _background;
    private readonly PostVolume _heroes;
    private readonly StoryPostEffects _effects;

    public StoryPostEffectsTests()
    {
        Loop.Reset();
        (_background, _heroes) = (new SceneObject("Background").Add<PostVolume>(), new SceneObject("Heroes").Add<PostVolume>());
        _effects = new StoryPostEffects(_background, _heroes);
    }

    [Theory]
    [InlineData(EffectId.Vignette, "Vignette 2.5", "")]
    [InlineData(EffectId.Grain, "Grain 2.5", "")]
    [InlineData(EffectId.AutoExposure, "AutoExposure 2.5", "")]
    [InlineData(EffectId.MotionBlur, "", "MotionBlur 2")]
    [InlineData(EffectId.ChromaticAberration, "ChromaticAberration 2.5", "")]
    [InlineData(EffectId.Bloom, "Bloom 2.5", "Bloom 2.5")]
    [InlineData(EffectId.DepthOfField, "", "")]
    public void Each_effect_has_its_volume(EffectId id, string background, string heroes)
    {
        // With a duration of 0, one frame is enough to reach the target. Motion blur reads back 2
        // where 2.5 was given, and depth of field leaves both profiles empty.
        _effects.Change(id, 2.5f, 0, CancellationToken.None);
        Frames(1);
        Assert.Equal((background, heroes), (Look(_background), Look(_heroes)));
    }

    [Fact]
    public void A_change_starts_from_the_last_target_and_ends_where_the_episode_does()
    {
        using var episode = new CancellationTokenSource();
        _effects.Change(EffectId.Grain, 8, 4, episode.Token);
        // Two frames make only one step of progress: 8 × 0.25 / 4 = 0.5.
        Frames(2);
        Assert.Equal("Grain 0.5", Look(_background));
        // The new run starts from 8, the target not yet reached, and not from 0.5. One step into a
        // fall of one second leaves 8 × 0.75 = 6.
        _effects.Change(EffectId.Grain, 0, 1, episode.Token);
        Frames(2);
        Assert.Equal("Grain 6", Look(_background));
        Frames(4);
        Assert.Equal("Grain 0", Look(_background));

        _effects.Change(EffectId.Grain, 4, 1, episode.Token);
        Frames(2);
        // Cancelling holds the value at 4 × 0.25 = 1. Nine more frames would otherwise have
        // carried it to 4.
        episode.Cancel();
        Frames(9);
        Assert.Equal("Grain 1", Look(_background));
    }

    private static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Current.RunFrame(0.25);
        }
    }

    private static string Look(PostVolume volume) => string.Join(", ", volume.Profile.Effects.Select(static effect => FormattableString.Invariant($"{effect.GetType().Name} {Value(effect)}")));

    /// <summary>
    /// An effect without a case here reads as NaN, so it still shows up in the compared text.
    /// </summary>
    private static float Value(PostEffectSettings effect) => effect switch
    {
        Vignette vignette => vignette.intensity.Value,
        Grain grain => grain.intensity.Value,
        AutoExposure exposure => exposure.minLuminance.Value,
        MotionBlur blur => blur.shutterAngle.Value,
        ChromaticAberration fringe => fringe.intensity.Value,
        Bloom bloom => bloom.intensity.Value,
        _ => float.NaN,
    };
}
