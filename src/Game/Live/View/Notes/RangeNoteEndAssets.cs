/*
 * Draws the end of a lasting note as an object of its own, which the head places, poses and
 * switches on and off. The head calls the long Setup when it takes on a note and UpdateAsset as
 * the music goes on. Setup stores the note data that placing, posing and the timer ring read, so
 * it has to run before UpdateTransform or UpdateAsset. It finishes with the one-argument Setup,
 * where a kind of note adds its own look, such as turned arrows.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Stands where a lasting note ends. The head moves it along in time.</summary>
public class RangeNoteEndAssetBase : Component
{
    [FromScene] private Animator _noteAnimator;
    [FromScene(Optional = true)] private NoteCenterColorController? _noteCenterColorController;
    [FromScene(Optional = true)] private NoteTimerCircleController? _noteTimerCircleController;

    private readonly UpdateNoteAssetMethods _updateNoteAssetMethods = new();
    private NoteData _noteData = null!;

    public void Setup(NoteData noteData, float noteScale, bool isFlat, Func<float, bool> isInDepthEnableRange)
    {
        _noteData = noteData;
        UpdateTransform(noteScale);
        // Nothing shows until UpdateAsset poses the animator, which switches it on again once the
        // lead time is reached.
        _noteAnimator.Object.SetActive(false);
        _noteTimerCircleController?.IsFlat = isFlat;
        PrepareComponents(isInDepthEnableRange);
        Setup(noteData);
    }

    /// <summary>What the kind of the note adds.</summary>
    public virtual void Setup(NoteData noteData)
    {
    }

    public void UpdateTransform(float noteScale)
    {
        Transform.Position = _noteData.LongNoteEndPosition;
        Transform.LocalScale = new Vector3(noteScale);
    }

    public void UpdateAsset(
        bool active, float currentTime, float noteScale, bool inFever, float inSecondDuration, float outSecondDuration,
        bool updatesComponents, Func<float, bool> isInDepthEnableRange)
    {
        Object.SetActive(active);
        UpdateTransform(noteScale);
        _updateNoteAssetMethods.UpdateNoteAssets(currentTime, _noteAnimator, _noteData, inSecondDuration, outSecondDuration, isEndPoint: true);
        // RangeNoteAssetBase passes false here, so input colour, ring kind and layer stay as Setup
        // left them.
        if (updatesComponents)
        {
            PrepareComponents(isInDepthEnableRange);
        }

        _noteCenterColorController?.UpdateAsset(inFever);
        if (_noteTimerCircleController is { } ring)
        {
            // With a shrink timing of 2, half a second before the end gives 0.25. The value is 0
            // at the end and negative after it.
            var left = (_noteData.EndSecond - currentTime) / (IngameSettingsAsset.UseAsset?.TimerCircleShrinkTiming ?? 1);
            ring.SetRadius(left);
            ring.SetEmission(left);
        }
    }

    private void PrepareComponents(Func<float, bool> isInDepthEnableRange)
    {
        _noteCenterColorController?.Init();
        _noteCenterColorController?.SetInputType(_noteData.InputType);
        _noteTimerCircleController?.Init(_noteData.InputType);
        // The layer follows the end's own second, so head and end can be on different layers.
        NoteAssetBase.ChangeNote3DLayer(Object, isInDepthEnableRange(_noteData.EndSecond));
    }
}

public sealed class HoldNoteEndAsset : RangeNoteEndAssetBase;

public sealed class HoldFlickNoteEndAsset : RangeNoteEndAssetBase
{
    [FromScene(Optional = true)] private List<LaneGlyph> _arrows = [];

    public override void Setup(NoteData noteData) => FlickArrows.Show(_arrows, noteData.rotate);
}

public sealed class RepeatedlyNoteEndAsset : RangeNoteEndAssetBase
{
    [FromScene(Optional = true)] private LaneGlyph? _noteRenderer;

    /// <param name="value">How many of the taps are done, from 0 to 1.</param>
    public void ChangeNoteColor(float value)
    {
        if (_noteRenderer != null)
        {
            _noteRenderer.Light = value;
        }
    }
}
