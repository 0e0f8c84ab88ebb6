using System.Diagnostics.CodeAnalysis;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>How values of one type are written in files.</summary>
public abstract class ValueKind
{
    internal abstract Type Type { get; }

    internal abstract object? ReadBoxed(FileReading at, string text);
}

/// <summary>How values of one type are written in files and copied with the objects that hold them. A wrong text is a <see cref="FormatException"/>.</summary>
public abstract class ValueKind<T> : ValueKind
{
    internal override Type Type => typeof(T);

    /// <summary>What a field holds that neither code nor file set; none makes that an error.</summary>
    internal virtual T? WhenUnset => default;

    internal override object? ReadBoxed(FileReading at, string text) => Read(at, text);

    internal abstract T? Read(FileReading at, string text);

    /// <summary>Reads a value that is an element of its own; plain ones are its text.</summary>
    internal virtual T? ReadElement(FileReading at, XElement element)
    {
        if (element.HasElements || element.HasAttributes)
        {
            throw new FormatException($"holds a plain value: write it as the element's text or as an attribute");
        }

        return Read(at, element.Value.Trim());
    }

    /// <summary>Several values from one text, such as all children of an object.</summary>
    internal virtual IEnumerable<T> ReadMany(FileReading at, string text) => [Read(at, text)!];

    /// <summary>Notes the assets that a text names, so that they load before they are asked for.</summary>
    internal virtual void FindNeeds(ParsedFile file, string text) { }

    internal virtual bool TryBind(FileReading at, string field, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        return false;
    }

    /// <summary>All children of the object that has the field's name: how lists of references bind.</summary>
    internal virtual IReadOnlyList<T>? BindMany(FileReading at, string field) => null;

    /// <summary>The field keeps its object, which takes over what was read or copied.</summary>
    internal virtual bool Merges => false;

    internal virtual T Merge(T? old, T value) => value;

    /// <summary>The value for a copied object: references inside the copied tree lead into the copy.</summary>
    internal virtual T Copy(T value) => value;
}
