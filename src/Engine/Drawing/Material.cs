/*
 * Holds a shader, its drawing state and a list of property values keyed by number. The string
 * overloads turn a name into its number through ShaderProperty.Id and then take the same path as
 * the others. Floats, whole numbers, colours and keywords all end up as a Vector4 in Set, while
 * textures and arrays go into their own fields of the same entry. Reads search the list; writes go
 * through At, which adds a missing entry, and then raise Version. Nothing here locks, so only the
 * numbering of new materials is atomic.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// A shader with values for its properties. Renderers share a material, so a change shows on all of them;
/// one that asks for its own gets a copy. Properties that the shader lacks are kept and have no effect.
/// </summary>
public sealed class Material
{
    /// <summary>
    /// Shared by all materials and raised atomically, so that two threads creating materials get
    /// different numbers. The first one gets 1.
    /// </summary>
    private static int _count;
    private readonly List<Property> _properties = [];

    public Material(Shader shader, string name = "")
    {
        Shader = shader;
        Name = name.Length > 0 ? name : shader.Name;
        // The shader's own state is only the starting point; each of these can be changed later
        // for this material alone.
        Queue = shader.Source.Queue;
        Blend = shader.Source.Blend;
        Cull = shader.Source.Cull;
        DepthTest = shader.Source.DepthTest;
        DepthWrite = shader.Source.DepthWrite;
        Number = Interlocked.Increment(ref _count);
    }

    public Material(string shader, string name = "") : this(Shader.Find(shader), name) { }

    /// <summary>A copy that can be changed without the original.</summary>
    public Material(Material original) : this(original.Shader, original.Name)
    {
        (Queue, Blend, Cull, DepthTest, DepthWrite) = (original.Queue, original.Blend, original.Cull, original.DepthTest, original.DepthWrite);
        // Entries are structs, so later writes to either material leave the other's values alone.
        // Textures and arrays are references, though, and both materials still point to the same
        // ones. The copy has its own Number, and its Version starts at 0.
        _properties.AddRange(original._properties);
    }

    public string Name { get; set; }

    public Shader Shader { get; }

    /// <summary>Lower ones are drawn first. From 2500 on they count as transparent and are drawn from far to near.</summary>
    public int Queue { get; set; }

    public BlendMode Blend { get; set; }

    public CullMode Cull { get; set; }

    public bool DepthTest { get; set; }

    public bool DepthWrite { get; set; }

    public bool IsTransparent => Queue >= 2500;

    public Color Color
    {
        get => GetColor(ShaderProperty.Color);
        set => SetColor(ShaderProperty.Color, value);
    }

    public Texture? MainTexture
    {
        get => GetTexture(ShaderProperty.MainTex);
        set => SetTexture(ShaderProperty.MainTex, value);
    }

    /// <summary>Grows with each change.</summary>
    internal int Version { get; private set; }

    internal int Number { get; }

    /// <summary>Makes room for this many properties, so that setting new ones allocates nothing.</summary>
    public void Reserve(int count) => _properties.EnsureCapacity(count);

    /// <summary>
    /// Only X carries the number; GetFloat and GetInt read it back from there.
    /// </summary>
    public void SetFloat(int id, float value) => Set(id, new Vector4(value, 0, 0, 0));

    public void SetFloat(string name, float value) => SetFloat(ShaderProperty.Id(name), value);

    public float GetFloat(int id) => Get(id).X;

    public float GetFloat(string name) => GetFloat(ShaderProperty.Id(name));

    /// <summary>
    /// Stored as a float, which is exact for whole numbers up to 16,777,216 in size; larger ones
    /// may be rounded.
    /// </summary>
    public void SetInt(int id, int value) => SetFloat(id, value);

    public void SetInt(string name, int value) => SetFloat(name, value);

    /// <summary>
    /// The cast cuts towards zero, so a property set to 2.9 as a float reads as 2.
    /// </summary>
    public int GetInt(int id) => (int)Get(id).X;

    public int GetInt(string name) => GetInt(ShaderProperty.Id(name));

    public void SetVector(int id, Vector4 value) => Set(id, value);

    public void SetVector(string name, Vector4 value) => Set(ShaderProperty.Id(name), value);

    public Vector4 GetVector(int id) => Get(id);

    public Vector4 GetVector(string name) => Get(ShaderProperty.Id(name));

    public void SetColor(int id, Color value) => Set(id, value.ToVector());

    public void SetColor(string name, Color value) => SetColor(ShaderProperty.Id(name), value);

    public Color GetColor(int id)
    {
        var value = Get(id);
        return new Color(value);
    }

    public Color GetColor(string name) => GetColor(ShaderProperty.Id(name));

    public void SetTexture(int id, Texture? texture)
    {
        // Numbers of 0 or less are ignored, as in Set, so they never get an entry.
        if (id > 0)
        {
            At(id).Texture = texture;
            // Raised even when the same texture is set again, unlike Set, which compares first.
            Version++;
        }
    }

    public void SetTexture(string name, Texture? texture) => SetTexture(ShaderProperty.Id(name), texture);

    public Texture? GetTexture(int id) => TextureOf(id);

    public Texture? GetTexture(string name) => TextureOf(ShaderProperty.Id(name));

    /// <summary>The array is not copied: set it again after changing it.</summary>
    public void SetFloatArray(int id, float[] values)
    {
        if (id > 0)
        {
            At(id).Array = values;
            // Raised without comparing, since the caller may have changed the contents of the same
            // array; setting it again is what makes such a change known.
            Version++;
        }
    }

    public void SetFloatArray(string name, float[] values) => SetFloatArray(ShaderProperty.Id(name), values);

    /// <summary>The array is not copied: set it again after changing it.</summary>
    public void SetVectorArray(int id, Vector4[] values)
    {
        if (id > 0)
        {
            At(id).Vectors = values;
            Version++;
        }
    }

    public Vector4[]? GetVectorArray(int id) => Find(id) is >= 0 and var at ? _properties[at].Vectors : null;

    /// <summary>A keyword is a whole number in the shader: 1 when it is on.</summary>
    public void EnableKeyword(string keyword) => SetFloat(keyword, 1);

    public void DisableKeyword(string keyword) => SetFloat(keyword, 0);

    internal Texture? TextureOf(int id)
    {
        var at = Find(id);
        return at < 0 ? null : _properties[at].Texture;
    }

    internal float[]? ArrayOf(int id)
    {
        var at = Find(id);
        return at < 0 ? null : _properties[at].Array;
    }

    /// <summary>
    /// Takes the fallback only when the property has no entry. Unlike Get, it does not look at the
    /// shader's defaults.
    /// </summary>
    internal Vector4 ValueOf(int id, Vector4 fallback)
    {
        var at = Find(id);
        return at < 0 ? fallback : _properties[at].Value;
    }

    private Vector4 Get(int id)
    {
        var at = Find(id);
        if (at >= 0)
        {
            return _properties[at].Value;
        }

        // A property without an entry reads as the default that the shader declares for it, or as
        // zero when the shader doesn't declare it.
        foreach (var uniform in Shader.Source.Uniforms)
        {
            if (uniform.Id == id)
            {
                return uniform.Default;
            }
        }

        return default;
    }

    private void Set(int id, Vector4 value)
    {
        if (id <= 0)
        {
            return;
        }

        var at = Find(id);
        // Writing the value already held leaves Version alone. A property without an entry is
        // added even if the value equals the shader's default.
        if (at >= 0 && _properties[at].Value == value)
        {
            return;
        }

        At(id).Value = value;
        Version++;
    }

    /// <summary>
    /// A linear search in the order of first setting. It returns -1 for a missing property, which
    /// callers test before they index the list.
    /// </summary>
    private int Find(int id)
    {
        for (var i = 0; i < _properties.Count; i++)
        {
            if (_properties[i].Id == id)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>
    /// Adding an entry may move the list's storage, so the returned reference must be used at once
    /// and not held across another call that adds a property.
    /// </summary>
    private ref Property At(int id)
    {
        var at = Find(id);
        if (at < 0)
        {
            at = _properties.Count;
            _properties.Add(new Property { Id = id });
        }

        // The list's indexer would return a copy of the struct, and a write to that would be lost;
        // the span gives access to the entry itself.
        return ref System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_properties)[at];
    }

    /// <summary>
    /// One entry can hold a value, a texture and arrays side by side under one number. Setting one
    /// of them leaves the others as they were.
    /// </summary>
    private struct Property
    {
        public int Id;
        public Vector4 Value;
        public Texture? Texture;
        public float[]? Array;
        public Vector4[]? Vectors;
    }
}
