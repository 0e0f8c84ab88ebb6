using NoteTypeData = Vay.Ingame.ChartPlayer.NoteTypeData;

namespace Vay.Ingame;

/// <summary>How well the player does, whatever the deck: points as if every deck had the same power.</summary>
public sealed partial class IngameScoreManager
{
    private const int VirtualDeckPowerForJudgeSuccess = 1000;

    public int CurrentJudgeSuccessPoint { get; private set; }
    public int CurrentJudgeSuccessPerfectPoint { get; private set; }
    public int CurrentJudgeSuccessPointUptoFever { get; private set; }
    public int JudgeSuccessPerfectPointUptoFever { get; private set; }

    /// <summary>Share of what perfect hits would have brought so far.</summary>
    public float CurrentJudgeSuccessRate =>
        CurrentJudgeSuccessPerfectPoint == 0 ? 0 : (float)CurrentJudgeSuccessPoint / CurrentJudgeSuccessPerfectPoint;

    /// <summary>Share of what the whole song up to the fever can bring: rises up to 1.</summary>
    public float CurrentTotalJudgeSuccessRateUptoFever => CurrentJudgeSuccessPointUptoFever == 0
        ? 0
        : Math.Clamp((float)CurrentJudgeSuccessPointUptoFever / JudgeSuccessPerfectPointUptoFever, 0, 1);

    /// <summary>The scores from which the ranks begin.</summary>
    public float[] RankBorder { get; private set; } = [];

    private readonly float[] _medalBonus = new float[Enum.GetValues<PBCommon.NoteBonusType>().Length];

    /// <summary>The medals of the heroes on stage raise what their kinds of note bring.</summary>
    public void InitMedalBonus(int songInfoId)
    {
        Array.Clear(_medalBonus);
        if (!MasterManager.SongStageMaster.Records.TryGetValue(songInfoId, out var stage))
        {
            return;
        }

        int[] heroes = [stage.HeroInfoId1, stage.HeroInfoId2, stage.HeroInfoId3, stage.HeroInfoId4, stage.HeroInfoId5];
        var count = heroes.Count(hero => hero != 0);
        var bonuses = heroes.Take(count).Select(hero => HeroModel.Get(hero).GetCurrentMedalNoteBonuses()).ToList();
        for (var type = 0; type < _medalBonus.Length && count > 0; type++)
        {
            _medalBonus[type] = (float)bonuses.Sum(hero => hero[type]) / count * 0.00001f;
        }
    }

    /// <param name="noteTypeDataList">All judgements that the chart expects.</param>
    /// <param name="rearGoodBorder">How late a note can still be hit, in seconds.</param>
    public void CalculateBeforStart(List<NoteTypeData> noteTypeDataList, int scoreRankBorderId, float feverStartTime, float rearGoodBorder)
    {
        NoteCategoryHistory.EnsureCapacity(2 * noteTypeDataList.Count);
        CalcBorder(scoreRankBorderId);
        CalcJudgeSuccessPerfectPointUptoFever(noteTypeDataList, feverStartTime, rearGoodBorder);
    }

    private void CalcBorder(int scoreRankBorderId)
    {
        var ranks = MasterManager.ScoreRankBorderMaster.Records.GetValueOrDefault(scoreRankBorderId);
        RankBorder = new float[ranks?.Keys.Max() ?? 0];
        for (var i = RankBorder.Length - 1; i >= 0; i--)
        {
            // A rank without a score is skipped on the way to the next one.
            RankBorder[i] = ranks!.TryGetValue(i + 1, out var rank) ? rank.BaseDeckPower : RankBorder[i + 1];
        }

        _uiController?.InitBorder(RankBorder);
    }

    private void CalcJudgeSuccessPerfectPointUptoFever(List<NoteTypeData> judgements, float feverStartTime, float rearGoodBorder)
    {
        JudgeSuccessPerfectPointUptoFever = 0;
        var perfect = SafeMultiply(VirtualDeckPowerForJudgeSuccess, (decimal)_scoreRateTable.Perfect);
        foreach (var judgement in judgements.Where(judgement => !judgement.isAd_lib))
        {
            if (feverStartTime <= judgement.justSecond + rearGoodBorder)
            {
                break;
            }

            JudgeSuccessPerfectPointUptoFever += SafeMultiply(perfect, (decimal)GetCoeficientByNoteCategory(judgement.noteCategory));
        }
    }

    private void CalcCurrentJudgeSuccessPoint(decimal coefficient, decimal rate, bool isBeforFeverStartTime)
    {
        var point = SafeMultiply(VirtualDeckPowerForJudgeSuccess, coefficient);
        CurrentJudgeSuccessPoint += SafeMultiply(point, rate);
        CurrentJudgeSuccessPerfectPoint += SafeMultiply(point, (decimal)_scoreRateTable.Perfect);
        if (isBeforFeverStartTime)
        {
            CurrentJudgeSuccessPointUptoFever = CurrentJudgeSuccessPoint;
        }
    }
}
