/*
 * Asks the running scene system for the scene under a fixed key and hands it out as its controller
 * type.
 */
using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace Vay;

/// <summary>Finds the loaded screens that others ask for most.</summary>
public static class SceneUtils
{
    public static bool TryGetHomeMenuScene([NotNullWhen(true)] out ZRNHomeMenuController? scene) => TryGet(SceneKeyDef.HomeMenu, out scene);

    private static bool TryGet<T>(string sceneKey, [NotNullWhen(true)] out T? scene) where T : Gpf.SceneBase
    {
        // A missing system, a null answer and a scene of another type all end as null, so callers
        // see one plain false.
        scene = SceneSystem.Instance.Alive()?.GetExistingScene(sceneKey) as T;
        return scene != null;
    }
}
