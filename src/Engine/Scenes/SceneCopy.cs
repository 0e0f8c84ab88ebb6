namespace Tempolane.Engine;

/// <summary>
/// Deep copies of objects: what a file may set is copied, and references inside the copied tree lead into the copy.
/// </summary>
public static class SceneCopy
{
    /// <summary>Copies an object with everything below it; the copy wakes under its new parent before the call returns.</summary>
    public static SceneObject Copy(this SceneObject original, Transform? parent = null)
    {
        var copy = Sleeping(original);
        FileOf(original)?.KeepFor(copy);
        copy.Transform.SetParent(parent, keepWorldPlace: false);
        if (parent is not { Object.IsDormant: true })
        {
            copy.Awaken();
        }

        return copy;
    }

    /// <summary>Copies the component's object and gives the same component of the copy.</summary>
    public static T Copy<T>(this T original, Transform? parent = null) where T : Component
    {
        var place = original.Object.Components.Index().First(pair => pair.Item == original).Index;
        return (T)original.Object.Copy(parent).Components[place];
    }

    /// <summary>Copies a data record with all records in it, also those from files of their own. Assets stay shared.</summary>
    public static T DeepCopy<T>(T record) where T : class
    {
        var before = SharedData.IsIgnored;
        SharedData.IsIgnored = true;
        try
        {
            return RecordKind<T>.Only.Copy(record);
        }
        finally
        {
            SharedData.IsIgnored = before;
        }
    }

    /// <summary>A dormant copy, like a template.</summary>
    internal static SceneObject Sleeping(SceneObject original) => Sleeping([original])[0];

    /// <summary>Dormant copies of objects that refer to each other.</summary>
    internal static SceneObject[] Sleeping(params ReadOnlySpan<SceneObject> originals)
    {
        try
        {
            var copies = new SceneObject[originals.Length];
            for (var i = 0; i < copies.Length; i++)
            {
                copies[i] = CopyTree(originals[i]);
            }

            foreach (var original in originals)
            {
                CopyFields(original);
            }

            return copies;
        }
        finally
        {
            foreach (var original in originals)
            {
                Forget(original);
            }
        }
    }

    private static ObjectFile? FileOf(SceneObject original)
    {
        var at = original;
        while (at.File == null && at.Transform.Parent is { } above)
        {
            at = above.Object;
        }

        return at.File;
    }

    private static SceneObject CopyTree(SceneObject original)
    {
        var copy = SceneObject.Create(original.Name, original.HasRect, original.ActiveSelf);
        copy.Layer = original.Layer;
        copy.Tag = original.Tag;
        original.CopiedTo = copy;
        original.Transform.CopiedTo = copy.Transform;
        copy.Transform.CopyPlace(original.Transform);
        foreach (var component in original.Components)
        {
            if (component == original.Transform || !component.IsAlive())
            {
                continue;
            }

            if (component.SceneType is not { CanMake: true } type)
            {
                Log.Once(LogLevel.Error, $"{original.Path}: a {component.GetType().Name} cannot be copied, as no file could make it");
                continue;
            }

            var made = (Component)type.Make();
            component.CopiedTo = copy.Add(made);
            made.Enabled = component.Enabled;
        }

        foreach (var child in original.Transform.Children)
        {
            if (child.IsAlive())
            {
                CopyTree(child.Object).Transform.Attach(copy.Transform);
            }
        }

        return copy;
    }

    private static void CopyFields(SceneObject original)
    {
        foreach (var component in original.Components)
        {
            if (component == original.Transform || component.CopiedTo is not { } copy)
            {
                continue;
            }

            foreach (var field in component.SceneType!.AllFields)
            {
                field.Copy(component, copy);
            }
        }

        foreach (var child in original.Transform.Children)
        {
            CopyFields(child.Object);
        }
    }

    private static void Forget(SceneObject original)
    {
        original.CopiedTo = null;
        foreach (var component in original.Components)
        {
            component.CopiedTo = null;
        }

        foreach (var child in original.Transform.Children)
        {
            Forget(child.Object);
        }
    }
}
