using System.Numerics;
using System.Runtime.CompilerServices;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Which value of a record goes to which property of a material. The names are resolved once, by <see cref="SetupNameId"/>.</summary>
public class MaterialParamBase
{
    private readonly List<Action<Material, object>> _rows = [];

    public virtual void SetupNameId() { }

    /// <summary>Writes a record of the table's type. Allocates nothing.</summary>
    public void Write(Material material, object record)
    {
        foreach (var row in _rows)
        {
            row(material, record);
        }
    }

    /// <summary>Starts the table anew.</summary>
    private protected ParamTable<T> Table<T>() where T : class
    {
        _rows.Clear();
        return new ParamTable<T>(_rows, static record => (T)record, "");
    }
}

/// <summary>Adds rows for one part of a record. A row is skipped while the part is missing.</summary>
internal sealed class ParamTable<T>(List<Action<Material, object>> rows, Func<object, T?> part, string prefix) where T : class
{
    public ParamTable<T> Texture(string name, Func<T, Texture?> value) => Row(name, (material, id, from) => material.SetTexture(id, value(from)));

    public ParamTable<T> Color(string name, Func<T, Color> value) => Row(name, (material, id, from) => material.SetColor(id, value(from)));

    public ParamTable<T> Vector(string name, Func<T, Vector4> value) => Row(name, (material, id, from) => material.SetVector(id, value(from)));

    public ParamTable<T> Float(string name, Func<T, float> value) => Row(name, (material, id, from) => material.SetFloat(id, value(from)));

    /// <summary>The value as a number, and one keyword for each of the enum's values.</summary>
    public ParamTable<T> Enum<TEnum>(string name, Func<T, TEnum> value, string? keywordPrefix = null) where TEnum : struct, Enum
    {
        foreach (var option in System.Enum.GetValues<TEnum>())
        {
            var keyword = ShaderProperty.Id(MaterialExtensions.KeywordOf(prefix + (keywordPrefix ?? name), option));
            Row(name, (material, _, from) => material.SetFloat(keyword, EqualityComparer<TEnum>.Default.Equals(value(from), option) ? 1 : 0));
        }

        return Float(name, from => Unsafe.BitCast<TEnum, int>(value(from)));
    }

    /// <summary>A table for a record inside this one, whose property names begin with a prefix.</summary>
    public ParamTable<TPart> Part<TPart>(string partPrefix, Func<T, TPart?> pick) where TPart : class =>
        new(rows, record => part(record) is { } from ? pick(from) : null, prefix + partPrefix);

    /// <summary>Rows that are written only while a condition holds: otherwise the material keeps its value.</summary>
    public ParamTable<T> When(Func<T, bool> condition) => Part("", from => condition(from) ? from : null);

    /// <summary>The same rows for each layer, with the prefixes "_01", "_02" and so on.</summary>
    public ParamTable<T> Layers<TLayer>(Func<T, TLayer>[] layers, Action<ParamTable<TLayer>> layerRows) where TLayer : class
    {
        foreach (var (index, layer) in layers.Index())
        {
            layerRows(Part($"_{index + 1:D2}", layer));
        }

        return this;
    }

    private ParamTable<T> Row(string name, Action<Material, int, T> write)
    {
        var id = ShaderProperty.Id(prefix + name);
        rows.Add((material, record) =>
        {
            if (part(record) is { } from)
            {
                write(material, id, from);
            }
        });
        return this;
    }
}
