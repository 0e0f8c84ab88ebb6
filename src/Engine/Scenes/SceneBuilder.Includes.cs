/*
 * Brings templates and models into the tree and lets the file change their insides. Include and
 * IncludeModel make a sleeping copy and enter its root in _exposed; the objects within it are
 * recognised by not being in _written. Overridden finds the inner object that an element means,
 * and Override applies the element to it. FindField resolves an attribute's name to a component's
 * field, and ReadExposed uses it to store a template's short names as paths.
 */
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>Copies templates into the tree and changes what is inside.</summary>
internal sealed partial class SceneBuilder
{
    private SceneObject Include(XElement element, string key)
    {
        var template = Template(key);
        var copy = SceneCopy.Sleeping(template.Root);
        copy.Name = element.Name.LocalName == "Object" ? NameOf(element) : element.Attribute("name")?.Value ?? element.Name.LocalName;
        _exposed[copy] = template.Exposed;
        return copy;
    }

    // A model's nodes count as an included template: the file reaches them by name and may add to them.
    private SceneObject IncludeModel(XElement element, string key)
    {
        var root = (Asset<Model>(key) ?? throw new FormatException($"the model \"{key}\" is missing or damaged")).CreateSleeping();
        root.Name = NameOf(element);
        // The table is empty, but the entry itself is what marks the root as included.
        _exposed[root] = new Dictionary<string, ExposedField>();
        foreach (var node in root.GetAllInChildren<Transform>(includeInactive: true).Where(node => node != root.Transform))
        {
            _names.Add(node.Object);
        }

        return root;
    }

    // Inside an include, an element that has the name of an object there changes that object.
    private SceneObject? Overridden(XElement element, SceneObject parent)
    {
        if (element.Attribute("template") != null || !IsIncluded(parent))
        {
            return null;
        }

        var name = element.Attribute("name")?.Value ?? element.Name.LocalName;
        // Direct children come first; deeper objects are searched only when no child fits. What
        // this file wrote is left out, so two elements with a name that the template lacks add two
        // objects.
        var found = parent.Transform.Children.Select(child => child.Object).Where(child => child.Name == name && !_written.Contains(child)).ToList();
        if (found.Count == 0)
        {
            Collect(parent);
        }

        // The first match is still returned so that reading goes on; the recorded fault ends the
        // build in ThrowFaults.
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

    /// <summary>
    /// An include's root is in _written too, since AddObject made it, so it has to be recognised by
    /// its entry in _exposed.
    /// </summary>
    private bool IsIncluded(SceneObject sceneObject) => _exposed.ContainsKey(sceneObject) || !_written.Contains(sceneObject);

    /// <summary>
    /// With isNew false and no parent passed, layout and layer stay as the template has them unless
    /// the element says otherwise.
    /// </summary>
    private void Override(XElement element, SceneObject inner)
    {
        Guard(element, inner.Path, () => Placement.Apply(element, inner.Transform, isNew: false));
        ReadSwitches(element, inner, null);
        ReadFieldAttributes(element, inner);
        AddChildren(element, inner);
    }

    private (Component, SceneField) FindField(SceneObject sceneObject, string name)
    {
        // A short name wins over a field of the same name on the object's own components.
        if (_exposed.TryGetValue(sceneObject, out var exposed) && exposed.TryGetValue(name, out var inner))
        {
            return inner.In(sceneObject);
        }

        var found = sceneObject.Components.Where(component => component is not Transform)
            .Select(component => (component, Field: component.SceneType?.Field(name)!)).Where(pair => pair.Field != null).ToList();
        // Exactly one component must have the field. A mistyped component name is read as an
        // object and fails here over its attributes, so the message also proposes near class
        // names.
        return found.Count switch
        {
            1 => found[0],
            0 => throw new FormatException("no such attribute" + (_exposed.ContainsKey(sceneObject) ? "" : $", and {sceneObject.Name} is no component{NearName.Ask(sceneObject.Name, TypeRegistry.Names)}")),
            _ => throw new FormatException($"several components have it: {string.Join(", ", found.Select(pair => pair.component.GetType().Name))}"),
        };
    }

    // exposes="text=Label.Text, icon=Icon.Sprite": short names for fields inside, for those that include the template.
    private Dictionary<string, ExposedField> ReadExposed(XElement element, SceneObject root)
    {
        // Inherited names are copied so that the included template's own table stays unchanged; a
        // name exposed again replaces the inherited one.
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

                // "Label.Text" is split at the last dot into the object Label and the field Text;
                // with nothing before the dot, as in ".Text", the root itself is meant.
                var owner = dot == 0 ? root : _names.Find(root, target[..dot], _ => true);
                var (component, field) = FindField(owner, target[(dot + 1)..]);
                all[name] = ExposedField.Of(root, component, field);
            }
        });
        return all;
    }
}
