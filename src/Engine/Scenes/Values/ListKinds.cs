/*
 * Reads, binds and copies lists and name-keyed dictionaries by handing their entries to the kind
 * of a single item. ListKind gathers entries in a fresh list, whether they come from text, child
 * elements, binding or copying, and passes it to make, which gives the field's own collection
 * type. DictionaryKind takes its keys from attribute and element names, so only an element can
 * fill it.
 */
using System.Diagnostics.CodeAnalysis;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>Several values: in an attribute with commas between them, in an element one child each.</summary>
internal sealed class ListKind<TList, T>(ValueKind<T> item, Func<List<T>, TList> make) : ValueKind<TList> where TList : class, IReadOnlyCollection<T>
{
    internal override TList? Read(FileReading at, string text)
    {
        if (text == "none")
        {
            return make([]);
        }

        var list = new List<T>();
        foreach (var part in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // One part can give several values: if "A" matches three objects and "B" one, "A, B"
            // gives four.
            list.AddRange(item.ReadMany(at, part));
        }

        return make(list);
    }

    internal override TList? ReadElement(FileReading at, XElement element) =>
        element.HasElements ? make([.. element.Elements().Select(child => item.ReadElement(at, child)!)]) : Read(at, element.Value.Trim());

    internal override void FindNeeds(ParsedFile file, string text)
    {
        foreach (var part in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            item.FindNeeds(file, part);
        }
    }

    internal override bool TryBind(FileReading at, string field, [MaybeNullWhen(false)] out TList value)
    {
        // Null means that there was nothing to bind; an empty result still binds, as an empty
        // collection.
        value = item.BindMany(at, field) is { } found ? make([.. found]) : null;
        return value != null;
    }

    internal override TList Copy(TList value)
    {
        if (value == null)
        {
            return null!;
        }

        var copy = new List<T>(value.Count);
        foreach (var one in value)
        {
            // Copying item by item lets references inside the copied tree lead into the copy.
            copy.Add(item.Copy(one));
        }

        return make(copy);
    }
}

/// <summary>Values by name: elements whose names are the keys, or attributes where the values are plain.</summary>
internal sealed class DictionaryKind<T>(ValueKind<T> item) : ValueKind<Dictionary<string, T>>
{
    internal override Dictionary<string, T> Read(FileReading at, string text) => text is "none" or "" ? [] : throw SimpleKinds.No(text, "a list by names: write an element with one attribute each");

    internal override Dictionary<string, T> ReadElement(FileReading at, XElement element)
    {
        var all = new Dictionary<string, T>();
        foreach (var attribute in element.Attributes())
        {
            all.Add(attribute.Name.LocalName, item.Read(at, attribute.Value)!);
        }

        foreach (var child in element.Elements())
        {
            // Add throws on a repeated key, also when a child has the name of an attribute.
            all.Add(child.Name.LocalName, item.ReadElement(at, child)!);
        }

        return all;
    }

    internal override Dictionary<string, T> Copy(Dictionary<string, T> value) => value?.ToDictionary(pair => pair.Key, pair => item.Copy(pair.Value))!;
}
