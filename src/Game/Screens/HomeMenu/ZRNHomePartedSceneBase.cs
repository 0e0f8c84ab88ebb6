using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A screen of the grand menu: loaded once beside the home, then opened and closed without a scene change.</summary>
public abstract class ZRNHomePartedSceneBase : Component
{
    public virtual string SceneKey => Object.Scene?.Key ?? "";

    /// <summary>The screen fires this once it has closed.</summary>
    protected Subject<Unit> OnClosedSubject { get; } = new();

    /// <param name="immediate">Skips the wait for the transition that uncovers the screen.</param>
    public abstract void Open(bool immediate);

    /// <summary>Closes the screen on subscription and fires <see cref="OnClosedSubject"/> when it has closed.</summary>
    public abstract Observable<Unit> CloseAsObservable();

    public Observable<Unit> OnClosedAsObservable() => OnClosedSubject;

    protected override void OnDestroy() => OnClosedSubject.Dispose();
}
