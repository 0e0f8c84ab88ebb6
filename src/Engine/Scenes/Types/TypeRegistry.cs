namespace Tempolane.Engine;

/// <summary>
/// The classes that files may name, by their short names: a fixed list that the generator writes for each assembly.
/// A class is described on first use, so the list costs nothing at the start.
/// </summary>
public static class TypeRegistry
{
    private static readonly List<ISceneTypes> Assemblies = [];
    private static readonly Dictionary<string, SceneType?> ByName = [];
    private static readonly Dictionary<Type, SceneType?> ByType = [];

    public static IEnumerable<string> Names => Assemblies.SelectMany(assembly => assembly.Names.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    public static void Add(ISceneTypes assembly)
    {
        lock (Assemblies)
        {
            Assemblies.Add(assembly);
            ByName.Clear();
            ByType.Clear();
        }
    }

    public static SceneType? Find(string name)
    {
        lock (Assemblies)
        {
            if (!ByName.TryGetValue(name, out var found))
            {
                for (var i = 0; i < Assemblies.Count && found == null; i++)
                {
                    found = Assemblies[i].Find(name);
                }

                ByName[name] = found;
            }

            return found;
        }
    }

    /// <summary>Null for a class that files cannot name, such as a private one.</summary>
    public static SceneType? Of(Type type)
    {
        lock (Assemblies)
        {
            if (!ByType.TryGetValue(type, out var found))
            {
                found = Find(NameOf(type));
                ByType[type] = found = found?.Type == type ? found : null;
            }

            return found;
        }
    }

    private static string NameOf(Type type) => type.DeclaringType == null ? type.Name : NameOf(type.DeclaringType) + "." + type.Name;
}
