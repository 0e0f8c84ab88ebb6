/*
 * Walks a file's elements and makes the tree. AddObject makes one object, attaches it, reads its
 * attributes and calls AddChildren, which sends each child element to AddComponent, to Override or
 * back to AddObject. Placement, switches and layers take effect at once, while field values and
 * new components are only queued in _values and _components for SetFields. Errors are recorded
 * through Guard or Fault, so one pass can report many.
 */
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>Makes objects and components from elements.</summary>
internal sealed partial class SceneBuilder
{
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
            made = template != null ? Include(element, template)
                : element.Attribute("model") is { } model ? IncludeModel(element, model.Value) : MakePlain(element, parent);
        }
        catch (Exception fault) when (fault is FormatException or SceneFileException)
        {
            // A bare object takes the place of the failed one so that the walk goes on. The
            // element is emptied as well, or its attributes and children would add faults that
            // merely follow from this one.
            Fault(element, element.Name.LocalName, fault.Message);
            made = SceneObject.Create(element.Name.LocalName, rect: true);
            element = new XElement(element.Name);
        }

        if (parent != null)
        {
            made.Transform.Attach(parent.Transform);
        }

        // This must come before AddChildren, because IsIncluded takes an object that is not in
        // _written for the inside of an include.
        _written.Add(made);
        _names.Add(made);
        Guard(element, made.Path, () => Placement.Apply(element, made.Transform, isNew: template == null));
        ReadSwitches(element, made, parent);
        // Short names are resolved by child and component index, so they are looked up before
        // AddChildren, where "replaces" may remove a component.
        ReadFieldAttributes(element, made);
        AddChildren(element, made);
        return made;
    }

    private SceneObject MakePlain(XElement element, SceneObject? parent) =>
        SceneObject.Create(NameOf(element), rect: parent?.HasRect == true || NeedsRect(element));

    // What lies below a canvas of its own, as on a monitor in space, says nothing about the objects above it.
    private bool NeedsRect(XElement element)
    {
        // The kind of transform is chosen when the object is made, before its children exist, so
        // the need is read ahead from the elements and the templates that they name.
        var isRect = Placement.NeedsRectangle(element);
        foreach (var child in element.Elements())
        {
            isRect |= ComponentNamed(child) is { } type ? typeof(INeedsRect).IsAssignableFrom(type.Type)
                : !child.Elements().Any(inner => ComponentNamed(inner)?.Type == typeof(Canvas))
                    && (child.Attribute("template") is { } template ? IncludesRect(template.Value) : NeedsRect(child));
        }

        return isRect;
    }

    /// <summary>
    /// A missing template counts as having no rectangle; Include reports it when its element is
    /// reached.
    /// </summary>
    private bool IncludesRect(string template) =>
        Assets.Exists<SceneTemplate>(template) && Asset<SceneTemplate>(template) is { Root: { HasRect: true } root } && root.Get<Canvas>() == null;

    private void ReadSwitches(XElement element, SceneObject made, SceneObject? parent)
    {
        // This runs before AddChildren, so an object's layer is settled when its children take it.
        // Roots and overridden objects get no parent here and keep their layer.
        Guard(element, made.Path, () =>
        {
            if (element.Attribute("active") is { } active)
            {
                made.SetActive(SimpleKinds.Of<bool>().Read(this, active.Value));
            }

            made.Tag = element.Attribute("tag")?.Value ?? made.Tag;
            if (element.Attribute("layer") is { } layer)
            {
                made.SetLayerOfTree(Layers.Number(layer.Value));
            }
            else if (parent != null)
            {
                TakeLayer(made, parent.Layer);
            }
        });
    }

    /// <summary>What an included template draws on a layer of its own stays there.</summary>
    private static void TakeLayer(SceneObject sceneObject, int layer)
    {
        // Layer 0 counts as not set. Below a parent on layer 5, a child on 0 moves to 5, while a
        // child on 3 stays there with all that is below it.
        if (layer == 0 || sceneObject.Layer != 0)
        {
            return;
        }

        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Transform.Children)
        {
            TakeLayer(child.Object, layer);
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
                // The value is only queued, since it may refer to an object that is written
                // further down.
                var (component, field) = FindField(made, name);
                _values.Add((component, field, attribute));
            });
        }
    }

    private void AddChildren(XElement element, SceneObject made)
    {
        foreach (var child in element.Elements())
        {
            // The order decides: a component's name wins over an included object of that name, and
            // only what is neither becomes a new object.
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
        // Only the exact class counts as existing. A component that is merely changed does not
        // enter _components, so SetFields does not bind the fields that the element leaves out.
        if (component == null)
        {
            component = on.Add((Component)type.Make());
            _components.Add((component, type, element));
        }

        // A field may be written as an attribute or as a child element, and each has its own
        // Guard, so one error does not hide the next.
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

                if (name == "replaces" && source is XAttribute replaces)
                {
                    // The new component is already on the object, so it has to be kept out of the
                    // search for the one that it replaces.
                    var included = IsIncluded(on) ? on.Components.FirstOrDefault(other => other != component && other.GetType().Name == replaces.Value) : null;
                    on.Remove(included ?? throw new FormatException($"the included object has no {replaces.Value}"));
                    return;
                }

                _values.Add((component, type.Field(name) ?? throw new FormatException(NoField(type, source)), source));
            });
        }
    }

    /// <summary>
    /// An element that is no field may be meant as a child object with a component's name, so the
    /// message shows how to write that.
    /// </summary>
    private static string NoField(SceneType type, XObject source) => source is XElement
        ? $"no such field. An object of the name {type.Name} is written <Object name=\"{type.Name}\">"
        : type.NoField(((XAttribute)source).Name.LocalName);
}
