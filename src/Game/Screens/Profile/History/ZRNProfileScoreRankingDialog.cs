/*
 * Shows the score, the judgement counts and the top percentage of the player's best run. Setup
 * looks up the run by the model's id and stores the percentage in _rank. Once the dialog has
 * opened, the bar is moved to match, so Setup has to run before that. TopPercent is shared with
 * the history rows, which keeps the two figures alike.
 */
using System.Globalization;
using PBCommonScoreRanking;
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's best run in a score ranking, and how far up it stands.</summary>
public sealed class ZRNProfileScoreRankingDialog : BaseDialog
{
    /// <summary>
    /// The lowest percentage shown: rank 5 would be 0.05% and is raised to 0.1%.
    /// </summary>
    private const float BestPercent = 0.1f;

    [FromScene] private RichText _titleUIText;
    [FromScene] private RichText _hiscoreValueText;
    [FromScene] private RichText _rankValueText;
    [FromScene] private RichText _comboPerfectText;
    [FromScene] private RichText _comboGreatText;
    [FromScene] private RichText _comboGoodText;
    [FromScene] private RichText _comboMissText;
    [FromScene] private RichText _comboMaxText;
    [FromScene] private Slider _slider;
    [FromScene] private UITextPro _rankDescription;

    private float _rank = BestPercent;
    private ScoreRankingEventModel _model = null!;

    /// <summary>Ranks are stored in hundredths of a percent.</summary>
    public static float TopPercent(int rank) => MathF.Max(rank / 100f, BestPercent);

    public void Setup(ScoreRankingEventModel model)
    {
        _model = model;
        // An event that is running or yet to start gets one description, and a finished period the
        // other.
        _rankDescription.TextId = model.Period is EventModel.PeriodType.Open or EventModel.PeriodType.Prev ? "TXT_UI@Score_Ranking_Event_Info22" : "TXT_UI@Score_Ranking_Event_Info12";
        SetupTitle();
        UpdateViewState();
    }

    /// <summary>
    /// A better rank fills more of the bar: top 25% gives 0.75. An unplayed event has 100, which
    /// gives 0 and leaves an empty bar where it is.
    /// </summary>
    protected override void OnOpenEndInternal() => SliderAnimation(1 - _rank * 0.01f).Forget("Moving the rank bar");

    private void SetupTitle() => SetTextById(_titleUIText, "TXT_UI@Score_Ranking_Event_Info13");

    private void UpdateViewState()
    {
        // A blank entry replaces a missing one, so that the lines below need no null checks.
        var data = ZRNPastEventListCall.ScoreDataOf(_model.Id) ?? new();
        _hiscoreValueText.SetCount(data.Score);
        _comboPerfectText.SetText(data.PerfectCount);
        _comboGreatText.SetText(data.GreatCount);
        _comboGoodText.SetText(data.GoodCount);
        _comboMissText.SetText(data.MissCount);
        _comboMaxText.SetText(data.MaxCombo);
        // A stored rank of 2500 becomes 25. Without a played run 100 serves the bar, while the
        // text shows a dash.
        _rank = data.PlayedFlg ? TopPercent(data.Rank) : 100;
        _rankValueText.Text = data.PlayedFlg ? _rank.ToString(CultureInfo.InvariantCulture) : "-";
    }

    private async Task SliderAnimation(float value)
    {
        // The step is scaled by the target, so filling from 0 takes the same time for any target.
        // A bar already at or past the target is not moved back.
        while (_slider.Value < value)
        {
            await Wait.Frame(DestroyToken);
            // The cap lands exactly on the target, which ends the loop without overshooting.
            _slider.Value = MathF.Min(value, _slider.Value + GameTime.RealDelta * value);
        }
    }

    [Sample("Profile_ScoreRankingDialog")]
    private static async Task Sample(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNProfileScoreRankingDialog>();
        var model = ScoreRankingEventModel.GetList().FirstOrDefault() ?? ScoreRankingEventModel.Empty;
        var data = new ScoreRankingData { ScoreRankingId = model.Id, Score = 812340, PerfectCount = 301, GreatCount = 24, GoodCount = 3, MaxCombo = 328, Rank = 2500, PlayedFlg = true };
        // Put first because ScoreDataOf returns the first match, so the sample wins over a real
        // entry with the same id.
        ScoreRankingEventModel.HighScoreRankingDataList.Insert(0, data);
        dialog.Setup(model);
    }
}

public sealed partial class NewDialogManager
{
    /// <summary>
    /// May give null, so callers must check before they call Setup.
    /// </summary>
    public ZRNProfileScoreRankingDialog? OpenProfileScoreRankingDialog(Transform parent, SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNProfileScoreRankingDialog>("Profile_ScoreRankingDialog", parent, lifetimeParent);
}
