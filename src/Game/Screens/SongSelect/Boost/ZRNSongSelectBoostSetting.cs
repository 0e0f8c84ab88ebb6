/*
 * Previews a boost choice: its cost, its rates and what would remain of the held points. Init
 * takes a snapshot of those points, and UpdateView then recalculates every text for each chosen
 * amount, so Init must come first. A shortage is both kept in a property and published to
 * subscribers, so that others can react to it.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Floats above the boost slider while it is held, and shows what the chosen points cost and give.</summary>
public sealed partial class ZRNSongSelectBoostSetting : BaseDialog
{
    [FromScene] private RichText _ConsumptionText;
    [FromScene] private RichText _scoreRatio;
    [FromScene] private RichText _luckRatio;
    [FromScene] private RichText _expRatio;
    [FromScene] private SceneObject _eventPtRatioObj;
    [FromScene] private RichText _eventPtRatio;
    [FromScene] private RichText _possessionBefore;
    [FromScene] private RichText _possessionAfter;
    [FromScene] private Color _defaultTextColor;
    [FromScene] private Color _decreaseTextColor;
    [FromScene] private Color _shortageTextColor;

    /// <summary>
    /// Does not replay, so a late subscriber hears nothing until the next UpdateView. The property
    /// holds the latest value.
    /// </summary>
    private readonly Subject<int> _onPossessionBPShortageSubject = new();
    private int _possessionBP;

    public int possessionBPShortage { get; private set; }

    public Observable<int> OnPossessionShortageAsObservable() => _onPossessionBPShortageSubject;

    public override void Init()
    {
        base.Init();
        // Read once, so points that recover while the dialog is open are not counted.
        _possessionBP = PlayerInfoModel.Get().BoosterPointLatest;
        _possessionBefore.Text = CountText.OfBoost(_possessionBP);
        _eventPtRatioObj.SetActive(EventModel.InEvent);
    }

    public void UpdateView(int points)
    {
        // May be negative. Holding 3 and choosing 5 gives -2, which is shown in the shortage
        // colour and makes a shortage of 2; choosing 0 leaves the default colour.
        var after = _possessionBP - points;
        _ConsumptionText.SetCount(points);
        _possessionAfter.Text = CountText.OfBoost(after);
        _possessionAfter.Color = after < 0 ? _shortageTextColor : after < _possessionBP ? _decreaseTextColor : _defaultTextColor;
        var rates = MasterManager.BoostRateMaster;
        _scoreRatio.Text = Times(rates.GetScoreRate(points));
        _luckRatio.Text = Times(rates.GetLuckRate(points));
        _expRatio.Text = Times(rates.GetPlayerExpRate(points));
        var eventRate = rates.GetEventPointRate(points);
        // Below 1 the rate has exactly one decimal, so 0 reads ×0.0. From 1 up it is written as
        // short as possible, so 2 reads ×2.
        _eventPtRatio.Text = Times(eventRate, eventRate < 1 ? "f1" : "G");
        possessionBPShortage = Math.Max(0, -after);
        // Sent on every update, even when the shortage is 0 or unchanged. The property is set
        // before it, so subscribers that read it see the new value.
        _onPossessionBPShortageSubject.OnNext(possessionBPShortage);
    }

    /// <summary>
    /// Empty on purpose of the override: the back key does not close this dialog.
    /// </summary>
    public override void OnPressBackKey() { }

    protected override void OnOpenEndInternal() => LowerInputGuard();

    protected override void OnDestroy()
    {
        DisposeSubject(_onPossessionBPShortageSubject);
        base.OnDestroy();
    }

    private static string Times(float rate, string format = "G") => "×" + rate.ToString(format, CultureInfo.InvariantCulture);
}
