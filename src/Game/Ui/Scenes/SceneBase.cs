using Tempolane.Engine;

namespace Gpf;

/// <summary>What the scene system calls on a parent scene.</summary>
public interface ISceneScript
{
    void AddChildScene(SceneBase child);

    void RemoveChildScene(SceneBase child);
}

/// <summary>The one controller of a scene, on one of its root objects.</summary>
public abstract class SceneBase : Component, ISceneScript
{
    private readonly List<SceneBase> _childrenScenes = [];
    private readonly Lifespan _stay;
    private bool _calledStart;

    protected SceneBase()
    {
        _stay = new Lifespan(this);
        _stay.Begin();
    }

    /// <summary>The key that names this scene.</summary>
    public abstract string SceneKey { get; }

    public IReadOnlyList<SceneBase> ChildrenScenes => _childrenScenes;

    public SceneEntryParamBase? EntryParam { get; private set; }

    /// <summary>Set by the scene itself; travels with the message of its unload.</summary>
    public SceneExitParamBase? ExitParam { get; protected set; }

    /// <summary>None for a main scene and for the loading scene.</summary>
    public SceneBase? ParentScene { get; protected set; }

    /// <summary>The loaded scene that holds this controller.</summary>
    public Scene? SceneInstance { get; private set; }

    public bool Entered { get; private set; }

    public bool IsMainScene => Vay.SceneSystem.Exists && ReferenceEquals(Vay.SceneSystem.Instance!.CurrentMainScene, this);

    /// <summary>Cancelled as soon as the game begins to leave this scene, while all of it is still there. <see cref="Component.DestroyToken"/> follows frames later.</summary>
    public CancellationToken LeaveToken => _stay.Token;

    /// <summary>True once <see cref="StartMe"/> has run.</summary>
    internal bool HasStarted { get; private set; }

    /// <summary>The start failed: what is on the screen cannot be trusted to lead anywhere.</summary>
    internal bool IsBroken { get; private set; }

    public void AddChildScene(SceneBase child) => _childrenScenes.Add(child);

    public void RemoveChildScene(SceneBase child) => _childrenScenes.Remove(child);

    /// <summary>Enters a freshly loaded scene; the scene system's call.</summary>
    public void OnEntry(SceneEntryParamBase? sceneEntryParam, Scene sceneInstance, SceneBase? parentScene)
    {
        ParentScene = parentScene;
        parentScene?.AddChildScene(this);
        EntryParam = sceneEntryParam;
        SceneInstance = sceneInstance;
        Entered = true;
        if (_calledStart)
        {
            Start();
        }
    }

    /// <summary>Ends what goes on only while the player stays here; the scene system's call.</summary>
    internal void EndStay() => _stay.End();

    /// <summary>The player closes the game: brings to an end at once what they have earned here and what nobody has saved yet. The game waits a few seconds for it.</summary>
    public virtual Task SettleAsync() => Task.CompletedTask;

    /// <summary>Run just before the scene is unloaded, while all of it is still alive.</summary>
    public virtual void OnBeforeUnload() { }

    /// <summary>The scene's start: runs once, when the scene has both been entered and had its first frame.</summary>
    protected virtual void StartMe() { }

    protected override void OnFirstFrame()
    {
        _calledStart = true;
        if (Entered)
        {
            Start();
        }
    }

    private void Start()
    {
        try
        {
            StartMe();
        }
        catch
        {
            IsBroken = true;
            throw;
        }
        finally
        {
            HasStarted = true;
        }
    }
}

/// <summary>Queries over the objects of one loaded scene.</summary>
public static class SceneQueries
{
    /// <summary>All components of a kind on the root objects, not on what lies below.</summary>
    public static List<T> GetRootComponents<T>(this Scene scene) where T : class =>
        [.. scene.Roots.Where(root => root.IsAlive()).SelectMany(root => root.Components.OfType<T>())];

    /// <summary>All components of a kind on the root objects and below, root by root.</summary>
    public static List<T> GetAllComponents<T>(this Scene scene, bool includeInactive) where T : class =>
        [.. scene.Roots.Where(root => root.IsAlive()).SelectMany(root => root.GetAllInChildren<T>(includeInactive))];
}
