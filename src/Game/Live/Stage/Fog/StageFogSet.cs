using Tempolane.Engine;

namespace Vay;

/// <summary>The stage's height fog: a global fog and a volume that overrides it around the camera. Both stay off until it is prepared.</summary>
public sealed class StageFogSet : Component
{
    [FromScene] private HeightFogGlobal _global;
    [FromScene] private HeightFogOverride _override;

    public HeightFogGlobal Global => _global;

    public HeightFogOverride Override => _override;

    /// <summary>Returns at once. When a load fails, the fog stays off.</summary>
    public void Initialize() => PrepareAsync().Forget("The stage's fog");

    private async Task PrepareAsync()
    {
        var presetShader = await Assets.Load<Shader>("HeightFogPreset", this);
        var globalShader = await Assets.Load<Shader>("HeightFogHorizon", this);
        var preset = await Assets.Load<Material>("HeightFogPreset", this);
        if (presetShader == null || globalShader == null || preset == null || !this.IsAlive())
        {
            return;
        }

        _global.Initialize(presetShader, globalShader, preset);
        _override.Initialize(presetShader, new Material(preset), _global);
        _global.Object.SetActive(true);
        _override.Object.SetActive(true);
    }
}
