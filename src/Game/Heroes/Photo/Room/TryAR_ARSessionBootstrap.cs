/*
 * Takes the AR session from its availability check through an optional install to running, in
 * StartAsync. The outcome is published once through a replaying subject, after which the component
 * removes itself.
 */
using R3;
using Tempolane.Engine;

namespace Vay.Sandbox;

/// <summary>Brings the AR service up and reports once whether tracking is on.</summary>
public sealed class TryAR_ARSessionBootstrap : Component
{
    /// <summary>
    /// Replays the result, so a subscriber that comes after the report still receives it.
    /// </summary>
    private readonly ReplaySubject<bool> _onCompleted = new();

    [FromScene] private ARSession _arSession;

    public ARSession Session { get => _arSession; set => _arSession = value; }

    public Observable<bool> OnCompletedAsObservable() => _onCompleted;

    protected override void OnFirstFrame() => StartAsync().Forget("Starting the AR service");

    private async Task StartAsync()
    {
        // A session whose state is already settled is not checked again.
        if (_arSession.State is ARSessionState.None or ARSessionState.CheckingAvailability)
        {
            await _arSession.CheckAvailability();
        }

        // Asked once: who declines is not asked again.
        if (_arSession.State == ARSessionState.NeedsInstall)
        {
            await _arSession.Install();
        }

        // A declined install leaves the state at NeedsInstall, so the session is not enabled here
        // and the report carries its Enabled value as it is.
        if (_arSession.State is not (ARSessionState.NeedsInstall or ARSessionState.Unsupported))
        {
            _arSession.Enabled = true;
        }

        _onCompleted.OnNext(_arSession.Enabled);
        _onCompleted.OnCompleted();
        DestroyComponent();
    }
}
