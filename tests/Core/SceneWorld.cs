/*
 * Gives the scene tests a SceneSystem of its own, fed with tiny scene files in a temporary folder.
 * The constructor resets the loop and the assets, writes the files, adds the folder and then
 * listens to the system's events and messages. Scenes and messages write to one Diary, which Read
 * returns and empties. Because the loop, the assets and the scenes' diary are static, one world
 * has to be disposed of before the next is made.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Core;

/// <summary>A scene system with small scenes of its own, and a diary of what happened in which order.</summary>
internal sealed class SceneWorld : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("scenes-");
    /// <summary>
    /// Kept in a field because the same delegate must be taken off the static events again; a new
    /// lambda would not match.
    /// </summary>
    private readonly Action<string> _missing;

    public SceneWorld(string loadingScene = "")
    {
        Loop.Reset();
        Assets.Reset();
        // The list already exists here, since property initializers run before the constructor's
        // body.
        DiaryScene.Diary = Diary;
        foreach (var key in (string[])["Home", "Song", "A", "B", "C", "Deep", SceneKeyDef.Initialize])
        {
            Write(key, "<Scene><Root><DiaryScene/></Root></Scene>");
        }

        Write("Loading", "<Scene><Root><HastyLoadingScene/></Root></Scene>");
        // These three scenes exist as files but cannot open: one lacks a scene component, one has
        // two, and one throws.
        Write("Empty", "<Scene><Root/></Scene>");
        Write("Twice", "<Scene><Root><DiaryScene/></Root><Other><DiaryScene/></Other></Scene>");
        Write("Broken", "<Scene><Root><BrokenScene/></Root></Scene>");
        Assets.AddFolder(_folder.FullName);
        var home = new SceneObject("System");
        // The system has to outlive the main scenes it replaces.
        home.Keep();
        System = home.Add<SceneSystem>();
        System.LoadingSceneKey = loadingScene;
        _missing = key => Diary.Add("missing " + key);
        SceneSystem.MainSceneMissing += _missing;
        SceneSystem.SubSceneMissing += _missing;
        Messages.Receive<Gpf.SceneLoadedMessage>().Subscribe(message => Diary.Add($"loaded {message.LoadedSceneKey}"));
        Messages.Receive<Gpf.SceneUnloadedMessage>().Subscribe(message => Diary.Add($"unloaded {message.UnloadedSceneKey} for {message.DestinationSceneKey}"));
        Messages.Receive<Gpf.MainSceneChangedMessage>().Subscribe(message => Diary.Add($"changed {message.PrevMainSceneKey} to {message.NextMainSceneKey}"));
    }

    public SceneSystem System { get; }

    public List<string> Diary { get; } = [];

    /// <summary>
    /// The events are static, so without taking the handler off, later worlds would go on writing
    /// to this diary too.
    /// </summary>
    public void Dispose()
    {
        SceneSystem.MainSceneMissing -= _missing;
        SceneSystem.SubSceneMissing -= _missing;
        Loop.Reset();
        Assets.Reset();
        _folder.Delete(recursive: true);
    }

    /// <summary>
    /// Runs frames until the change is over; null means that the scene did not open or was
    /// overtaken.
    /// </summary>
    public Gpf.SceneBase? Change(string key) => Run(System.ChangeMainSceneAsync<Gpf.SceneBase>(key, null))?.MainScene;

    public Gpf.SceneBase? Open(string key, Gpf.SceneBase? parent) => Run(System.LoadSubSceneAsync<Gpf.SceneBase>(key, null, parent))?.LoadedScene;

    /// <summary>What was written since the last look.</summary>
    public string Read()
    {
        var text = string.Join(", ", Diary);
        Diary.Clear();
        return text;
    }

    public static T Run<T>(Task<T> task) => RunFrames.Result(task);

    private void Write(string key, string scene) => File.WriteAllText(Path.Combine(_folder.FullName, key + ".scene.xml"), scene);
}

/// <summary>Writes down what happens to it.</summary>
public class DiaryScene : VaySceneBase
{
    /// <summary>
    /// Static, because the scenes are made from their files and cannot be handed a list there.
    /// </summary>
    public static List<string> Diary { get; set; } = [];

    public override string SceneKey => Object.Scene!.Key;

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        Diary.Add("leaves " + SceneKey);
    }

    protected override void OnWake() => Diary.Add("wakes " + SceneKey);

    protected override void StartMe() => Diary.Add("starts " + SceneKey);
}

/// <summary>Is done before anybody could begin to listen.</summary>
public sealed class HastyLoadingScene : DiaryScene
{
    protected override void StartMe()
    {
        base.StartMe();
        Messages.Publish(new Gpf.LoadingAssetsMessage());
    }
}

public sealed class BrokenScene : DiaryScene
{
    /// <summary>
    /// It fails only after waking, so the system has to clear away a scene that already exists.
    /// </summary>
    protected override void StartMe() => throw new InvalidOperationException("This screen is broken on purpose");
}
