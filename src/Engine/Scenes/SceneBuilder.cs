/*
 * Builds a template or a scene in a fixed order: AddObject makes the whole tree and queues the
 * values, SetFields reads them and binds the fields left out, and ThrowFaults stops the build if
 * anything was wrong. Fields wait for the tree because a reference may name an object anywhere in
 * it. On success the used assets go to the caller, who has to dispose of them; on failure
 * ThrowFaults has already done so.
 */
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>Builds the dormant objects of a scene or template file: first the tree, then the fields, then what binds by itself.</summary>
internal sealed partial class SceneBuilder(string file) : FileReading(file)
{
    private static readonly HashSet<string> ForObjects = ["name", "template", "model", "active", "layer", "tag", "exposes"];

    private readonly SceneNames _names = new();
    /// <summary>
    /// Holds the objects that AddObject made; those inside a template's or model's copy are absent,
    /// which is how IsIncluded tells them apart.
    /// </summary>
    private readonly HashSet<SceneObject> _written = [];
    private readonly List<(Component Component, SceneField Field, XObject Source)> _values = [];
    private readonly List<(Component Component, SceneType Type, XElement Element)> _components = [];
    private readonly Dictionary<SceneObject, IReadOnlyDictionary<string, ExposedField>> _exposed = [];

    public static SceneObject BuildTemplate(ParsedFile file, out IDisposable assets, out Dictionary<string, ExposedField> exposed)
    {
        var builder = new SceneBuilder(file.Name);
        var element = file.Root;
        var root = builder.AddObject(element, null);
        builder.SetFields();
        // The paths are taken from the finished tree, and before ThrowFaults, so that errors in
        // them are reported with the others.
        exposed = builder.ReadExposed(element, root);
        builder.ThrowFaults();
        assets = builder.Uses;
        return root;
    }

    public static List<SceneObject> BuildScene(ParsedFile file, out IDisposable assets)
    {
        var builder = new SceneBuilder(file.Name);
        var element = file.Root;
        if (element.Name.LocalName != "Scene" || element.HasAttributes)
        {
            builder.Fault(element, element.Name.LocalName, "a scene file starts with a plain <Scene>");
        }

        // ToList makes the objects now; a lazy query would run only after SetFields had found
        // nothing to set.
        var roots = element.Elements().Select(child => builder.AddObject(child, null)).ToList();
        builder.SetFields();
        builder.ThrowFaults();
        assets = builder.Uses;
        return roots;
    }

    public override IEnumerable<SceneObject> FindMany(string text, Func<SceneObject, bool> fits) =>
        text.EndsWith("/*", StringComparison.Ordinal)
            ? Find(text[..^2], _ => true).Transform.Children.Select(child => child.Object).Where(fits)
            : base.FindMany(text, fits);

    public override SceneObject? FindNamesake(string field, Func<SceneObject, bool> fits) => Owner == null ? null : _names.Namesake(Owner.Object, field, fits);

    public override List<SceneObject>? ChildrenOfNamesake(string field, Func<SceneObject, bool> fits) =>
        FindNamesake(field, _ => true)?.Transform.Children.Select(child => child.Object).Where(fits).ToList();

    /// <summary>
    /// The search starts from the owner's object, so it needs the Owner that SetFields sets.
    /// </summary>
    protected override SceneObject FindInFile(string text, Func<SceneObject, bool> fits) => _names.Find(Owner!.Object, text, fits);

    protected override string Place(XObject source, string what) => base.Place(source, Owner == null ? what : $"{Owner.Object.Path}: {what}");

    private void SetFields()
    {
        var set = new HashSet<(Component, SceneField)>();
        // The sort is stable, so values of equal order are read in the order in which they were
        // queued.
        foreach (var (component, field, source) in _values.OrderBy(value => value.Field.Order))
        {
            Owner = component;
            // Noted before the reading, so that a field with a faulty value is not bound as well.
            set.Add((component, field));
            Guard(source, $"{component.GetType().Name}.{field.Name}", () => field.Read(this, component, source));
        }

        foreach (var (component, type, element) in _components)
        {
            Owner = component;
            foreach (var field in type.AllFields)
            {
                if (!set.Contains((component, field)))
                {
                    Guard(element, $"{type.Name}.{field.Name}", () => field.Bind(this, component));
                }
            }
        }

        // Otherwise Place would put the faults of ReadExposed under the path of the last
        // component.
        Owner = null;
    }
}
