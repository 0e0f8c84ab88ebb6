namespace Tempolane.Engine;

/// <summary>A field inside a template, stored as a path so that it can be found in every copy.</summary>
internal sealed record ExposedField(int[] Way, int Component, SceneField Field)
{
    public static ExposedField Of(SceneObject root, Component component, SceneField field)
    {
        var way = new List<int>();
        for (var at = component.Transform; at != root.Transform; at = at.Parent!)
        {
            way.Insert(0, at.SiblingIndex);
        }

        var index = component.Object.Components.Index().First(pair => pair.Item == component).Index;
        return new ExposedField([.. way], index, field);
    }

    public (Component Component, SceneField Field) In(SceneObject copy)
    {
        var at = copy.Transform;
        foreach (var index in Way)
        {
            at = at.Children[index];
        }

        return (at.Object.Components[Component], Field);
    }
}
