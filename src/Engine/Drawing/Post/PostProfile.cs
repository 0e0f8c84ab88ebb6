namespace Tempolane.Engine;

/// <summary>A set of post effects with their values: a data file that volumes refer to.</summary>
[SceneData]
public sealed class PostProfile
{
    public List<PostEffectSettings> Effects = [];

    public T? Find<T>() where T : PostEffectSettings
    {
        foreach (var effect in Effects)
        {
            if (effect is T found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The effect of this type, added with its defaults when the profile lacks it.</summary>
    public T GetOrAdd<T>() where T : PostEffectSettings, new()
    {
        if (Find<T>() is not { } effect)
        {
            Effects.Add(effect = new T());
        }

        return effect;
    }

    public PostProfile Copy() => SceneCopy.DeepCopy(this);
}
