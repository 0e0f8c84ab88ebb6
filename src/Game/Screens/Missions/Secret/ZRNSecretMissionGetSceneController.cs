/*
 * Runs the secret mission scene from the claim to the way out. StartMe plays the entry clip and
 * starts Process, which claims the missions and passes the result to RevealAsync. That shows each
 * reward in the view in turn, then a dialog with all of them. Leaving takes two steps: CloseScene
 * plays the exit clip, and AnimatorEvent_Closed returns to the previous scene.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Claims all cleared secret missions and reveals their rewards one at a time.</summary>
public sealed class ZRNSecretMissionGetSceneController : UIMenuControllerBase
{
    [FromScene] private ZRNSecretMissionGetView _rewardView;
    [FromScene] private Animator _animator;

    private bool _opened;

    public override void OnPressBackKey() { }

    public void AnimatorEvent_Opened() => _opened = true;

    public void AnimatorEvent_Closed() => BackToPreviousScene(dontpop: false, changeInputGuard: false);

    protected override void StartMe()
    {
        base.StartMe();
        _animator.Play("SongSelect_SongLockOpen_In_Ani");
        _rewardView.Object.SetActive(false);
        Process().Forget("Claiming secret missions");
    }

    private static Task<MissionApi.Claim?> CallRewardGetApi() =>
        MissionApi.ClaimAsync(MissionModel.GetAll().Where(entry => entry.Value is { IsSecret: true, IsCleared: true }).Select(entry => entry.Key));

    [Sample("ZRNSecretMissionGet")]
    private static Task Sample(Preview preview) => preview.OverHomeAsync<ZRNSecretMissionGetSceneController>();

    private async Task Process()
    {
        try
        {
            MissionApi.Claim? claim;
            // Input is blocked for the request alone, because the reveal needs the player's taps.
            using (GlobalCanvasManager.Instance!.InputGuard.Auto())
            {
                claim = await CallRewardGetApi();
            }

            _opened = true;
            await Wait.Until(() => _opened && TransitionManager.LastTransition.Alive() is not { IsDoing: true }, DestroyToken);
            if (claim != null)
            {
                await RevealAsync(claim);
            }
        }
        finally
        {
            // Runs after a failed or empty claim too, since otherwise the player would be stuck
            // here: the back key does nothing in this scene. A destroyed scene has no animator
            // left to play.
            if (this.IsAlive())
            {
                CloseScene();
            }
        }
    }

    private async Task RevealAsync(MissionApi.Claim claim)
    {
        _rewardView.Object.SetActive(true);
        foreach (var reward in claim.Models)
        {
            // Setup sets IsClosed back to false, so the wait below can't end on the previous
            // reward's closing.
            _rewardView.Setup(reward);
            await Wait.Until(() => _rewardView.IsClosed, DestroyToken);
        }

        _rewardView.Object.SetActive(false);
        await this.ShowAsync(NewDialogManager.I.OpenItemGetAllDialog(Object), dialog => dialog.Setup(claim.Rewards));
    }

    private void CloseScene() => _animator.Play("SongSelect_SongLockOpen_Out_Ani");
}
