using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The boost points before and after a ranking challenge, kept up to date while points come back.</summary>
public sealed class ZRNSongSelectScoreRankingPlayButton : Component
{
    private const double RefreshSeconds = 0.5;

    [FromScene] private RichText _beforeBPValue;
    [FromScene] private RichText _afterBPValue;

    private int reduceValue;
    private IDisposable? _updateDisposable;

    protected override void OnEnable()
    {
        reduceValue = ScoreRankingEventModel.GetCurrent().UseBB;
        Refresh();
        _updateDisposable = Observable.Interval(TimeSpan.FromSeconds(RefreshSeconds)).Subscribe(_ => Refresh());
    }

    protected override void OnDisable() => _updateDisposable?.Dispose();

    private void Refresh()
    {
        var latest = PlayerInfoModel.Get().BoosterPointLatest = BoostRecovery.Now().Points;
        var after = latest - reduceValue;
        _beforeBPValue.Text = CountText.OfBoost(latest);
        _afterBPValue.Text = $"<color={(after < 0 ? "red" : "blue")}>{CountText.OfBoost(after)}</color>";
    }
}
