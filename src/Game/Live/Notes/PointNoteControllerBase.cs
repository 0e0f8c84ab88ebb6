/*
 * Judges a note without length: reporting its grade also ends it, and under AutoJust it stays in
 * WaitAnim until its sound has played.
 */
namespace Vay.Ingame;

/// <summary>A note that is one moment.</summary>
public abstract class PointNoteControllerBase : NoteControllerBase
{
    public override void UpdateController(float musicSecond)
    {
        base.UpdateController(musicSecond);
        if (CurrentState is State.Active or State.WaitAnim)
        {
            AttemptPlayJustSE(musicSecond);
        }
    }

    protected override void UpdateWaitAnim()
    {
        if (MyChartPlayer.NoteSEPlayMethod != NoteSEPlayMethod.AutoJust || HasPlayedJustSE)
        {
            base.UpdateWaitAnim();
        }
    }

    protected override void Judgement()
    {
        // The order matters: base may rewrite an ad-lib's grade, which OnJudgemented then reads.
        base.Judgement();
        OnJudgemented();
    }
}
