/*
 * Maps an eye height to a camera offset along two straight lines, which meet at offset 0 for
 * BaseEyeHeight.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>How far the staging's camera moves up or down for a hero's eye height.</summary>
[SceneData]
public sealed class CameraOffsetParam
{
    private const string RaisedModel = "Yusha_88";
    private const float RaisedModelHeight = 0.68095f;

    public float BaseEyeHeight = 1.416336f;
    public float MinEyeHeight = 0.81f;
    public float MaxEyeHeight = 1.546196f;
    public float MinCameraOffsett = -0.3f;
    public float MaxCameraOffsett = 0.3f;

    public float OffsetFor(float eyeHeight, string modelKey)
    {
        var height = eyeHeight + (modelKey == RaisedModel ? RaisedModelHeight : 0);
        // With the default values, 0.81 gives -0.3, 1.113168 gives -0.15 and 1.546196 gives 0.3.
        // Nothing is clamped, so heights outside the range give larger offsets.
        return height < BaseEyeHeight
            ? MinCameraOffsett * (1 - (height - MinEyeHeight) / (BaseEyeHeight - MinEyeHeight))
            : MaxCameraOffsett * (height - BaseEyeHeight) / (MaxEyeHeight - BaseEyeHeight);
    }
}
