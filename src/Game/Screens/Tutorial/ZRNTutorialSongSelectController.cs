using R3;
using Tempolane.Engine;

namespace Vay;

// Stub: only the members that the song select calls; the tutorial is never due.
/// <summary>Leads a new player through the song select to the first real live.</summary>
public sealed partial class ZRNTutorialSongSelectController : Component
{
    public Action? OnTutorialStart { get; set; }

    public bool CheckTutorial() => false;

    public Task SetupAsync() => Task.CompletedTask;

    public Task UpdateAsync() => Task.CompletedTask;

    public void FinishTutorial() { }

    public Observable<Unit> OnTutorialCompletedAsObservable() => Observable.Never<Unit>();
}
