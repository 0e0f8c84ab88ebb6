using Tempolane.Engine;

namespace Vay;

/// <summary>Hands the fog to every shader that calls Fog(), and draws it along the horizon, where there is only sky behind it.</summary>
public sealed class HeightFogGlobal : HeightFogValues
{
    /// <summary>A band that stays around the camera.</summary>
    [FromScene(Optional = true)] private Renderer? _horizon;

    public HeightFogOverride? Override { get; set; }

    public void Initialize(Shader presetShader, Shader globalShader, Material preset)
    {
        TakePreset(presetShader, preset);
        _horizon?.SharedMaterial = new Material(globalShader);
    }

    protected override void OnLateUpdate()
    {
        var eye = Camera.Main?.Transform.Position ?? Transform.Position;
        var fog = Override is { IsActiveAndEnabled: true } volume ? GroundFog.Lerp(Values, volume.Values, volume.WeightAt(eye)) : Values;
        Surroundings.GroundFog = fog;
        _horizon?.Enabled = fog.Intensity > 0;
        _horizon?.Transform.Position = eye;
    }

    protected override void OnDisable() => Surroundings.GroundFog = default;
}
