using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Shows any scene or template by itself, for a look at what was written.</summary>
public static class ScenePreview
{
    private static readonly Color Ground = Color.Parse("1B1440");

    /// <summary>The query behind the key, as in "Stage?song=3&amp;second=42".</summary>
    public static IReadOnlyDictionary<string, string> Arguments { get; private set; } = new Dictionary<string, string>();

    /// <summary>Opens the scene of this key, or a stage with the template of this key.</summary>
    public static Scene? Open(string key)
    {
        key = TakeArguments(key);
        var scene = Assets.Exists<SceneFile>(key) || !Assets.Exists<SceneTemplate>(key) ? SceneLoader.Load(key) : Stage(key);
        scene?.Start();
        return scene;
    }

    /// <summary>Reads what stands behind a key, and gives the key alone.</summary>
    public static string TakeArguments(string key)
    {
        var parts = key.Split('?', 2);
        Arguments = parts.Skip(1).SelectMany(arguments => arguments.Split('&', StringSplitOptions.RemoveEmptyEntries))
            .Select(pair => pair.Split('=', 2)).GroupBy(pair => pair[0])
            .ToDictionary(pairs => pairs.Key, pairs => pairs.Last().ElementAtOrDefault(1) ?? "true");
        return parts[0];
    }

    private static Scene? Stage(string key)
    {
        if (Assets.Get<SceneTemplate>(key) is not { } template)
        {
            return null;
        }

        var scene = new Scene(key);
        var eye = SceneObject.Create("Eye", rect: false);
        eye.Add(new Camera { Background = Ground });
        eye.Add(new SceneLight());
        eye.Transform.LocalPosition = new Vector3(0, 0, -5);
        scene.Add(eye);

        var stage = SceneObject.Create("Stage", rect: template.Root.HasRect);
        if (template.Root.HasRect)
        {
            stage.Add(new Canvas());
        }

        template.Instantiate(stage.Transform).SetActive(true);
        scene.Add(stage);
        return scene;
    }
}
