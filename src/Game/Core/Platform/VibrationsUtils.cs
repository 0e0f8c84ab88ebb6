/*
 * Passes haptic kinds on to the platform service unless haptics are switched off. The overload for
 * judgements first picks one of two configurable kinds.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Small shakes of the device under the player's fingers.</summary>
public static class VibrationsUtils
{
    private static bool _isActive = true;

    /// <summary>
    /// Repeats the defaults of the initializers, so a changed default must be changed in both
    /// places.
    /// </summary>
    static VibrationsUtils() => Statics.OnReset(() =>
        (_isActive, RumblesGamePad, NormalJudgementType, MiddleJudgementType) = (true, false, HapticType.MediumImpact, HapticType.Selection));

    public enum HapticType { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact, SoftImpact, None }

    public static bool RumblesGamePad { get; set; }

    public static HapticType NormalJudgementType { get; set; } = HapticType.MediumImpact;

    public static HapticType MiddleJudgementType { get; set; } = HapticType.Selection;

    public static void SetHapticsActive(bool active) => _isActive = active;

    /// <summary>A kind that does not exist shakes nothing.</summary>
    public static void Haptic(HapticType type)
    {
        // Relies on the order of the enum: Selection comes first and None last, so a new kind
        // belongs before None. None itself or a cast 42 falls outside the range.
        if (_isActive && type is >= HapticType.Selection and < HapticType.None)
        {
            OutsideServices.Current.Vibrate(type);
        }
    }

    public static void Haptic(bool isMiddle) => Haptic(isMiddle ? MiddleJudgementType : NormalJudgementType);
}
