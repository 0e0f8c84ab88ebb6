using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The festival around the lane. Its lights grow with the combo and burn in the fever, and its sky is always as far away.</summary>
public sealed class NightStage : Component
{
    private const float FlareUp = 0.35f;
    private const float CoolDown = 1.2f;
    private static readonly int Fever = ShaderProperty.Id("_Fever");
    private static readonly int Flash = ShaderProperty.Id("_Flash");
    private static readonly int Warmth = ShaderProperty.Id("_Warmth");

    /// <summary>Hits in a row that make the place one step warmer. Each step takes a moment; after a miss it cools down slowly.</summary>
    private static readonly int[] Steps = [8, 20, 40, 80];
    private const float WarmUp = 0.6f;
    private const float Fade = 2.5f;

    /// <summary>Materials that know the fever.</summary>
    [FromScene(Optional = true)] private List<Material> _lights = [];

    /// <summary>Stays around the camera.</summary>
    [FromScene(Optional = true)] private Transform? _sky;
    [FromScene(Optional = true)] private Camera? _camera;
    private float _warmth;
    private float _second;

    protected override void OnLateUpdate()
    {
        if (_sky != null && (_camera ?? Camera.Main) is { } camera)
        {
            _sky.Position = camera.Transform.Position;
        }

        var marker = NoteMarker.Current.Alive();
        var (heat, flash) = marker is { Fever: { } fever } ? HeatAt(marker.Second, fever.Start, fever.End) : default;
        Follow(marker?.Combo ?? 0, marker?.Second ?? 0);
        foreach (var light in _lights)
        {
            light.SetFloat(Fever, heat);
            light.SetFloat(Flash, flash);
            light.SetFloat(Warmth, Math.Max(_warmth, heat));
        }
    }

    private void Follow(int combo, float second)
    {
        var wanted = 0f;
        foreach (var step in Steps)
        {
            wanted += combo >= step ? 1f / Steps.Length : 0;
        }

        // By the song's time, so that a pause holds it and a jump ends it.
        var passed = Math.Abs(second - _second);
        _second = second;
        _warmth = wanted > _warmth ? Math.Min(wanted, _warmth + passed / WarmUp / Steps.Length) : Math.Max(wanted, _warmth - passed / Fade);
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
