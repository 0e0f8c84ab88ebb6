/*
 * Works out a cut-in's pose from the time alone, so moments can be asked for in any order.
 * UpdateAsset finds the slot, picks the in, loop or out phase and gives PlayAnimation the share of
 * that phase that has passed. Outside the cut-in's span it switches the slot off.
 */
using Vay.Ingame;

namespace Vay;

/// <summary>Poses cut-ins for any moment, so that an authoring timeline can scrub them.</summary>
public sealed class BuilderSkillCutInWidget : SkillCutInWidget
{
    public int CutInCount => _cardPositionSet.Length;

    public void UpdateAsset(float justSecond, float currentTime, int index, bool isFever)
    {
        if (PlaceOf(index, isFever) is not { } slot)
        {
            return;
        }

        var (inLength, outLength) = (GetAnimationLength(AnimationState.In), GetAnimationLength(AnimationState.Out));
        // With in and out lengths of 0.5 and a duration of 2, elapsed 0.25, 1.25 and 2.25 are each
        // halfway through in, loop and out; from 2.5 the slot is hidden.
        var (elapsed, shown) = (currentTime - justSecond, IngameSettingsAsset.UseAsset?.SkillCutInDuration ?? 0);
        if (elapsed < 0 || elapsed >= shown + outLength)
        {
            slot.Object.SetActive(false);
        }
        else if (elapsed <= inLength)
        {
            PlayAnimation("Skill_CutIn_In_L", elapsed / inLength, slot);
        }
        else if (elapsed < shown)
        {
            // Here elapsed lies between inLength and shown, so the divisor is above zero.
            PlayAnimation("Skill_CutIn_Loop_L", (elapsed - inLength) / (shown - inLength), slot);
        }
        else
        {
            PlayAnimation("Skill_CutIn_Out_L", (elapsed - shown) / outLength, slot);
        }
    }

    public void PlayAnimation(string stateName, float share, SkillCutInDataSet slot)
    {
        // UpdateAsset may have hidden the slot, so it is switched on before its animator is told
        // to play.
        if (!slot.Object.ActiveSelf)
        {
            slot.Object.SetActive(true);
            slot.animator.Enabled = true;
        }

        if (CutInCount > 0)
        {
            slot.animator.Play(stateName, normalizedTime: Math.Clamp(share, 0, 1));
        }
    }

    /// <summary>
    /// The first slot's lengths stand for all slots; without slots the length is 0.
    /// </summary>
    public float GetAnimationLength(AnimationState state) => CutInCount == 0 ? 0 : state switch
    {
        AnimationState.In => _cardPositionSet[0].InLength,
        AnimationState.Out => _cardPositionSet[0].OutLength,
        _ => 0,
    };

    public void Hide()
    {
        // The skill card's slot is not part of _cardPositionSet, so it is appended to be hidden
        // too.
        foreach (var slot in _cardPositionSet.Append(_skillCardPosition))
        {
            slot.Object.SetActive(false);
        }
    }
}
