/*
 * Sets the bound controller's base field of view to the weighted sum of the active clips' values,
 * and only when that sum is above zero.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Animates the authored field of view. Between clips the camera keeps its view.</summary>
public sealed class FeildOfViewControlTrack : TimelineTrack
{
    public override Type Binds => typeof(FieldOfViewController);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        Clips.ForEach(clip => clip.DisplayName = (clip as FeildOfViewControlClip)?.fov_9_16_value.ToString(CultureInfo.InvariantCulture) ?? "Field of view");
        return new FeildOfViewControlPlayableBehaviour();
    }
}

public sealed class FeildOfViewControlClip : BlendingClip
{
    public float fov_9_16_value;
}

public sealed class FeildOfViewControlPlayableBehaviour : TimelineBehaviour
{
    protected override void OnProcess(TimelineNode node, object? bound)
    {
        var value = 0f;
        foreach (var input in node.ActiveInputs)
        {
            // Views of 40 and 60 at weights 0.25 and 0.75 give 10 + 45 = 55.
            value += input.Weight * ((input.Clip as FeildOfViewControlClip)?.fov_9_16_value ?? 0);
        }

        // In a gap the sum is 0; without this test it would be written and the camera would lose
        // its view.
        if (value > 0 && bound is FieldOfViewController controller)
        {
            controller.FovBase = value;
        }
    }
}
