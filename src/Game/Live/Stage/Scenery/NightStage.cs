using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The festival around the lane. Its lights change with the fever, and its sky is always as far away.</summary>
public sealed class NightStage : Component
{
    private const float FlareUp = 0.35f;
    private const float CoolDown = 1.2f;
    private static readonly int Fever = ShaderProperty.Id("_Fever");
    private static readonly int Flash = ShaderProperty.Id("_Flash");

    /// <summary>Materials that know the fever.</summary>
    [FromScene(Optional = true)] private List<Material> _lights = [];

    /// <summary>Stays around the camera.</summary>
    [FromScene(Optional = true)] private Transform? _sky;
    [FromScene(Optional = true)] private Camera? _camera;

    protected override void OnLateUpdate()
    {
        if (_sky != null && (_camera ?? Camera.Main) is { } camera)
        {
            _sky.Position = camera.Transform.Position;
        }

        var (heat, flash) = NoteMarker.Current.Alive() is { Fever: { } fever } marker ? HeatAt(marker.Second, fever.Start, fever.End) : default;
        foreach (var light in _lights)
        {
            light.SetFloat(Fever, heat);
            light.SetFloat(Flash, flash);
        }
    }

    /// <summary>How far the fever has taken the lights, and the flash with which it begins.</summary>
    private static (float Heat, float Flash) HeatAt(float second, float start, float end)
    {
        if (second < start)
        {
            return default;
        }

        var heat = second <= end ? Math.Min(1, (second - start) / FlareUp) : Math.Max(0, 1 - (second - end) / CoolDown);
        return (heat, MathF.Exp(-(second - start) * 3));
    }
}
