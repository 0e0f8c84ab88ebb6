/*
 * Looks up loaded scenes by key and hands them out under their own type, or reports that they are
 * absent. CloseAllHomeSubScenes builds on these lookups: it unloads the ordinary sub-scenes, asks
 * the special ones to close themselves, then clears the dialogs and the home's own sub-screens.
 * The unloads and the home's closing run side by side and are awaited together at the end.
 */
using System.Diagnostics.CodeAnalysis;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Finds the loaded screens that others ask for most, and clears the way back to the home.</summary>
public static class SceneUtils
{
    /// <summary>Screens over the home that close in a way of their own. The others are only unloaded.</summary>
    private static readonly string[] ClosedByThemselves = [SceneKeyDef.FriendMenu, SceneKeyDef.Event, SceneKeyDef.CardDetail, SceneKeyDef.DeckEdit];

    public static bool TryGetHomeMenuScene([NotNullWhen(true)] out ZRNHomeMenuController? scene) => TryGet(SceneKeyDef.HomeMenu, out scene);

    public static bool TryGetFriendMenuScene([NotNullWhen(true)] out ZRNFriendSceneController? scene) => TryGet(SceneKeyDef.FriendMenu, out scene);

    public static bool TryGetCardDetailScene([NotNullWhen(true)] out ZRNCardDetailSceneController? scene) => TryGet(SceneKeyDef.CardDetail, out scene);

    public static bool TryGetDeckEditScene([NotNullWhen(true)] out ZRNDeckEditSceneController? scene) => TryGet(SceneKeyDef.DeckEdit, out scene);

    public static bool TryGetGachaPerformanceScene([NotNullWhen(true)] out ZRNGachaPerformanceSceneController? scene) => TryGet(SceneKeyDef.GachaPerformance, out scene);

    public static bool TryGetEventScene([NotNullWhen(true)] out ZRNEventSceneController? scene) => TryGet(SceneKeyDef.Event, out scene);

    public static bool TryGetProfileScene([NotNullWhen(true)] out ZRNProfileController? scene) => TryGet(SceneKeyDef.ProfileMenu, out scene);

    /// <summary>Closes everything that may be open over the home; ends when all of it is gone.</summary>
    public static async Task CloseAllHomeSubScenes()
    {
        var closing = new List<Task>();
        if (SceneSystem.Instance.Alive() is { } system)
        {
            // ToList completes the filtering before the first unload starts, so an unload that
            // changes CurrentAllSubScenes cannot disturb the enumeration. Scenes listed in
            // ClosedByThemselves are skipped here because their CloseScene is called below.
            closing.AddRange(system.CurrentAllSubScenes.Where(scene => !ClosedByThemselves.Contains(scene.SceneKey)).ToList().Select(system.UnloadSubSceneAsync));
        }

        if (TryGetFriendMenuScene(out var friends))
        {
            friends.CloseScene();
        }

        if (TryGetEventScene(out var eventScreen))
        {
            eventScreen.CloseScene();
        }

        if (TryGetCardDetailScene(out var cardDetail))
        {
            cardDetail.CloseScene();
        }

        if (TryGetDeckEditScene(out var deckEdit))
        {
            deckEdit.CloseScene();
        }

        AutoLiveManager.Instance.Alive()?.CloseDialogsInHome();
        if (TryGetHomeMenuScene(out var home))
        {
            home.CloseSubScreens();
            // LastOrDefaultAsync makes a task that ends when the stream completes, even if it
            // never gave a value; LastAsync would fail on an empty stream.
            closing.Add(home.Screens.ClosePartedSceneAsObservable().LastOrDefaultAsync());
        }

        await Task.WhenAll(closing);
    }

    private static bool TryGet<T>(string sceneKey, [NotNullWhen(true)] out T? scene) where T : Gpf.SceneBase
    {
        // No live scene system, a scene that is not loaded and a scene of another type all end as
        // null, and so as false.
        scene = SceneSystem.Instance.Alive()?.GetExistingScene(sceneKey) as T;
        return scene != null;
    }
}
