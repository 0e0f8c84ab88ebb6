/*
 * Shifts material properties away from their resting values by the current value times an
 * influence. ReadBase has to come first, as it looks up the property id of each entry and stores
 * the resting vector from which Apply then writes in each update. An entry holds the state of one
 * material, so it belongs to one animator.
 */
using System.Numerics;
using Tempolane.Engine;

namespace MusicSync.Spectrum;

/// <summary>Moves properties of a renderer's own material with the music.</summary>
public sealed class MaterialAnimator : AnimatorBase<Renderer>
{
    [FromScene(Optional = true)] private Entry[] m_Parameters = [];

    public enum ParamType { Float, Vector, Color, TexOffset }

    protected override void ReadBase(Renderer target)
    {
        foreach (var entry in m_Parameters)
        {
            entry.ReadBase(target.Material!);
        }
    }

    protected override void Apply(Renderer target)
    {
        foreach (var entry in m_Parameters)
        {
            entry.Apply(target.Material!, currentValue);
        }
    }

    /// <summary>One property. The offset of a texture is the last two numbers of the shader's vector "NAME_ST".</summary>
    [SceneData]
    public sealed class Entry
    {
        [FromScene] private string m_Parameter = "";
        [FromScene(Optional = true)] private ParamType m_Type;
        [FromScene(Optional = true)] private Vector4 m_Influence;

        private int m_CachedId = -1;
        private Vector4 m_BaseValueVector;

        public void ReadBase(Material material)
        {
            // Looked up once, so a parameter name changed later is not noticed.
            if (m_CachedId < 0)
            {
                m_CachedId = ShaderProperty.Id(m_Type == ParamType.TexOffset ? m_Parameter + "_ST" : m_Parameter);
            }

            m_BaseValueVector = material.GetVector(m_CachedId);
        }

        /// <summary>
        /// The switch binds tighter than the multiplication, so the value scales the chosen vector.
        /// For TexOffset, influence (0.1, 0.2) and value 2 add (0, 0, 0.2, 0.4) and leave the
        /// tiling alone.
        /// </summary>
        public void Apply(Material material, float value) => material.SetVector(m_CachedId, m_BaseValueVector + value * m_Type switch
        {
            ParamType.Float => new Vector4(m_Influence.X, 0, 0, 0),
            ParamType.TexOffset => new Vector4(0, 0, m_Influence.X, m_Influence.Y),
            _ => m_Influence,
        });
    }
}
