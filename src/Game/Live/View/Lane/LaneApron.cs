using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lets a dark cloth hang from the lane in shots that would show the legs of heroes below it, cut off by the lane. The camera's timeline moves it.</summary>
public sealed class LaneApron : Component
{
    private static readonly int Apron = ShaderProperty.Id("_Apron");

    [FromScene] private Material _lane;
    [FromScene(Optional = true)] private float _strength;

    protected override void OnLateUpdate() => _lane.SetFloat(Apron, _strength);

    protected override void OnDisable() => _lane.SetFloat(Apron, 0);
}
