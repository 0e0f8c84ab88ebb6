using System.Numerics;
using Tempolane.Engine;
using FacialType = Vay.CharaFacialController.FacialType;

namespace Vay;

// Faces, lips, motions, items and gaze.
public sealed partial class ZRNStoryModel
{
    private readonly List<CancellationTokenSource> _motionCancellationTokenSources = [];

    private CharaFacialController? _charaFacialController;
    private LookAtIK? _lookAtSolver;
    private CancellationTokenSource? _lipSyncCancellationTokenSource;

    /// <summary>How long each mouth shape of a lip sync is shown.</summary>
    public int LipSpeedMillisec { get; set; } = 100;

    public void SetFacial(int facialType)
    {
        SetFacialEye(facialType);
        SetMouth(facialType);
    }

    public void SetFacialEye(int facialType)
    {
        if (_charaFacialController != null)
        {
            StopLipSync();
            _charaFacialController.SetFace((FacialType)facialType);
            blinkBeforeFace = FaceClip;
        }
    }

    public void SetFacialMouth(int facialType)
    {
        StopLipSync();
        SetMouth(facialType);
    }

    /// <summary>Changes the mouth without stopping a lip sync.</summary>
    public void SetMouth(int facialType) => _charaFacialController?.SetMouth((FacialType)facialType);

    /// <summary>An empty list leaves a running lip sync alone.</summary>
    public void StartLipSync(List<int>? code)
    {
        if (code is { Count: > 0 })
        {
            StopLipSync();
            LipSyncAsync(code, (_lipSyncCancellationTokenSource = new CancellationTokenSource()).Token).Forget();
        }
    }

    /// <summary>Shows the mouth shapes in turn. The last one stays.</summary>
    public async Task LipSyncAsync(List<int> code, CancellationToken token)
    {
        foreach (var shape in code)
        {
            SetMouth(shape);
            await Wait.Milliseconds(LipSpeedMillisec, token);
        }
    }

    /// <summary>Item changes that are still waiting happen at once.</summary>
    public void PlayMotion(int motionNo, bool instant)
    {
        _characterControllerBase!.ChangeReaction(motionNo, 0, instant);
        EndItemWaits();
    }

    /// <summary>A negative index means all items.</summary>
    public void SetItemActive(int index, bool active)
    {
        if (index < 0)
        {
            _characterControllerBase?.SetItemActiveAll(active);
        }
        else if (index < _characterControllerBase?.AttachItems.Count)
        {
            _characterControllerBase.SetItemActive(index, active);
        }
    }

    public async Task SetItemActiveAfterWait(int index, bool active, int time)
    {
        var source = new CancellationTokenSource();
        _motionCancellationTokenSources.Add(source);
        try
        {
            await Wait.Milliseconds(time, source.Token);
        }
        catch (OperationCanceledException)
        {
            // Only the wait is cut short; the change still happens.
        }

        SetItemActive(index, active);
    }

    public void SetEulerAngleY(float euler)
    {
        var body = _characterControllerBase!.Transform;
        body.LocalAngles = body.LocalAngles with { Y = euler };
    }

    /// <summary>A negative index lets the hero look straight ahead.</summary>
    public void SetLookAtTarget(int eyeTargetIndex)
    {
        _lookAtSolver?.Weight = eyeTargetIndex < 0 ? 0 : 1;
        _lookAtSolver?.Target = _modelUnit.GetEyeTarget(eyeTargetIndex);
    }

    public void SetEyeTargets(Vector2[] defines) => _modelUnit.SetEyeTargets(defines);

    private void TakeOverFace(CharacterControllerBase controller)
    {
        // The model's own controller would overwrite the solver's weights every frame.
        controller.Get<LookAtIKController>()?.Enabled = false;
        if ((_lookAtSolver = controller.Get<LookAtIK>()) is { } solver)
        {
            (solver.Weight, solver.HeadWeight, solver.HeadWeightXY, solver.HeadWeightZ, solver.EyesWeight, solver.EyesWeightZ) = (0, 0.5f, 1, 1, 0, 0);
        }

        _charaFacialController = controller.Get<CharaFacialController>();
        blinkAct = true;
    }

    private void StopActing()
    {
        StopLipSync();
        EndItemWaits();
    }

    private void StopLipSync()
    {
        _lipSyncCancellationTokenSource?.Cancel();
        _lipSyncCancellationTokenSource?.Dispose();
        _lipSyncCancellationTokenSource = null;
    }

    private void EndItemWaits()
    {
        foreach (var source in _motionCancellationTokenSources)
        {
            source.Cancel();
            source.Dispose();
        }

        _motionCancellationTokenSources.Clear();
    }
}
