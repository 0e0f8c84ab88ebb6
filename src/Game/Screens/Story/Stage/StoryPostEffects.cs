using Tempolane.Engine;
using EffectId = Vay.ZRNStoryCommandPostEffectId;

namespace Vay;

/// <summary>Changes the look of the picture over time.</summary>
internal sealed class StoryPostEffects(PostVolume background, PostVolume heroes)
{
    /// <summary>For each effect, the last target value and the change that leads to it. Values are never read back from the volumes.</summary>
    private readonly Dictionary<EffectId, (float Target, Tween? Change)> _postEffects = [];

    /// <summary>Runs from the last target to this one; a change that still runs gives way.</summary>
    public void Change(EffectId id, float target, float seconds, CancellationToken token)
    {
        PostParameter<float>[] parameters = id switch
        {
            EffectId.Vignette => [background.Profile.GetOrAdd<Vignette>().intensity],
            EffectId.Grain => [background.Profile.GetOrAdd<Grain>().intensity],
            EffectId.AutoExposure => [background.Profile.GetOrAdd<AutoExposure>().minLuminance],
            EffectId.MotionBlur => [heroes.Profile.GetOrAdd<MotionBlur>().shutterAngle],
            EffectId.ChromaticAberration => [background.Profile.GetOrAdd<ChromaticAberration>().intensity],
            EffectId.Bloom => [background.Profile.GetOrAdd<Bloom>().intensity, heroes.Profile.GetOrAdd<Bloom>().intensity],
            _ => [],
        };
        if (parameters.Length == 0)
        {
            return;
        }

        if (id == EffectId.MotionBlur)
        {
            target = MathF.Floor(target);
        }

        var (start, running) = _postEffects.GetValueOrDefault(id);
        running?.Stop();
        var change = Tween.Float(start, target, seconds, value =>
        {
            foreach (var parameter in parameters)
            {
                parameter.Override(value);
            }
        }).With(Ease.Linear).BoundTo(background);
        token.Register(() => change.Stop());
        _postEffects[id] = (target, change);
    }
}
