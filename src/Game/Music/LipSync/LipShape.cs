using Tempolane.Engine;

namespace Vay;

/// <summary>Moves the mouth of one model by the shapes of its face.</summary>
public abstract class LipShape : Component
{
    [FromScene(Optional = true)] private SkinnedMesh? _mesh;

    /// <summary>Whether vowels are shown, or the mouth's width, height and tongue.</summary>
    [FromScene(Optional = true)] private BlendShapeType _blendShapeType = BlendShapeType.Vowels;

    /// <summary>The names of the shapes for a, i, u, e and o.</summary>
    [FromScene(Optional = true)] private string[] _vowelShapes = ["_Mouth_A", "_Mouth_I", "_Mouth_U", "_Mouth_E", "_Mouth_O"];

    /// <summary>The names of the shapes for width, height and tongue.</summary>
    [FromScene(Optional = true)] private string[] _mouthShapes = ["_Mouth_Width", "_Mouth_Height", "_Mouth_Tongue"];

    public enum BlendShapeType
    {
        WidthHeight = 0,
        Vowels = 1,
    }

    /// <summary>Gone with the model.</summary>
    public MeshMorph? Morph { get; private set; }

    public IReadOnlyList<string> VowelShapes => _vowelShapes;

    protected BlendShapeType ShapeType => _blendShapeType;

    protected override void OnWake()
    {
        if (_mesh.IsAlive())
        {
            Morph = new MeshMorph(_mesh, _vowelShapes, _mouthShapes);
        }
    }

    /// <summary>Shows on the own model what the analyzer has heard.</summary>
    protected void UpdateParameters(LipAnalyzer analyzer)
    {
        if (_blendShapeType == BlendShapeType.Vowels)
        {
            Morph?.Apply(analyzer.VowelWeights);
        }
        else
        {
            Morph?.Apply(analyzer.Mouth);
        }
    }
}
