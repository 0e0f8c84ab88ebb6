/*
 * Places a marker on the lane at a given time and swaps between its normal and fever objects. Init
 * supplies the lane and leaves the marker hidden; UpdateAsset then shows, moves and scales it, or
 * hides it when the time lies outside the lane.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Stands at the far end of the visible lane, where notes appear.</summary>
public sealed class SpawnMarker : Component
{
    [FromScene] private SceneObject _normalMarker;
    [FromScene] private SceneObject _feverMarker;

    private LaneGraph? _laneGraph;
    private bool _inFever;

    public void Init(LaneGraph laneGraph)
    {
        _laneGraph = laneGraph;
        _inFever = false;
        Object.SetActive(false);
        // Called directly because SetFeverState does nothing when the state is unchanged, and the
        // two objects must agree with the field from the start.
        ShowLook();
        NoteAssetBase.ChangeNote3DLayer(Object, depthEnable: true);
    }

    public void UpdateAsset(float laneStartTime, float laneEndTime, float time, bool inFever, Func<float, bool> isInDepthEnableRange)
    {
        // Both ends of the lane still count as inside. Without a lane the marker just stays
        // hidden.
        if (_laneGraph is not { } lane || time < laneStartTime || time > laneEndTime)
        {
            Object.SetActive(false);
            return;
        }

        Transform.Position = lane.GetWorldPosition(time);
        Object.SetActive(true);
        var scale = lane.LaneSetting is { overwritesSpawnMarkerScale: true } own ? own.spawnMarkerScale : IngameSettingsAsset.UseAsset?.DefaultSpawnMarkerScale ?? 1;
        Transform.LocalScale = new Vector3(scale);
        SetFeverState(inFever);
        NoteAssetBase.ChangeNote3DLayer(Object, isInDepthEnableRange(time));
    }

    public void SetFeverState(bool inFever)
    {
        if (inFever != _inFever)
        {
            _inFever = inFever;
            ShowLook();
        }
    }

    private void ShowLook()
    {
        _normalMarker.SetActive(!_inFever);
        _feverMarker.SetActive(_inFever);
    }
}
