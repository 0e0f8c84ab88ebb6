using Tempolane.Engine;

namespace Vay;

/// <summary>A figure that lights up in a team's colour.</summary>
public sealed class Lightarian : Component
{
    public const string VECTOR_NAME = "Color_1803ECD0";

    private static readonly int ColorId = ShaderProperty.Id(VECTOR_NAME);

    [FromScene] private Renderer _bodyRenderer;
    [FromScene] private Renderer _headRenderer;

    /// <summary>This figure's copies of its materials, so that its colour is its own.</summary>
    private readonly Dictionary<(Renderer Renderer, int Index), Material> _mpb = [];
    private Color _defaultColor;

    public void SetColor(Color color)
    {
        SetColorCore(_bodyRenderer, color, 0);
        SetColorCore(_headRenderer, color, 0);
    }

    public void ResetColor() => SetColor(_defaultColor);

    public void SetColorCore(Renderer renderer, Color color, int materialIndex) => OwnMaterial(renderer, materialIndex).SetColor(ColorId, color);

    /// <summary>A figure shows the beat by its colour alone.</summary>
    public void OnBeatIn() { }

    public void OnBeatOut() { }

    protected override void OnFirstFrame()
    {
        _defaultColor = OwnMaterial(_bodyRenderer, 0).GetColor(ColorId);

        // Materials make room for a colour when they first get one, which must not be in the middle of a song.
        ResetColor();
    }

    private Material OwnMaterial(Renderer renderer, int index)
    {
        if (_mpb.TryGetValue((renderer, index), out var material))
        {
            return material;
        }

        if (renderer is SkinnedMesh mesh && index < mesh.SharedMaterials.Length)
        {
            mesh.SharedMaterials = [.. mesh.SharedMaterials];
            material = mesh.SharedMaterials[index] = new Material(mesh.SharedMaterials[index]);
        }

        return _mpb[(renderer, index)] = material ?? renderer.Material!;
    }
}

/// <summary>Figures that light up together.</summary>
public sealed class LightarianGroup : Component
{
    [FromScene(Optional = true)] private List<Lightarian> _lightarians = [];

    public void SetColor(Color color)
    {
        foreach (var figure in _lightarians)
        {
            figure.SetColor(color);
        }
    }

    public void OnBeatIn() => _lightarians.ForEach(static figure => figure.OnBeatIn());

    public void OnBeatOut() => _lightarians.ForEach(static figure => figure.OnBeatOut());
}
