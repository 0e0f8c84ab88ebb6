using ExcelAsset;
using Tempolane.Engine;
using Vay.FacialData;

namespace Vay;

/// <summary>Plays facial chains on the hero of a view: each row at its time, then waits until the hero is quiet again.</summary>
public sealed partial class CharacterFacialProcessor : Component
{
    /// <summary>Holds the end of a chain back while it is set.</summary>
    public bool _isWaitAnimation;

    private Character3DModel? _model;
    private CharaFacialController? _facialController;
    private CancellationTokenSource? _cancelTokenSource;
    private bool isProcess;
    private Action? _endAction;

    public Character3DModel? Model { get => _model; set => _model = value; }

    public CharacterVoice? Voice { get; set; }

    public CharacterControllerBase? Character { get; set; }

    public bool IsProcessing => isProcess;

    public CharaFacialController? Facial => _facialController = _facialController.Alive() ?? Character.Alive()?.Get<CharaFacialController>();

    /// <summary>Called whenever a chain ends without being cancelled.</summary>
    public void SetEndAction(Action? action) => _endAction = action;

    public void StartFacialChain(HeroVoicePattern.SceneType sceneType, int reactionNumber) => Start(sceneType, reactionNumber, Character?.VayLipsShapes ?? []);

    /// <summary>Starts a random chain.</summary>
    public void StartFacialChain(HeroVoicePattern.SceneType sceneType) => Start(sceneType, Chance.Shared.Next(GetNumReactions(sceneType)), []);

    /// <param name="isCancel">Has no effect.</param>
    public void Cancel(bool isCancel = true)
    {
        var running = _cancelTokenSource;
        (_cancelTokenSource, isProcess) = (null, false);
        running?.Cancel();
        _disposableLookAt?.Dispose();
        _disposableLookAt = null;
        Character.Alive()?.SetLookAtTarget(null);
    }

    public void Unload()
    {
        Cancel();
        EndAddedHero();
        _facialDatas = [];
        _lookAtTargetObject?.Destroy();
        _lookAtTargetObject = null;
    }

    /// <summary>Lets the pattern's mouth go once the voice has ended.</summary>
    public async Task UnbindLipSyncAfterVoiceEnd(int lipSyncPattern)
    {
        var character = Character;
        await Wait.While(() => character.IsAlive() && character.IsPlayingPlayback());
        character?.LipsShapeOf(lipSyncPattern)?._lipFlg = false;
        character?.DisposePlayback();
    }

    protected override void OnDestroy() => Cancel();

    /// <summary>The animator enters a pose only in its next step. A number that it has no motion for is dropped, or the next chain would wait for ever.</summary>
    private static async Task WaitForPoseToBeginAsync(CharacterControllerBase character, CancellationToken token)
    {
        if (character.GetReactionNumber() != 0 && character.IsIdle)
        {
            await Wait.Frames(2, token);
            if (character.IsIdle)
            {
                character.ChangeReaction(0, 0, instant: false);
            }
        }
    }

    private void Start(HeroVoicePattern.SceneType sceneType, int number, IEnumerable<VayLipsShape> furtherShapes)
    {
        if (ChainAt(sceneType, number) is not { Records.Count: > 0 } chain)
        {
            return;
        }

        Cancel();
        if (Character.Alive() is not { } character)
        {
            return;
        }

        foreach (var shape in furtherShapes.Append(character.VayLipsShape))
        {
            shape?.IsUseOnlyMaxValue = false;
        }

        isProcess = true;
        _cancelTokenSource = new CancellationTokenSource();
        RunAsync(character, chain, sceneType, _cancelTokenSource).Forget("Playing a facial chain");
    }

    /// <summary>Each run has its own chain and cancellation, so that one that was replaced simply ends.</summary>
    private async Task RunAsync(CharacterControllerBase character, CharacterFacialData chain, HeroVoicePattern.SceneType sceneType, CancellationTokenSource source)
    {
        var token = source.Token;
        try
        {
            character.ResetItemActive();
            await Wait.Unless(() => character.GetReactionNumber() == 0 && !character.Animator.IsInTransition() && character.IsIdle, token);
            var lastTime = 0;
            foreach (var row in chain.Records)
            {
                if (row.Time != lastTime && row.Time != 0)
                {
                    await Wait.Milliseconds(row.Time - lastTime, token);
                }

                lastTime = row.Time;
                await RunCommandAsync(character, row, sceneType, token);
                token.ThrowIfCancellationRequested();
                if (row.Command != Command.Voice)
                {
                    character.ChangeLipSync(mute: false, row.LipSyncPattern);
                }
            }

            await WaitForPoseToBeginAsync(character, token);

            await Wait.Unless(() => !_isWaitAnimation, token);
            await Wait.Unless(() => Voice is not { IsPlayingVoice: true } && !character.IsPlayingPlayback() && !character.IsPlayingReaction() && _disposableLookAt == null, token);
        }
        finally
        {
            isProcess &= _cancelTokenSource != source;
        }

        _endAction?.Invoke();
    }
}
