/*
 * SetupFeverEffectsAsync makes an effect for each normal model with hips and must run before
 * PlayAsync, which has nothing to show otherwise. PlayAsync places and starts the effects,
 * brightens the shown heroes, swaps the models through the callback, fades back and hides the
 * effects once their particles have ended. The list of effects and the longest particle duration
 * are shared between the two.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

/// <summary>Hides the heroes' change of costumes behind light and particles.</summary>
/// <param name="items">What they hold shines with them.</param>
internal sealed class CostumeChangeEffects(Component owner, StageCast cast, MusicItemController? items)
{
    private const float ParticleTail = 0.5f;

    private readonly List<FeverCharacterModelChangeEffect> _feverCharacterEffects = [];
    /// <summary>
    /// Stays at -1 without effects; the end of the particles then lies in the past and the last
    /// wait of PlayAsync adds nothing.
    /// </summary>
    private float _feverEffectDuration = -1;

    /// <param name="change">Swaps the models at the brightest moment.</param>
    public async Task PlayAsync(Action change)
    {
        PlaceFeverEffects();
        await Wait.Frame(owner.DestroyToken);
        foreach (var effect in _feverCharacterEffects)
        {
            effect.Show(true);
            effect.Play();
        }

        // With a longest duration of 2 seconds, the effects stay for at least 2.5 seconds from
        // here, however short the fades are.
        var particlesEnd = GameTime.Now + _feverEffectDuration + ParticleTail;
        await FadeFeverIntensity(0, 1, IngameSettingsAsset.UseAsset?.FeverFadeInTime ?? 0);
        change();
        // The fade reached only the models shown before the swap, so the new ones need the full
        // intensity too.
        SetFeverIntensity(1);
        await Wait.Frame(owner.DestroyToken);
        await FadeFeverIntensity(1, 0, IngameSettingsAsset.UseAsset?.FeverFadeOutTime ?? 0);
        await Wait.Until(() => GameTime.Now >= particlesEnd, owner.DestroyToken);
        _feverCharacterEffects.ForEach(effect => effect.Show(false));
    }

    public async Task SetupFeverEffectsAsync()
    {
        foreach (var character in cast.Characters)
        {
            if (character is { isNormal: true, controller.CharacterHips: { } hips } && IngameSettingsAsset.UseAsset?.FeverCharacterEffect is { } template)
            {
                var effect = template.Copy(character.modelObj!.Transform.Parent);
                // Keeps the longest duration over all effects, counting inactive particle systems
                // as well.
                _feverEffectDuration = effect.Object.GetAllInChildren<ParticleSystem>(includeInactive: true).Select(system => system.Duration).Append(_feverEffectDuration).Max();
                effect.Setup(hips);
                _feverCharacterEffects.Add(effect);
            }
        }

        await Wait.Frame(owner.DestroyToken);
        _feverCharacterEffects.ForEach(effect => effect.Show(false));
    }

    private async Task FadeFeverIntensity(float from, float to, float seconds)
    {
        // With 1 second and frames of 0.25 the rates are 0, 0.25, 0.5 and 0.75 of the way; the
        // call after the loop gives the exact end. Zero seconds skip the loop and so the division.
        for (var elapsed = 0f; elapsed < seconds; elapsed += GameTime.Delta)
        {
            SetFeverIntensity(float.Lerp(from, to, elapsed / seconds));
            PlaceFeverEffects();
            await Wait.Frame(owner.DestroyToken);
        }

        SetFeverIntensity(to);
    }

    private void SetFeverIntensity(float rate)
    {
        foreach (var character in cast.Characters)
        {
            if (character.IsShown)
            {
                character.controller?.SetFeverIntensity(rate);
            }
        }

        items?.SetFeverIntensity(rate);
    }

    /// <summary>
    /// Effects go to the shown heroes in list order, not by index, so after the swap the same
    /// effects serve the fever models. Heroes beyond the number of effects get none.
    /// </summary>
    private void PlaceFeverEffects()
    {
        var next = 0;
        foreach (var character in cast.Characters)
        {
            if (character is { IsShown: true, controller: { } hero } && next < _feverCharacterEffects.Count)
            {
                var effect = _feverCharacterEffects[next++].Transform;
                effect.Position = hero.Position;
                effect.LocalPosition = effect.LocalPosition with { Y = 0 };
            }
        }
    }
}
