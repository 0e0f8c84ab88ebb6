using Tempolane.Engine;

namespace Vay;

/// <summary>Tells how many boost points the player has, and how many would be left after another live.</summary>
public sealed class ResultRetryButton : Component
{
    private const double RefreshSeconds = 0.5;

    [FromScene] private RichText _beforeBPValue;
    [FromScene] private RichText _afterBPValue;
    private int reduceValue;
    private IDisposable? _updateDisposable;

    protected override void OnEnable()
    {
        reduceValue = VolatileContext.Instance.ConsumeBoostNum;
        Refresh();
    }

    protected override void OnDisable() => _updateDisposable?.Dispose();

    private void Refresh()
    {
        var points = RecoverPoints();
        var left = points - reduceValue;
        _beforeBPValue.Text = points > PlayerInfoModel.ShowMaxBoosterPoint ? $"{PlayerInfoModel.ShowMaxBoosterPoint}+" : $"{points}";
        _afterBPValue.Text = left switch
        {
            < 0 => $"<color=red>{left}</color>",
            > PlayerInfoModel.ShowMaxBoosterPoint => $"<color=blue>{PlayerInfoModel.ShowMaxBoosterPoint}+</color>",
            _ => $"<color=blue>{left}</color>",
        };
        _updateDisposable = After(RefreshSeconds, Refresh);
    }

    /// <summary>Points come back with time, up to a number that prime members have more of.</summary>
    private static int RecoverPoints()
    {
        var recovery = PlayerController.Player.PlayerInfoUseCase;
        var kind = recovery.IsPrime ? "BOOST_POINT_PRIME_REC" : "BOOST_POINT_REC";
        var most = CommonInfoModel.GetInt(kind + "_MAX");
        var minutesEach = Math.Max(1, CommonInfoModel.GetInt(kind + "_MIN"));
        var player = PlayerInfoModel.Get();
        var points = player.BoosterPoint;
        if (points < most)
        {
            var minutes = Math.Max(0, (TimeUtils.GetCurrentAppDto() - recovery.BoostPointRecoveryDt).TotalMinutes);
            points += (int)Math.Min(Math.Floor(Math.Floor(minutes) / minutesEach), most - points);
        }

        return player.BoosterPointLatest = points;
    }
}
