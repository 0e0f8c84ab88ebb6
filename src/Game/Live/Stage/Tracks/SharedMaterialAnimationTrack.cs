/*
 * Blends the vectors of the active clips into one value per frame and writes it to a shader
 * property, either on the bound material or on a set of character materials. The track turns its
 * settings into a mixer and hands it that set, and the mixer does the sum and the write. The mixer
 * gets type and name once, at its creation, so later changes to those fields reach only a new
 * mixer.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Animates one property of the bound material, or of the materials of a hero.</summary>
public sealed class SharedMaterialAnimationTrack : TimelineTrack
{
    public ParamType type;
    public string paramName = "";

    [FromScene(Optional = true)] private bool _isCharacterMaterial;
    private SharedMaterialAnimationPlayableBehaviour? _mixer;
    private Material?[]? _materials;

    public enum ParamType { Float, Vector2, Vector3, Vector4, MinMaxSlider, Color, Int }

    public bool isCharacterMaterial => _isCharacterMaterial;

    public void SetCharacterMaterials(Material?[]? materials)
    {
        // Kept as well as passed on, so the call works both before CreateMixer, which hands the
        // field over, and after it.
        _materials = materials;
        _mixer?.CharacterMaterials = materials;
    }

    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        Clips.ForEach(clip => clip.DisplayName = clip is SharedMaterialAnimation { value: var value }
            ? string.Create(CultureInfo.InvariantCulture, $"{paramName}[{value.X},{value.Y},{value.Z},{value.W}]")
            : "SharedMat Anim");
        return _mixer = new SharedMaterialAnimationPlayableBehaviour(type, ShaderProperty.Id(paramName), isCharacterMaterial) { CharacterMaterials = _materials };
    }
}

public sealed class SharedMaterialAnimation : BlendingClip
{
    public Vector4 value;
}

public sealed class SharedMaterialAnimationPlayableBehaviour(SharedMaterialAnimationTrack.ParamType type, int paramNameId, bool isCharacterMaterial) : TimelineBehaviour
{
    private Material? m_Material;
    /// <summary>
    /// Set far from ordinary values so that the first sum counts as a change and is written, even
    /// when it is zero.
    /// </summary>
    private Vector4 prevValue = new(99999);

    public Material?[]? CharacterMaterials { get; set; }

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        m_Material ??= bound as Material;
        // A single material is viewed as a span of one over the field, so both cases share the
        // loop below without an array.
        ReadOnlySpan<Material?> materials = isCharacterMaterial ? CharacterMaterials.AsSpan() : m_Material == null ? [] : new Span<Material?>(ref m_Material);
        var value = Vector4.Zero;
        foreach (var input in node.ActiveInputs)
        {
            // Weights are not normalised: X values 2 and 4 at 0.25 and 0.75 give 3.5, and a gap
            // between clips gives zero. A clip of another type adds nothing.
            value += input.Weight * ((input.Clip as SharedMaterialAnimation)?.value ?? default);
        }

        // Returning before prevValue is stored keeps a value pending while there are no materials,
        // so it is written once they arrive.
        if (materials.IsEmpty || node.InputCount == 0 || Mixing.IsSame(value, prevValue))
        {
            return;
        }

        prevValue = value;
        foreach (var material in materials)
        {
            switch (type)
            {
                // The cast cuts the fraction off, so a blended 3.5 is set as 3.
                case SharedMaterialAnimationTrack.ParamType.Int: material?.SetInt(paramNameId, (int)value.X); break;
                case SharedMaterialAnimationTrack.ParamType.Float: material?.SetFloat(paramNameId, value.X); break;
                default: material?.SetVector(paramNameId, value); break;
            }
        }
    }
}
