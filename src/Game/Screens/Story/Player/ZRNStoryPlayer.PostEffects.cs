/*
 * Fades post-processing values such as vignette, bloom or motion blur linearly to the target a
 * command gives. RunPostEffect collects the parameters of the effect, stops that effect's earlier
 * change and starts a tween that writes to them. The target and the tween stay in _postEffects,
 * where the next command for the same effect finds its start.
 */
using Tempolane.Engine;
using EffectId = Vay.ZRNStoryCommandPostEffectId;

namespace Vay;

public sealed partial class ZRNStoryPlayer
{
    /// <summary>For each effect, the last target value and the change that leads to it. Values are never read back from the volumes.</summary>
    private readonly Dictionary<EffectId, (float Target, Tween? Change)> _postEffects = [];

    [FromScene] private PostVolume _bGPostProcess;
    [FromScene] private PostVolume _charaPostProcess;

    private void RunPostEffect(ZRNStoryCommandData command, CancellationToken token)
    {
        var id = (EffectId)command.GetPostEffectCommand();
        var (background, heroes) = (_bGPostProcess.Profile, _charaPostProcess.Profile);
        PostParameter<float>[] parameters = id switch
        {
            EffectId.Vignette => [background.GetOrAdd<Vignette>().intensity],
            EffectId.Grain => [background.GetOrAdd<Grain>().intensity],
            EffectId.AutoExposure => [background.GetOrAdd<AutoExposure>().minLuminance],
            EffectId.MotionBlur => [heroes.GetOrAdd<MotionBlur>().shutterAngle],
            EffectId.ChromaticAberration => [background.GetOrAdd<ChromaticAberration>().intensity],
            EffectId.Bloom => [background.GetOrAdd<Bloom>().intensity, heroes.GetOrAdd<Bloom>().intensity],
            _ => [],
        };
        // An unknown effect leaves without touching _postEffects.
        if (parameters.Length == 0)
        {
            return;
        }

        // The shutter angle takes whole numbers only: 90.7 becomes 90.
        var target = id == EffectId.MotionBlur ? MathF.Floor(command.floatParams[0]) : command.floatParams[0];
        // An effect not used before gives (0, null), so its first change starts from 0.
        var (start, running) = _postEffects.GetValueOrDefault(id);
        // Two running tweens would write to the same parameters in turn.
        running?.Stop();
        var change = Tween.Float(start, target, command.param02 / 1000f, value =>
        {
            foreach (var parameter in parameters)
            {
                parameter.Override(value);
            }
        }).With(Ease.Linear).BoundTo(this);
        // The script does not wait for the change, so a skip or an abort has to stop it.
        token.Register(() => change.Stop());
        _postEffects[id] = (target, change);
    }
}
