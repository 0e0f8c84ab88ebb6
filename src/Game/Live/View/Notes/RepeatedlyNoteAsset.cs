/*
 * Shows a note that asks for many taps and keeps its head in step with the tap count and the
 * music. OnTapCountChanged turns a count into light, number and size, or starts a bounce once the
 * count is over the maximum. UpdateAsset chooses what the head should ride on, and OnLateUpdate
 * copies that position and moves the bounce along. Setup clears what the last note left behind,
 * while the number is written by MaxTapCount and OnTapCountChanged.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>
/// A note that is tapped as often as possible. Its head counts down the taps, brightens and swells with each of them, and
/// rides on the marker while it lasts. Every extra tap makes it bounce.
/// </summary>
public sealed class RepeatedlyNoteAsset : RangeNoteAssetBase, IRepeatedlyNoteAsset
{
    private const float BounceOver = 1.2f;

    [FromScene(Optional = true)] private LaneGlyph? _noteRenderer;
    [FromScene] private SpaceText _tapCountText;
    [FromScene] private Transform _tremblingTransform;
    [FromScene(Optional = true)] private float _upScaleDuration = 0.01f;
    [FromScene(Optional = true)] private float _downScaleDuration = 0.01f;
    [FromScene(Optional = true)] private Color _countColor = Color.White;
    [FromScene(Optional = true)] private Color _extraCountColor = Color.White;

    private int _maxTapCount;
    private RepeatedlyNoteEndAsset? _repeatedlyNoteEndAsset;
    private Transform? _cachedTransformForLate;
    /// <summary>
    /// Infinity means that no bounce is running, since the comparison in OnLateUpdate then fails.
    /// </summary>
    private float _bounceSeconds = float.PositiveInfinity;

    public override NoteData.Type Type => NoteData.Type.Repeatedly;

    public int MaxTapCount
    {
        get => _maxTapCount;
        set
        {
            _maxTapCount = value;
            // Puts the full count on the head before the first tap; Setup leaves the text alone.
            SetupTapCountText(value);
        }
    }

    private static float MaxScale => IngameSettingsAsset.UseAsset?.RepeatedlyNoteMaxScale ?? 2;

    /// <summary>
    /// 5 of 20 taps give 0.25, and 25 of 20 stay at 1. A maximum of 0 is kept out of the division:
    /// no tap gives 0, any tap gives 1.
    /// </summary>
    public static float CalcValueForNoteColorParam(int currentTapCount, int maxTapCount) =>
        maxTapCount == 0 ? Math.Sign(currentTapCount) : Math.Clamp((float)currentTapCount / maxTapCount, 0, 1);

    public override void Setup(NoteControllerBase myUpdater)
    {
        base.Setup(myUpdater);
        ChangeNoteColor(0);
        _bounceSeconds = float.PositiveInfinity;
        _tremblingTransform.LocalScale = Vector3.One;
    }

    public void OnTapCountChanged(int currentTapCount, int maxTapCount)
    {
        ChangeNoteColor(CalcValueForNoteColorParam(currentTapCount, maxTapCount));
        SetupTapCountText(maxTapCount - currentTapCount);
        TremblingOnTap(currentTapCount, maxTapCount);
    }

    public override void UpdateAsset(MusicTimeInfo currentMusicTime, bool inFever)
    {
        base.UpdateAsset(currentMusicTime, inFever);
        if (!Initialized || CurrentState == NoteControllerBase.State.Finish)
        {
            return;
        }

        var now = currentMusicTime.Second;
        var note = MyNoteData;
        // For a note from second 10 to 12, the head keeps its own place at 9, rides on the marker
        // at 11, and rests on the end from 12 on. Without a marker it stays where it is.
        _cachedTransformForLate = now >= note.EndSecond ? RangeNoteEndAsset.Transform
            : now >= note.second ? MyChartPlayer.NoteMarker?.Transform
            : null;
        // The clamp checks the layer against the start before the note begins, the current second
        // while it lasts, and the end afterwards.
        ChangeNote3DLayer(Object, MyChartPlayer.IsInDepthEnableRange(Math.Clamp(now, note.second, note.EndSecond)));
    }

    protected override void OnWake()
    {
        base.OnWake();
        // The base call creates the end object, so it has to come first. An end of another kind
        // gives null, and then just the head is lit.
        _repeatedlyNoteEndAsset = RangeNoteEndAsset as RepeatedlyNoteEndAsset;
    }

    protected override void OnLateUpdate()
    {
        if (_cachedTransformForLate is { } place)
        {
            Transform.Position = place.Position;
            // Used up at once, so a frame without a new choice from UpdateAsset does not move the
            // head.
            _cachedTransformForLate = null;
        }

        // The check comes before the time is added, so the last step goes past the total and
        // Bounce settles exactly on MaxScale.
        if (_bounceSeconds <= _upScaleDuration + _downScaleDuration)
        {
            _bounceSeconds += GameTime.Delta;
            Bounce(_bounceSeconds);
        }
    }

    private void ChangeNoteColor(float value)
    {
        if (_noteRenderer != null)
        {
            _noteRenderer.Light = value;
        }

        _repeatedlyNoteEndAsset?.ChangeNoteColor(value);
    }

    private void SetupTapCountText(int count)
    {
        // A count of 0 still has the normal colour; three taps too many give -3, shown as "+3" in
        // the extra colour.
        _tapCountText.Color = count >= 0 ? _countColor : _extraCountColor;
        if (count >= 0)
        {
            _tapCountText.SetNumber(count);
        }
        else
        {
            _tapCountText.SetNumber(-count, "+");
        }
    }

    private void TremblingOnTap(int currentTapCount, int maxTapCount)
    {
        if (currentTapCount > maxTapCount)
        {
            // Another extra tap starts the bounce over, even in the middle of one.
            _bounceSeconds = 0;
        }
        else
        {
            // With a MaxScale of 2 and 10 taps, the fifth gives 1.5 and the tenth 2, the size from
            // which the bounce starts.
            _tremblingTransform.LocalScale = new Vector3((MaxScale - 1) / maxTapCount * currentTapCount + 1);
        }
    }

    /// <summary>Up over the largest size, and back to it.</summary>
    private void Bounce(float seconds)
    {
        var up = seconds < _upScaleDuration;
        // With both durations at 0.01, second 0.016 is 0.6 of the way down, so the factor is 1.08.
        // The floor avoids a division by zero when the way down has no length; a way up of 0 is
        // never entered.
        var part = up ? seconds / _upScaleDuration : Math.Min(1, (seconds - _upScaleDuration) / Math.Max(_downScaleDuration, 1e-4f));
        var (from, to) = up ? (1, BounceOver) : (BounceOver, 1f);
        _tremblingTransform.LocalScale = new Vector3(MaxScale * float.Lerp(from, to, part));
    }
}
