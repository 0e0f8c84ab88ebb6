/*
 * Previews a skill cut-in at a given time by passing each call on to one scene widget. The normal
 * path draws entry 0 of the row, and the fever path draws the whole row, staggered by the interval
 * from the settings.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>The authoring preview of a skill's cut-in and of the fever's row of them.</summary>
public sealed class BuilderSkillCutInWidgetController : SkillCutInWidgetController
{
    [FromScene] private BuilderSkillCutInWidget _builder_cutIn_L;

    /// <summary>
    /// Negative means not measured yet; the first read of the length fills it and later reads reuse
    /// that value.
    /// </summary>
    private float _cachedAnimationLengthSecond = -1;

    public float AnimationLengthSecond => _cachedAnimationLengthSecond >= 0
        ? _cachedAnimationLengthSecond
        : _cachedAnimationLengthSecond = (IngameSettingsAsset.UseAsset?.SkillCutInDuration ?? 0) + _builder_cutIn_L.GetAnimationLength(SkillCutInWidget.AnimationState.Out);

    public void UpdateAsset(float justSecond, float currentTime) => _builder_cutIn_L.UpdateAsset(justSecond, currentTime, 0, isFever: false);

    public void UpdateAsset_Fever(float feverStartSecond, float currentTime)
    {
        for (var i = 0; i < _builder_cutIn_L.CutInCount; i++)
        {
            // With a start of 10 and an interval of 0.5, entries 0, 1 and 2 start at 10, 10.5 and
            // 11.
            _builder_cutIn_L.UpdateAsset(feverStartSecond + i * (IngameSettingsAsset.UseAsset?.FeverSkillCutinInterval ?? 0), currentTime, i, isFever: true);
        }
    }

    public void Hide() => _builder_cutIn_L.Hide();
}
