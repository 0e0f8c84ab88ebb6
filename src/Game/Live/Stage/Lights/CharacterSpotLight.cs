/*
 * Holds the cone's materials for one model of a hero and, once Setup has named the hips, keeps the
 * cone below them.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A cone of light that follows a hero over the floor.</summary>
public sealed class CharacterSpotLight : Component
{
    [FromScene] private Renderer[] _spotRenderers = [];

    public List<Material> SpotMaterials { get; private set; } = [];

    public int CharacterIndex { get; private set; } = -1;

    public bool isNormalCharacter { get; private set; } = true;

    public Transform? CharacterHips { get; private set; }

    /// <summary>
    /// Needs at least one renderer in the list.
    /// </summary>
    public Renderer CorneMesh => _spotRenderers[0];

    public void Setup(int characterIndex, Transform? hips, bool isNormal)
    {
        (CharacterIndex, CharacterHips, isNormalCharacter) = (characterIndex, hips, isNormal);
        // Renderers without a material are left out, so positions here need not match those in
        // _spotRenderers.
        SpotMaterials = [.. _spotRenderers.Select(renderer => renderer.Material).OfType<Material>()];
    }

    protected override void OnLateUpdate()
    {
        // Without hips the cone stays where it is. Only X and Z are followed: hips at (2, 0.9, -1)
        // put it at (2, 0, -1).
        if (CharacterHips is { Position: var hips })
        {
            Transform.Position = new Vector3(hips.X, 0, hips.Z);
        }
    }
}
