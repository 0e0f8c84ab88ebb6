using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lets a cloth in the song's colours hang from the lane, like the valance of a theatre, in shots that would show the legs of heroes below it, cut off, or only the dark of the pit. The camera's timeline says when.</summary>
public sealed class LaneApron : Component
{
    private static readonly int Apron = ShaderProperty.Id("_Apron");

    [FromScene] private Material _lane;
    [FromScene(Optional = true)] private float _strength;

    protected override void OnLateUpdate() => _lane.SetFloat(Apron, _strength);

    protected override void OnDisable() => _lane.SetFloat(Apron, 0);
}
