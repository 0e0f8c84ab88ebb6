namespace Tempolane.Engine;

/// <summary>Marks a field that a scene, template or data file may set. The loader touches no other field.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FromSceneAttribute : Attribute
{
    /// <summary>The code copes without a value. A required reference that stays unbound is an error at load.</summary>
    public bool Optional { get; init; }
}

/// <summary>Marks a plain class whose fields are written in data files: a list's record, a settings asset, a clip.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = true)]
public sealed class SceneDataAttribute : Attribute;
