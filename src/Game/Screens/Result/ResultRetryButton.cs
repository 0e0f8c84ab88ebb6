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
        var points = PlayerInfoModel.Get().BoosterPointLatest = BoostRecovery.Now().Points;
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
}
