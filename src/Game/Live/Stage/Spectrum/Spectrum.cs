/*
 * Fills a row with copies of a template object on the first frame. The copies stay in a public
 * list in the order of their places.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lays out a row of bars below the object called "Spectrum".</summary>
public sealed class Spectrum : Component
{
    private const string RowName = "Spectrum";

    [FromScene(Optional = true)] public int CreateStickNum;
    [FromScene(Optional = true)] public float interval = 1;
    [FromScene] public SceneObject Yellow;

    public List<SceneObject> Sticks { get; } = [];

    protected override void OnFirstFrame()
    {
        // Without an object of that name below the root, the bars go below this one.
        var row = Name == RowName ? Transform : Transform.Root.FindBelow(RowName) ?? Transform;
        for (var i = 0; i < CreateStickNum; i++)
        {
            var stick = Yellow.Copy(row);
            stick.Transform.LocalScale = Vector3.One;
            stick.Transform.LocalPosition = new Vector3(interval * i, 0, 0);
            Sticks.Add(stick);
        }
    }
}
