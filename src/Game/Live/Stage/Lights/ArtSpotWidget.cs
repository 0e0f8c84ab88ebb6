/*
 * Turns the properties of one light pattern into shader values and transforms. Initialize has to
 * come first: it fetches the material, and without one the ChangeProperty overloads do nothing.
 * The type of the value picks the overload, and each accepts only the PropTypes that go with it
 * and silently ignores the rest. Show switches the whole object and leaves its properties alone.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>A pattern of light on the stage floor, with a material of its own.</summary>
public sealed class ArtSpotWidget : Component
{
    private static readonly int _propId_MainTexture = ShaderProperty.Id("_MainTexture");
    private static readonly int _propId_Color1 = ShaderProperty.Id("_Color1");
    private static readonly int _propId_Color2 = ShaderProperty.Id("_Color2");
    private static readonly int _propId_Speed1 = ShaderProperty.Id("_Speed1");
    private static readonly int _propId_Speed2 = ShaderProperty.Id("_Speed2");
    /// <summary>
    /// The id is made from this exact spelling, and another spelling would give another id.
    /// </summary>
    private static readonly int _propId_Intensity = ShaderProperty.Id("_Intencity");

    [FromScene(Optional = true)] private Renderer? _mesh;
    private Material? _artSpotMaterial;

    public enum PropType { None = -1, MainTexure, Color1, Color2, Intensity, Speed1, Speed2, Scale, Position }

    public void Initialize()
    {
        _artSpotMaterial = _mesh?.Material;
        _artSpotMaterial?.Reserve(StageSchedule.Capacity);
        // With black colours and no intensity the spot starts unlit, until values are set from
        // outside; its texture and speeds stay as the material has them.
        ChangeProperty(PropType.Color1, Color.Black);
        ChangeProperty(PropType.Color2, Color.Black);
        ChangeProperty(PropType.Intensity, 0f);
    }

    public void Show(bool flag) => Object.SetActive(flag);

    public void ChangeProperty(PropType type, Color color)
    {
        if (type is PropType.Color1 or PropType.Color2)
        {
            _artSpotMaterial?.SetColor(type == PropType.Color1 ? _propId_Color1 : _propId_Color2, color);
        }
    }

    public void ChangeProperty(PropType type, float value)
    {
        switch (type)
        {
            case PropType.Intensity: _artSpotMaterial?.SetFloat(_propId_Intensity, value); break;
            case PropType.Speed1: _artSpotMaterial?.SetFloat(_propId_Speed1, value); break;
            case PropType.Speed2: _artSpotMaterial?.SetFloat(_propId_Speed2, value); break;
        }
    }

    public void ChangeProperty(PropType type, Texture? texture)
    {
        if (type == PropType.MainTexure)
        {
            _artSpotMaterial?.SetTexture(_propId_MainTexture, texture);
        }
    }

    public void ChangeProperty(PropType type, Vector2 scale)
    {
        // A material can only have come from _mesh, which is why the mesh is used unchecked below.
        if (type == PropType.Scale && _artSpotMaterial != null)
        {
            // The pattern lies flat, so the second number scales Z: (2, 3) becomes (2, 1, 3). Only
            // the mesh is scaled, whereas a position moves the widget itself.
            _mesh!.Transform.LocalScale = new Vector3(scale.X, 1, scale.Y);
        }
    }

    public void ChangeProperty(PropType type, Vector3 position)
    {
        if (type == PropType.Position && _artSpotMaterial != null)
        {
            Transform.LocalPosition = position;
        }
    }
}
