namespace Tempolane.Engine;

/// <summary>A number for each property name, so that a frame never compares strings.</summary>
public static class ShaderProperty
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly List<string> Names = [""];

    public static readonly int MainTex = Id("_MainTex");
    public static readonly int Color = Id("_Color");

    /// <summary>The property's number, always above 0.</summary>
    public static int Id(string name)
    {
        lock (Gate)
        {
            if (!Ids.TryGetValue(name, out var id))
            {
                id = Names.Count;
                Ids[name] = id;
                Names.Add(name);
            }

            return id;
        }
    }

    public static string Name(int id)
    {
        lock (Gate)
        {
            return id > 0 && id < Names.Count ? Names[id] : "";
        }
    }
}
