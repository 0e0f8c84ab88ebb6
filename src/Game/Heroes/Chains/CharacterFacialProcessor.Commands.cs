/*
 * Turns one row of a chain into calls on the hero's face, body, voice, items and gaze. RunAsync
 * calls RunCommandAsync for each row in turn and awaits the task it returns. Most commands only
 * start something and return at once, while bringing in another hero holds up the rows after it. A
 * gaze movement runs on by itself through _disposableLookAt, which the end of the chain waits for
 * and Cancel disposes.
 */
using System.Numerics;
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay.FacialData;

namespace Vay;

/// <summary>What each command of a chain does.</summary>
public sealed partial class CharacterFacialProcessor
{
    private const int AllItems = -1;

    /// <summary>In the hero's space, by a row's direction; 0 switches the look-at off.</summary>
    private static readonly Vector3[] LookAtTargetPosition =
    [
        new(0, 0, 0), new(0, 1.6f, 3.6f), new(-6, 1.6f, 3.6f), new(6, 1.6f, 3.6f), new(0, 5, 3.6f), new(0, 0, 3.6f),
        new(-3.5f, 4.1f, 3.6f), new(-3.5f, 0, 3.6f), new(3.5f, 4.1f, 3.6f), new(3.5f, 0, 3.6f), new(0, 0.8f, 3.6f), new(0, 3, 3.6f),
    ];

    /// <summary>
    /// Made by the first look-at row and reused by later ones, so that the gaze moves on from where
    /// it was; Unload destroys it.
    /// </summary>
    private SceneObject? _lookAtTargetObject;
    /// <summary>
    /// Set only while the target is moving. RunAsync does not finish until it is null again.
    /// </summary>
    private IDisposable? _disposableLookAt;

    private Task RunCommandAsync(CharacterControllerBase character, CharacterFacialRecord row, HeroVoicePattern.SceneType sceneType, CancellationToken token)
    {
        switch (row.Command)
        {
            case Command.Eye:
                Facial?.SetFace(row.FacialType);
                HandOverToBlink(row);
                break;
            case Command.Mouth:
                Facial?.SetMouth(row.FacialType);
                break;
            case Command.Face:
                Facial?.SetFacialPair(row.FacialType);
                HandOverToBlink(row);
                break;
            case Command.Pose:
                Pose(character, row);
                // Not awaited: the following rows keep their times while the guest waits to be
                // shown.
                RevealAsync(sceneType).Forget("Revealing an added hero");
                break;
            case Command.Voice:
                Speak(character, row);
                break;
            case Command.Cheek:
                // The row holds percent, so 50 becomes 0.5.
                Facial?.SetCheek(row.CheekType, row.CheekRate / 100f);
                break;
            case Command.SE:
                SoundManager.Instance.Alive()?.PlayByCueId(row.CueId);
                break;
            case Command.OverLipSync:
                character.LipsShapeOf(1)?.IsUseOnlyMaxValue = row.LipSync != 0;
                break;
            case Command.LookAt:
                LookAt(character, row);
                break;
            // This case must stand before the plain Item case, which would otherwise take -1 as an
            // index.
            case Command.Item when row.MotionNumber == AllItems:
                character.SetItemActiveAll(row.AdditiveIdleDuration != 0);
                break;
            case Command.Item:
                character.SetItemActive(row.MotionNumber, row.AdditiveIdleDuration != 0);
                break;
            case Command.YushaDialog:
                character.SetYushaDialogText(row.MotionNumber, row.AdditiveIdleDuration, row.CueId, row.CommandDuration);
                break;
            case Command.OtherHero:
                // The only command that takes time: the next row waits until the guest has loaded
                // and begun its own chain, or has failed to. The token lets a cancelled chain stop
                // the waiting.
                return AddHeroAsync(row.AdditiveIdleDuration, row.CheekRate, row.LipSync != 0, token);
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// A reaction still set is first put back to 0, the number that stands for none, before the new
    /// one is asked for. The fade comes in milliseconds and is passed on in seconds.
    /// </summary>
    private static void Pose(CharacterControllerBase character, CharacterFacialRecord row)
    {
        if (character.GetReactionNumber() != 0)
        {
            character.ChangeReaction(0, 0, instant: false);
        }

        character.ChangeReaction(row.MotionNumber, row.AdditiveIdleDuration / 1000f, instant: false);
    }

    /// <summary>
    /// Leaves the face's clip hash on the model for its blinking to use. Without the blink flag, or
    /// for a face that has no clip, the model keeps its earlier values.
    /// </summary>
    private void HandOverToBlink(CharacterFacialRecord row)
    {
        if (_model is { PlayBlinkFlag: true } && Facial?.GetFaceClipHash(row.FacialType) is { } face and not CharaFacialController.NoClip)
        {
            (_model.BlinkBeforeFaceChange, _model.BlinkBeforeFaceHash) = (true, face);
        }
    }

    private void Speak(CharacterControllerBase character, CharacterFacialRecord row)
    {
        if (row.LipSync == 0)
        {
            Voice?.PlayVoice(row.CueId);
        }
        else if (Voice != null)
        {
            // Undoes the coding of the row: 600 gives (600 - 1000) / 10 = -40. A plain 1 was
            // already turned into 600 when the chain was translated. The threshold is set before
            // the voice starts.
            character.LipsShapeOf(row.LipSyncPattern)?.SilenceThreshold = (row.LipSync - 1000) / 10f;
            Voice.PlayVoice(row.CueId, row.LipSyncPattern);
        }
    }

    /// <summary>
    /// Direction 0 only takes the target away. Others are indexes into LookAtTargetPosition, so
    /// they must lie within 1 to 11, and they do nothing on a hero without a look-at solver.
    /// </summary>
    private void LookAt(CharacterControllerBase character, CharacterFacialRecord row)
    {
        if (row.LookAtDirection == 0)
        {
            character.SetLookAtTarget(null);
        }
        else if (character.LookAtIKController is { Solver: { } solver } controller)
        {
            var target = PrepareLookAt(character, controller, solver);
            character.SetLookAtTarget(target);
            MoveLookAtTarget(target, LookAtTargetPosition[row.LookAtDirection], row.CommandDuration / 1000f);
        }
    }

    private Transform PrepareLookAt(CharacterControllerBase character, LookAtIKController controller, LookAtIK solver)
    {
        solver.Weight = 1;
        // The weights are set once for each target object; after Unload a new object brings them
        // to the solver again.
        if (!_lookAtTargetObject.IsAlive())
        {
            // The controller would copy its own weights into the solver every frame.
            controller.Enabled = false;
            (solver.HeadWeight, solver.HeadWeightXY, solver.HeadWeightZ, solver.EyesWeight, solver.EyesWeightZ) = (0.5f, 1, 1, 0, 0);
            _lookAtTargetObject = new SceneObject("FacialProcessor LookAt Target", character.Transform);
            _lookAtTargetObject.Transform.LocalPosition = Transform.ToLocalPoint(solver.Head.Forward * 3.5f);
        }

        return _lookAtTargetObject.Transform;
    }

    private void MoveLookAtTarget(Transform target, Vector3 goal, float seconds)
    {
        // Ends an earlier movement first, so that two never pull at the same target.
        _disposableLookAt?.Dispose();
        _disposableLookAt = null;
        if (seconds <= 0)
        {
            target.LocalPosition = goal;
            return;
        }

        var (start, elapsed) = (target.LocalPosition, 0f);
        _disposableLookAt = Observable.EveryUpdate().Subscribe(_ =>
        {
            elapsed += GameTime.Delta;
            target.LocalPosition = Vector3.Lerp(start, goal, Math.Min(elapsed / seconds, 1));
            if (elapsed >= seconds)
            {
                // Calling itself with 0 seconds puts the target on the goal, disposes this
                // subscription and clears the field, which lets the chain end.
                MoveLookAtTarget(target, goal, 0);
            }
        });
    }
}
