using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>Builds the sleeping objects of a scene or template file: first the tree, then the fields, then what binds by itself.</summary>
internal sealed class SceneBuilder(string file) : FileReading(file)
{
    private static readonly HashSet<string> ForObjects = ["name", "template", "active", "layer", "tag", "exposes"];

    private readonly SceneNames _names = new();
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
        exposed = builder.ReadExposed(element, root);
        builder.ThrowFaults();
        assets = builder;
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

        var roots = element.Elements().Select(child => builder.AddObject(child, null)).ToList();
        builder.SetFields();
        builder.ThrowFaults();
        assets = builder;
        return roots;
    }

    public override IEnumerable<SceneObject> FindMany(string text, Func<SceneObject, bool> fits) =>
        text.EndsWith("/*", StringComparison.Ordinal)
            ? Find(text[..^2], _ => true).Transform.Children.Select(child => child.Object).Where(fits)
            : base.FindMany(text, fits);

    public override SceneObject? FindNamesake(string field, Func<SceneObject, bool> fits) => Owner == null ? null : _names.Namesake(Owner.Object, field, fits);

    public override List<SceneObject>? ChildrenOfNamesake(string field, Func<SceneObject, bool> fits) =>
        FindNamesake(field, _ => true)?.Transform.Children.Select(child => child.Object).Where(fits).ToList();

    protected override SceneObject FindInFile(string text, Func<SceneObject, bool> fits) => _names.Find(Owner!.Object, text, fits);

    protected override string Place(XObject source, string what) => base.Place(source, Owner == null ? what : $"{Owner.Object.Path}: {what}");

    private static string NameOf(XElement element) =>
        element.Attribute("name")?.Value ?? (element.Name.LocalName == "Object" ? throw new FormatException("an <Object> needs a name") : element.Name.LocalName);

    // A component's own name makes an element a component, unless it says that it is an object.
    private static SceneType? ComponentNamed(XElement element) =>
        element.Attribute("template") == null && TypeRegistry.Find(element.Name.LocalName) is { IsComponent: true, CanMake: true } type
        && !typeof(Transform).IsAssignableFrom(type.Type) ? type : null;

    private SceneObject AddObject(XElement element, SceneObject? parent)
    {
        SceneObject made;
        var template = element.Attribute("template")?.Value;
        try
        {
            made = template == null ? MakePlain(element, parent) : Include(element, template);
        }
        catch (Exception fault) when (fault is FormatException or SceneFileException)
        {
            Fault(element, element.Name.LocalName, fault.Message);
            made = SceneObject.Create(element.Name.LocalName, rect: true);
            element = new XElement(element.Name);
        }

        if (parent != null)
        {
            made.Transform.Attach(parent.Transform);
        }

        _written.Add(made);
        _names.Add(made);
        Guard(element, made.Path, () => Placement.Apply(element, made.Transform, isNew: template == null));
        ReadSwitches(element, made, parent);
        ReadFieldAttributes(element, made);
        AddChildren(element, made);
        return made;
    }

    private SceneObject MakePlain(XElement element, SceneObject? parent) =>
        SceneObject.Create(NameOf(element), rect: parent?.HasRect == true || NeedsRect(element));

    // What lies below a canvas of its own, as on a monitor in space, says nothing about the objects above it.
    private bool NeedsRect(XElement element)
    {
        var isRect = Placement.NeedsRectangle(element);
        foreach (var child in element.Elements())
        {
            isRect |= ComponentNamed(child) is { } type ? typeof(INeedsRect).IsAssignableFrom(type.Type)
                : !child.Elements().Any(inner => ComponentNamed(inner)?.Type == typeof(Canvas))
                    && (child.Attribute("template") is { } template ? IncludesRect(template.Value) : NeedsRect(child));
        }

        return isRect;
    }

    private bool IncludesRect(string template) =>
        Assets.Exists<SceneTemplate>(template) && Asset<SceneTemplate>(template) is { Root: { HasRect: true } root } && root.Get<Canvas>() == null;

    private SceneObject Include(XElement element, string key)
    {
        var template = Template(key);
        var copy = SceneCopy.Sleeping(template.Root);
        copy.Name = element.Name.LocalName == "Object" ? NameOf(element) : element.Attribute("name")?.Value ?? element.Name.LocalName;
        _exposed[copy] = template.Exposed;
        return copy;
    }

    private void ReadSwitches(XElement element, SceneObject made, SceneObject? parent)
    {
        Guard(element, made.Path, () =>
        {
            if (element.Attribute("active") is { } active)
            {
                made.SetActive(SimpleKinds.Of<bool>().Read(this, active.Value));
            }

            made.Tag = element.Attribute("tag")?.Value ?? made.Tag;
            if (element.Attribute("layer") is { } layer)
            {
                SetLayer(made, Layers.Number(layer.Value));
            }
            else if (made.Layer == 0 && parent != null)
            {
                SetLayer(made, parent.Layer);
            }
        });
    }

    private static void SetLayer(SceneObject sceneObject, int layer)
    {
        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Transform.Children)
        {
            SetLayer(child.Object, layer);
        }
    }

    // Besides the object's own attributes, an included object takes its components' fields and what its template exposes.
    private void ReadFieldAttributes(XElement element, SceneObject made)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (Placement.IsPlace(name) || ForObjects.Contains(name))
            {
                continue;
            }

            Guard(attribute, $"{made.Path}: {name}", () =>
            {
                var (component, field) = FindField(made, name);
                _values.Add((component, field, attribute));
            });
        }
    }

    private (Component, SceneField) FindField(SceneObject sceneObject, string name)
    {
        if (_exposed.TryGetValue(sceneObject, out var exposed) && exposed.TryGetValue(name, out var inner))
        {
            return inner.In(sceneObject);
        }

        var found = sceneObject.Components.Where(component => component is not Transform)
            .Select(component => (component, Field: component.SceneType?.Field(name)!)).Where(pair => pair.Field != null).ToList();
        return found.Count switch
        {
            1 => found[0],
            0 => throw new FormatException("no such attribute; a component's fields stand in the component's element"),
            _ => throw new FormatException($"several components have it: {string.Join(", ", found.Select(pair => pair.component.GetType().Name))}"),
        };
    }

    private void AddChildren(XElement element, SceneObject made)
    {
        foreach (var child in element.Elements())
        {
            if (ComponentNamed(child) is { } type)
            {
                AddComponent(child, type, made);
            }
            else if (Overridden(child, made) is { } inner)
            {
                Override(child, inner);
            }
            else
            {
                AddObject(child, made);
            }
        }
    }

    private void AddComponent(XElement element, SceneType type, SceneObject on)
    {
        // What an include already has is changed, not added again.
        var component = IsIncluded(on) ? on.Components.FirstOrDefault(existing => existing.GetType() == type.Type) : null;
        if (component == null)
        {
            component = on.Add((Component)type.Make());
            _components.Add((component, type, element));
        }

        foreach (var source in element.Attributes().Cast<XObject>().Concat(element.Elements()))
        {
            var name = source is XAttribute attribute ? attribute.Name.LocalName : ((XElement)source).Name.LocalName;
            Guard(source, $"{on.Path}: {type.Name}.{name}", () =>
            {
                if (name == "enabled" && source is XAttribute enabled)
                {
                    component.Enabled = SimpleKinds.Of<bool>().Read(this, enabled.Value);
                    return;
                }

                _values.Add((component, type.Field(name) ?? throw new FormatException(NoField(type, source)), source));
            });
        }
    }

    private static string NoField(SceneType type, XObject source) => source is XElement
        ? $"no such field. An object of the name {type.Name} is written <Object name=\"{type.Name}\">"
        : $"no such field; there are {string.Join(", ", type.Fields.Select(field => field.Name))}";

    // Inside an include, an element that has the name of an object there changes that object.
    private SceneObject? Overridden(XElement element, SceneObject parent)
    {
        if (element.Attribute("template") != null || !IsIncluded(parent))
        {
            return null;
        }

        var name = element.Attribute("name")?.Value ?? element.Name.LocalName;
        var found = parent.Transform.Children.Select(child => child.Object).Where(child => child.Name == name && !_written.Contains(child)).ToList();
        if (found.Count == 0)
        {
            Collect(parent);
        }

        if (found.Count > 1)
        {
            Fault(element, parent.Path, $"the template has several objects called \"{name}\"");
        }

        return found.FirstOrDefault();

        void Collect(SceneObject at)
        {
            foreach (var child in at.Transform.Children.Where(child => !_written.Contains(child.Object)))
            {
                if (child.Object.Name == name)
                {
                    found.Add(child.Object);
                }

                Collect(child.Object);
            }
        }
    }

    private bool IsIncluded(SceneObject sceneObject) => _exposed.ContainsKey(sceneObject) || !_written.Contains(sceneObject);

    private void Override(XElement element, SceneObject inner)
    {
        Guard(element, inner.Path, () => Placement.Apply(element, inner.Transform, isNew: false));
        ReadSwitches(element, inner, null);
        ReadFieldAttributes(element, inner);
        AddChildren(element, inner);
    }

    private void SetFields()
    {
        var set = new HashSet<(Component, SceneField)>();
        foreach (var (component, field, source) in _values)
        {
            Owner = component;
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

        Owner = null;
    }

    // exposes="text=Label.Text, icon=Icon.Sprite": short names for fields inside, for those that include the template.
    private Dictionary<string, ExposedField> ReadExposed(XElement element, SceneObject root)
    {
        var all = _exposed.TryGetValue(root, out var inherited) ? new Dictionary<string, ExposedField>(inherited) : [];
        if (element.Attribute("exposes") is not { } source)
        {
            return all;
        }

        Guard(source, root.Name + ": exposes", () =>
        {
            foreach (var part in source.Value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                if (part.Split('=', StringSplitOptions.TrimEntries) is not [var name, var target] || target.LastIndexOf('.') is var dot && dot < 0)
                {
                    throw SimpleKinds.No(part, "name=Object.Field");
                }

                var owner = dot == 0 ? root : _names.Find(root, target[..dot], _ => true);
                var (component, field) = FindField(owner, target[(dot + 1)..]);
                all[name] = ExposedField.Of(root, component, field);
            }
        });
        return all;
    }
}
