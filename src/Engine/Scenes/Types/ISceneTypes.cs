namespace Tempolane.Engine;

/// <summary>The scene types of one assembly; the generator writes it.</summary>
public interface ISceneTypes
{
    /// <summary>All names, parted by spaces.</summary>
    string Names { get; }

    SceneType? Find(string name);
}

/// <summary>Tells the generator of other assemblies which names are taken.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class SceneTypesAttribute(string names) : Attribute
{
    public string Names { get; } = names;
}
