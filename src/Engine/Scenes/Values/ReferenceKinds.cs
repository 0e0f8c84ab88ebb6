/*
 * Resolves texts that point at something else: a component, a scene object or an asset.
 * ComponentKind and ObjectKind search through FileReading by text, or by the field's name when
 * binding, and differ in the test that a found object must pass. AssetKind asks for an asset by
 * key. FindNeeds notes keys on the ParsedFile beforehand, and TemplateNeed does that for both
 * scene kinds.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>A component, named by the object that has it, or by a template as "@Key".</summary>
internal sealed class ComponentKind<T> : ValueKind<T> where T : class
{
    public static readonly ComponentKind<T> Only = new();

    /// <summary>
    /// Has narrows the search to objects with the component, and On then takes it from the object
    /// found.
    /// </summary>
    internal override T? Read(FileReading at, string text) => text == "none" ? null : On(at.Find(text, Has));

    internal override IEnumerable<T> ReadMany(FileReading at, string text) => at.FindMany(text, Has).Select(On);

    internal override void FindNeeds(ParsedFile file, string text) => TemplateNeed.Find(file, text);

    internal override bool TryBind(FileReading at, string field, [MaybeNullWhen(false)] out T value)
    {
        // A null from FindNamesake passes through as null, so the result is false and no exception
        // is thrown.
        value = at.FindNamesake(field, Has)?.Get<T>();
        return value != null;
    }

    internal override IReadOnlyList<T>? BindMany(FileReading at, string field) => at.ChildrenOfNamesake(field, Has)?.Select(On).ToList();

    /// <summary>
    /// CopiedTo leads to the counterpart in the copied tree. A component without one, or a null, is
    /// returned as it is.
    /// </summary>
    internal override T Copy(T value) => value is Component { CopiedTo: T copy } ? copy : value;

    private static bool Has(SceneObject sceneObject) => sceneObject.Get<T>() != null;

    private static T On(SceneObject sceneObject) => sceneObject.Get<T>() ?? throw new FormatException($"{sceneObject.Path} has no {typeof(T).Name}");
}

internal sealed class ObjectKind : ValueKind<SceneObject>
{
    public static readonly ObjectKind Only = new();

    internal override SceneObject? Read(FileReading at, string text) => text == "none" ? null : at.Find(text, _ => true);

    internal override IEnumerable<SceneObject> ReadMany(FileReading at, string text) => at.FindMany(text, _ => true);

    internal override void FindNeeds(ParsedFile file, string text) => TemplateNeed.Find(file, text);

    internal override bool TryBind(FileReading at, string field, [MaybeNullWhen(false)] out SceneObject value)
    {
        value = at.FindNamesake(field, _ => true);
        return value != null;
    }

    internal override IReadOnlyList<SceneObject>? BindMany(FileReading at, string field) => at.ChildrenOfNamesake(field, _ => true);

    internal override SceneObject Copy(SceneObject value) => value?.CopiedTo ?? value!;
}

/// <summary>An asset by its key. A missing one is logged and leaves the field empty, so the screen still opens.</summary>
internal sealed class AssetKind<T> : ValueKind<T> where T : class
{
    public static readonly AssetKind<T> Only = new();

    /// <summary>
    /// The "@" is optional here, and FindNeeds strips it in the same way, so that the key noted is
    /// the key asked for.
    /// </summary>
    internal override T? Read(FileReading at, string text) => text == "none" ? null : at.Asset<T>(text.TrimStart('@'));

    internal override void FindNeeds(ParsedFile file, string text)
    {
        if (text != "none")
        {
            file.Need<T>(text.TrimStart('@'));
        }
    }
}

internal static class TemplateNeed
{
    public static void Find(ParsedFile file, string text)
    {
        if (text.StartsWith('@'))
        {
            file.Need<SceneTemplate>(text[1..]);
        }
    }
}
