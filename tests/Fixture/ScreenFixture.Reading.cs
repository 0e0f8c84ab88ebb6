using Tempolane.Engine;
using Vay;
using Vay.ZRNAvatar;
using Xunit.Sdk;

namespace Tempolane.Tests;

// Looking at the screen. A path is an object's name, after names of any of its ancestors: "Song/Title".
// Only what is shown is found, and what lies on the topmost canvas comes first.
public abstract partial class ScreenFixture
{
    protected static bool IsShown(string path, SceneObject? within = null) => FindAll(path, within).Any();

    protected static SceneObject Find(string path, SceneObject? within = null) =>
        FindAll(path, within).FirstOrDefault() ?? throw Failure($"Nothing called \"{path}\" is shown");

    /// <summary>The component on that object, or the first one below it.</summary>
    protected static T Find<T>(string path, SceneObject? within = null) where T : class =>
        FindAll(path, within).Select(found => found.GetInChildren<T>()).FirstOrDefault(found => found != null) ?? throw Failure($"No {typeof(T).Name} called \"{path}\" is shown");

    /// <summary>What the player reads on the object, without marks; for a button or a row, its first text.</summary>
    protected static string Text(string path, SceneObject? within = null)
    {
        var found = Find(path, within);
        return found.Get<RichText>()?.PlainText ?? Texts(found).FirstOrDefault() ?? "";
    }

    /// <summary>All texts on the screen, or below one object.</summary>
    protected static List<string> Texts(SceneObject? within = null) => [.. ShownUi.Texts(Shown(within)).Select(text => text.PlainText)];

    /// <summary>The row that shows an entry of a list, scrolled into view.</summary>
    protected static SceneObject Row(string list, int index)
    {
        var scroller = Find<ListScroller>(list);
        if (index >= scroller.NumberOfCells)
        {
            throw Failure($"\"{list}\" has {scroller.NumberOfCells} rows and no row {index}");
        }

        if (scroller.GetStartPosition(index) < scroller.ScrollPosition || scroller.GetEndPosition(index) > scroller.ScrollPosition + scroller.ScrollRectSize)
        {
            scroller.JumpToDataIndex(index, scrollerOffset: 0.5f, cellOffset: 0.5f);
            Settle();
        }

        return scroller.GetCellViewAtDataIndex(index)!.Object;
    }

    /// <summary>How a player stands on the home's square.</summary>
    protected static AvatarContext? LookOnSquare(long playerId) =>
        SceneUtils.TryGetHomeMenuScene(out var home) ? ZRNAvatarManager.Instance.GetAvatarController(home.Players.GetPlayerAvatarIndex(playerId))?.GetCopyContext() : null;

    protected static int RowCount(string list) => Find<ListScroller>(list).NumberOfCells;

    private static IEnumerable<SceneObject> Shown(SceneObject? within) => within == null ? ShownUi.Objects() : ShownUi.Below(within);

    private static IEnumerable<SceneObject> FindAll(string path, SceneObject? within) => Shown(within).Where(one => one.IsAt(path));

    private static XunitException Failure(string what) => new($"{what}. {Describe()}");

    private static string Describe()
    {
        var shown = ShownUi.Objects();
        var controls = shown.Where(one => one.Get<Control>() != null).Select(ShortPath);
        var texts = ShownUi.Texts(shown).Select(text => $"{ShortPath(text.Object)}=\"{text.PlainText}\"");
        return $"On screen ({string.Join(", ", Scene.All.Select(scene => scene.Key))}):\n  controls: {string.Join(", ", controls.Distinct())}\n  texts: {string.Join(", ", texts.Distinct())}";

        static string ShortPath(SceneObject one) => $"{one.Transform.Parent?.Name}/{one.Name}";
    }
}
