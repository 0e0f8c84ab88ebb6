namespace Tempolane.Engine;

/// <summary>The objects that one file writes, by name, and the rules by which a reference finds one of them.</summary>
internal sealed class SceneNames
{
    private readonly Dictionary<string, List<SceneObject>> _byName = new(StringComparer.OrdinalIgnoreCase);

    public void Add(SceneObject sceneObject)
    {
        if (!_byName.TryGetValue(sceneObject.Name, out var named))
        {
            _byName[sceneObject.Name] = named = [];
        }

        named.Add(sceneObject);
    }

    /// <summary>
    /// A name or a path such as "Body/Label", seen from an object: "." is itself, ".." its parent. The nearest object of that name is meant,
    /// below it first; insides of included templates only when the file itself has none.
    /// </summary>
    public SceneObject Find(SceneObject from, string path, Func<SceneObject, bool> fits)
    {
        var steps = path.Split('/');
        var at = steps[0] switch
        {
            "." => from,
            ".." => from.Transform.Parent?.Object ?? throw new FormatException($"nothing lies above {from.Path}"),
            var name => Nearest(from, name, steps.Length == 1 ? fits : _ => true),
        };
        foreach (var step in steps.AsSpan(1))
        {
            at = step == ".." ? at.Transform.Parent?.Object : at.Transform.Find(step)?.Object ?? Inside(at, step, _ => true);
            if (at == null)
            {
                throw new FormatException($"\"{path}\" leads nowhere: nothing is called \"{step}\" there");
            }
        }

        return at;
    }

    /// <summary>The one object of a field's name below an object; insides of included templates don't count.</summary>
    public SceneObject? Namesake(SceneObject from, string field, Func<SceneObject, bool> fits)
    {
        var name = field.TrimStart('_');
        if (!_byName.TryGetValue(name, out var named))
        {
            return null;
        }

        var below = Within(from.Transform, named, one => one != from && fits(one));
        return below.Count > 1 ? throw Several(name, below) : below.Count == 1 ? below[0] : null;
    }

    private SceneObject Nearest(SceneObject from, string name, Func<SceneObject, bool> fits)
    {
        if (_byName.TryGetValue(name, out var named))
        {
            // Below the object first, then below its parent, and so on; the last round takes other roots in.
            for (var scope = from.Transform; ; scope = scope.Parent)
            {
                var near = Within(scope, named, one => one.Name == name && fits(one));
                if (near.Count > 0)
                {
                    return near.Count == 1 ? near[0] : throw Several(name, near);
                }

                if (scope == null)
                {
                    break;
                }
            }
        }

        return Inside(from, name, fits) ?? throw new FormatException(named != null ? $"\"{name}\" has no such component" : $"nothing is called \"{name}\"{NearName.Ask(name, _byName.Keys)}");
    }

    private static List<SceneObject> Within(Transform? scope, List<SceneObject> named, Func<SceneObject, bool> fits)
    {
        var found = new List<SceneObject>();
        foreach (var one in named)
        {
            var at = one.Transform;
            while (at != null && at != scope)
            {
                at = at.Parent;
            }

            if (at == scope && fits(one))
            {
                found.Add(one);
            }
        }

        return found;
    }

    private static SceneObject? Inside(SceneObject from, string name, Func<SceneObject, bool> fits)
    {
        var found = new List<SceneObject>();
        Collect(from);
        return found.Count > 1 ? throw Several(name, found) : found.Count == 1 ? found[0] : null;

        void Collect(SceneObject at)
        {
            foreach (var child in at.Transform.Children)
            {
                if (child.Object.Name == name && fits(child.Object))
                {
                    found.Add(child.Object);
                }

                Collect(child.Object);
            }
        }
    }

    private static FormatException Several(string name, List<SceneObject> found) =>
        new($"several objects are called \"{name}\": {string.Join(", ", found.Select(one => one.Path))}; write a path");
}
