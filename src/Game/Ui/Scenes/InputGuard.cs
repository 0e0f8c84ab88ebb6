using Tempolane.Engine;

namespace Vay;

/// <summary>The plain touch block: raised by one class, lowered by another. It does not count: the first "off" ends it.</summary>
public sealed class InputGuard : Component, IPointerClick
{
    private const double LongestQuietGuard = 8;
    private double _upSince;

    public delegate void ClickedDelegate(InputGuard guard);

    /// <summary>Called when a tap lands on the guard.</summary>
    public ClickedDelegate? OnClicked { get; set; }

    /// <summary>The guard's own switch, whatever its parents say.</summary>
    public bool IsActive => Object.ActiveSelf;

    public void Activate()
    {
        if (this.IsAlive())
        {
            Object.SetActive(true);
        }
    }

    public void Deactivate()
    {
        if (this.IsAlive())
        {
            Object.SetActive(false);
        }
    }

    /// <summary>Raises the guard until the answer is disposed.</summary>
    public AutoScope Auto()
    {
        Activate();
        return new AutoScope(this);
    }

    public void OnPointerClick(PointerEvent pointer) => OnClicked?.Invoke(this);

    protected override void OnEnable() => _upSince = GameTime.RealNow;

    protected override void OnUpdate()
    {
        // A message about what failed stands above every guard, and may be read as long as the player likes.
        if (ResourceManager.IsLoading || SoundManager.Instance.Alive()?.IsBankLoading() == true || GameInstance.Instance.Alive()?.CanStopMatching == true
            || (NewDialogManager.Exists && NewDialogManager.I.AnyShowingEmergencyDialog))
        {
            _upSince = GameTime.RealNow;
        }

        // A forgotten lowering freezes the game: say so while it can still be found.
        if (OnClicked == null && GameTime.RealNow - _upSince > LongestQuietGuard && GlobalCanvasManager.Instance.Alive()?.OverallGuard is not { IsGuarding: true })
        {
            _upSince = double.PositiveInfinity;
            Log.Warning($"{Object.Path} has blocked the screen for {LongestQuietGuard} s while nothing loads");
        }
    }

    public sealed class AutoScope : IDisposable
    {
        private readonly InputGuard _instance;

        internal AutoScope(InputGuard instance) => _instance = instance;

        public void Dispose() => _instance.Deactivate();
    }

    /// <summary>Stands in where a guard is missing.</summary>
    public sealed class BlankAutoScope : IDisposable
    {
        public void Dispose() { }
    }
}
