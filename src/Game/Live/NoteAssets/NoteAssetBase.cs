/*
 * Gives note objects a common set of calls: Setup and UpdateAsset do nothing unless overridden,
 * while OnJudgemented sets CurrentState to Finish for hits and misses alike.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The object that shows a note.</summary>
public abstract partial class NoteAssetBase : Component
{
    public NoteControllerBase.State CurrentState { get; protected set; }

    public virtual void Setup(NoteControllerBase myUpdater)
    {
    }

    public virtual void UpdateAsset(MusicTimeInfo currentMusicTime, bool inFever)
    {
    }

    public virtual void OnJudgemented(bool miss) => CurrentState = NoteControllerBase.State.Finish;
}
