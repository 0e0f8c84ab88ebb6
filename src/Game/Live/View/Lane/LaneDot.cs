/*
 * Stands at one moment of the song on the lane and shows exactly one of four looks. An Init method
 * sets its time, place and direction and must run each time the dot is put to a new moment.
 * UpdateAsset then follows the size, the fever and the depth range, and touches the looks only
 * when the fever changes.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>A mark on the lane. It has four looks: plain or on a whole beat, and each of them for the fever.</summary>
public sealed class LaneDot : Component
{
    [FromScene] private Transform _dotTransform;
    [FromScene] private SceneObject _normalDot;
    [FromScene] private SceneObject _feverDot;
    [FromScene] private SceneObject _normalMeasureTopDot;
    [FromScene] private SceneObject _feverMeasureTopDot;

    private bool _inFever;
    private bool _inMeasureTop;
    /// <summary>
    /// NaN equals nothing, so the first UpdateAsset sets the size whatever it is.
    /// </summary>
    private float _scale = float.NaN;

    public float Beat { get; private set; }

    public float Second { get; private set; }

    public void InitWithSecond(float second, LaneGraph laneGraph, MusicTimeInfo musicTimeInfo) =>
        Init(second, musicTimeInfo.SecToBeat(second), laneGraph, musicTimeInfo);

    public void InitWithBeat(float beat, LaneGraph laneGraph, MusicTimeInfo musicTimeInfo) =>
        Init(musicTimeInfo.BeatToSec(beat), beat, laneGraph, musicTimeInfo);

    public void UpdateAsset(float scale, bool inFever, Func<float, bool> isInDepthEnableRange)
    {
        if (scale != _scale)
        {
            _scale = scale;
            _dotTransform.LocalScale = new Vector3(scale);
        }

        SetFeverState(inFever);
        NoteAssetBase.ChangeNote3DLayer(Object, isInDepthEnableRange(Second));
    }

    public void SetFeverState(bool inFever)
    {
        if (inFever != _inFever)
        {
            _inFever = inFever;
            ShowLook();
        }
    }

    private void Init(float second, float beat, LaneGraph laneGraph, MusicTimeInfo clock)
    {
        (Second, Beat) = (second, beat);
        // No remainder means a whole beat of the measure: 3 gets the measure look, 3.5 the plain
        // one.
        _inMeasureTop = clock.BeatToMeasureBeat(beat) % 1 == 0;
        // Set directly, since ShowLook follows below anyway. During a fever the next UpdateAsset
        // changes the look.
        _inFever = false;
        Transform.LocalScale = Vector3.One;
        Transform.Position = laneGraph.GetWorldPosition(second);
        ShowLook();
        NoteAssetBase.ChangeNote3DLayer(Object, depthEnable: true);
        _dotTransform.Rotation = Angles.Look(laneGraph.GetDirection(second), Vector3.UnitY);
    }

    private void ShowLook()
    {
        _normalDot.SetActive(!_inFever && !_inMeasureTop);
        _normalMeasureTopDot.SetActive(!_inFever && _inMeasureTop);
        _feverDot.SetActive(_inFever && !_inMeasureTop);
        _feverMeasureTopDot.SetActive(_inFever && _inMeasureTop);
    }
}
