/*
 * Plays one cue from each of two banks on a timed run that StartMe sets going without waiting for
 * it.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Loads two banks and plays a cue of each, by itself.</summary>
public sealed class SoundManagerTestController : ToolSceneBase
{
    private static readonly string[] Banks = ["SE_SYS", "SE_ING"];

    protected override void StartMe()
    {
        base.StartMe();
        RunAsync(SoundManager.Instance!).Forget("The sound test");
    }

    private async Task RunAsync(SoundManager sounds)
    {
        await Wait.Seconds(2, DestroyToken);
        Array.ForEach(Banks, bank => sounds.LoadBank(bank));
        // Registered before the next wait, so that the banks are unloaded even when the scene is
        // left while they still load.
        Own(R3.Disposable.Create(() => Array.ForEach(Banks, bank => sounds.Alive()?.UnloadBank(bank))));
        await Wait.While(sounds.IsBankLoading, DestroyToken);
        sounds.PlayByCueId("SE_CNT_CONT");
        await Wait.Seconds(1, DestroyToken);
        sounds.PlayByCueId("SEING_START_CLICK");
    }
}
