using System.Numerics;
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Films from places that are given relative to the main screen. Each clip is a shot; shots that overlap become one move.</summary>
public sealed class CameraAnimationTrack : TimelineTrack
{
    /// <summary>Object that the places are relative to, as the player finds it, for timelines that no code prepares.</summary>
    public string m_MainScreen = "";

    /// <summary>Name of the camera on the bound rig.</summary>
    public string m_MainCamera = "";

    private CameraAnimationMixerBehaviour? _mixer;

    public Transform? MainScreen { get; set; }

    public Camera? MainCamera { get; set; }

    public override Type Binds => typeof(Transform);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        _mixer = new CameraAnimationMixerBehaviour { MainScreen = player.Find<Transform>(m_MainScreen), MainCamera = player.Find<Camera>(m_MainCamera) };
        SetBehaviour();
        return _mixer;
    }

    public void SetBehaviour()
    {
        _mixer?.MainScreen = MainScreen ?? _mixer.MainScreen;
        _mixer?.MainCamera = MainCamera ?? _mixer.MainCamera;
    }
}

public sealed class CameraAnimationClip : BlendingClip
{
    public Vector3 position;
    public Vector3 rotation;
    public float fov;
}

public sealed class CameraAnimationMixerBehaviour : TimelineBehaviour
{
    private Transform? _rig;

    public Transform? MainScreen { get; set; }

    public Camera? MainCamera { get; set; }

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if (MainScreen == null || MainCamera == null || (_rig ??= bound as Transform) is not { } rig)
        {
            return;
        }

        var (position, rotation, fov, isWeighted) = (MainScreen.Position, Vector3.Zero, 0f, false);
        foreach (var input in node.ActiveInputs)
        {
            if (input is { Weight: not 0 and var weight, Clip: CameraAnimationClip clip })
            {
                (position, rotation, fov, isWeighted) = (position + clip.position * weight, rotation + clip.rotation * weight, fov + clip.fov * weight, isWeighted || weight > 0);
            }
        }

        if (!isWeighted)
        {
            return;
        }

        if (!Mixing.IsSame(rig.LocalPosition, position))
        {
            (rig.LocalPosition, MainCamera.Transform.LocalPosition, MainCamera.Transform.LocalRotation) = (position, Vector3.Zero, Quaternion.Identity);
        }

        (rig.LocalAngles, MainCamera.FieldOfView) = (rotation, fov);
    }
}
