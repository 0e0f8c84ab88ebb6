/*
 * Shows a run on screen and collects its corrections. Initialize is called once, then Setup before
 * each run; from there OnUpdate ticks the player and draws the closing ring from the time left to
 * the next beat. The player calls back for each judged beat, which fills in that beat's text, and
 * at the end of the track, when the collected hits are sent out.
 */
using System.Globalization;
using System.Numerics;
using R3;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay;

/// <summary>The measurement: a note to tap along with, and the result of each of the four beats.</summary>
public sealed class ZRNTimingAdjustmentTapView : Component
{
    public const string InitialString = "";
    public const string MissString = "-";
    private const float RingSeconds = 1;

    [FromScene] private UIButton _cancel;
    [FromScene] private RichText _first;
    [FromScene] private RichText _second;
    [FromScene] private RichText _third;
    [FromScene] private RichText _fourth;
    [FromScene] private SceneObject _noteObject;
    [FromScene] private ParticleSystem _tapEffectPrefab;

    /// <summary>Closes around the note as a beat comes near.</summary>
    [FromScene] private Plate _ring;
    private readonly TempoCodeAsset _tempoCodeAsset = new() { tempoCodeList = [new TempoCode { tempo = 120, numerator = 4, denominator = 4 }] };
    private readonly Subject<IReadOnlyList<int>> _onEndedAdjustmentSubject = new();
    private readonly Subject<Unit> _onClickCancelButtonSubject = new();
    private readonly ZRNTimingAdjustmentPlayer _player = new();
    /// <summary>
    /// Holds only the hits of the current run. Subscribers receive this very list and Setup empties
    /// it, so they must use it at once or copy it.
    /// </summary>
    private readonly List<int> _resultValues = [];
    private readonly ObjectPool<ParticleSystem> _tapEffectPool = new();

    public static float SecPerAdjustUnit => ZRNConfigSceneAsset.Instance!.SecPerAdjustUnit;

    public static int TimingAdjustRange => ZRNConfigSceneAsset.Instance!.TimingAdjustRange;

    public UIButton CancelButton => _cancel;

    protected override int UpdateOrder => UpdateOrders.Live;

    private RichText[] BeatTexts => [_first, _second, _third, _fourth];

    /// <summary>The correction for a tap: late ones give negative values. Halves round to even.</summary>
    public static int CalcResultValue(float diff) => Math.Clamp((int)MathF.Round(-(diff / SecPerAdjustUnit)), -TimingAdjustRange, TimingAdjustRange);

    public Observable<Unit> OnClickCancelButtonAsObservable() => _onClickCancelButtonSubject;

    public Observable<IReadOnlyList<int>> OnEndedAdjustmentAsObservable() => _onEndedAdjustmentSubject;

    /// <summary>Ends when the sounds are loaded.</summary>
    public Task Initialize()
    {
        _cancel.OnAcceptedClickAsObservable().Subscribe(_ =>
        {
            // The player stops before the click is passed on, so no more beats are judged once the
            // view switches.
            _player.Cancel();
            _onClickCancelButtonSubject.OnNext(Unit.Default);
        }).AddTo(this);
        _tapEffectPool.CreatePool(_tapEffectPrefab, _noteObject.Transform.Parent!, 2);

        // Left and right are hands here, and Enter must not cancel a run by accident.
        this.TakeKeysWhile(() => IsActiveAndEnabled);
        // The window reaches as far as the setting does: with steps of 0.016 s and a range of 30,
        // 0.48 s on either side of a beat.
        return _player.Init(SecPerAdjustUnit * TimingAdjustRange, _tempoCodeAsset, OnPlayerJudged, OnPlayerEnded, DestroyToken);
    }

    public void Setup()
    {
        // Clears what a finished or cancelled run left, so old corrections do not enter the new
        // mean.
        Array.ForEach(BeatTexts, text => text.Text = InitialString);
        _resultValues.Clear();
        _player.StartPlay();
    }

    public void SetFirstText(string text) => _first.Text = text;

    public void SetSecondText(string text) => _second.Text = text;

    public void SetThirdText(string text) => _third.Text = text;

    public void SetFourthText(string text) => _fourth.Text = text;

    protected override void OnUpdate()
    {
        _player.Tick();
        // Runs from 1, a second or more before the beat, down to 0 on it. Without a next beat the
        // division gives null, which also becomes 1.
        var away = Math.Min(1, _player.SecondsToBeat / RingSeconds ?? 1);
        _ring.Transform.LocalScale = new Vector3(1 + away * 0.9f);
        // The ring is invisible at 1 and solid from halfway on: 0.75 s before a beat its scale is
        // 1.675 and its alpha 0.5, at 0.25 s they are 1.225 and 1.
        _ring.BorderColor = _ring.BorderColor with { A = Math.Min(1, (1 - away) * 2) };
    }

    protected override void OnDestroy()
    {
        _onEndedAdjustmentSubject.Dispose();
        _onClickCancelButtonSubject.Dispose();
        // Disposing the player cancels the run without calling back, so nothing is sent to the
        // subjects disposed above.
        _player.Dispose();
    }

    private void OnPlayerJudged(int index, bool succeeded, float diff)
    {
        if (succeeded)
        {
            // With steps of 0.016 s, a tap 0.05 s late is -3.125 steps and is stored as -3.
            _resultValues.Add(CalcResultValue(diff));
            _tapEffectPool.GetObject();
        }

        // Misses are not in the list, so a beat's index is no index into it: if beat 1 is missed,
        // the value of beat 2 sits at place 1. The value just added is the last one.
        BeatTexts[index].Text = succeeded ? _resultValues[^1].ToString(CultureInfo.InvariantCulture) : MissString;
    }

    private void OnPlayerEnded() => _onEndedAdjustmentSubject.OnNext(_resultValues);
}
