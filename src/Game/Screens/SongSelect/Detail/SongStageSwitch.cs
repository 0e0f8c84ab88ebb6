using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Shows on which stage the song will be played. Where it has both, a press changes the player's setting, and a line below tells
/// what the other one offers.
/// </summary>
public sealed class SongStageSwitch : Component
{
    private const int Always2D = 0;
    private const int Always3D = 3;

    [FromScene] private SongDimensionMarks _onlyMarks;
    [FromScene] private SongDimensionMarks _eitherMarks;
    [FromScene] private UIButton _switchButton;
    [FromScene] private UITextPro _switchHint;

    /// <summary>The player prefers the other stage now.</summary>
    public Action? OnSwitched { get; set; }

    private static ConfigDataModel Config => ConfigDataModel.Get();

    /// <param name="song">None for the random song.</param>
    /// <param name="canSwitch">The player may choose the stage.</param>
    /// <param name="isRanking">A score ranking has no Extra on either stage.</param>
    public void Show(SongInfoMasterRecord? song, bool canSwitch, bool isRanking)
    {
        var modes = song?.isTwoDimensionsMode ?? MVModes.THREEORTWO;
        var mark = LiveModeChoice.MarkFor(modes, Config.LiveMode);
        canSwitch &= modes == MVModes.THREEORTWO;
        _onlyMarks.Object.SetActive(!canSwitch);
        _onlyMarks.Show(mark);
        _switchButton.SetActive(canSwitch);
        _eitherMarks.Show(mark);
        var hint = mark == MVModes.THREEORTWO ? "TXT_UI@LivePrepare_AskStage" : mark == MVModes.THREE && !isRanking && song is { isExtraMode: true } ? "TXT_UI@LivePrepare_ExtraIn2D" : "";
        _switchHint.Object.SetActive(canSwitch && hint.Length > 0);
        _switchHint.TextId = hint;
    }

    protected override void OnWake() => _switchButton.OnAcceptedClickAsObservable().Subscribe(_ =>
    {
        Config.LiveMode = SongAvailability.Prefers2D ? Always3D : Always2D;
        ConfigDataModel.SaveLocalData();
        OnSwitched?.Invoke();
    }).AddTo(this);
}
