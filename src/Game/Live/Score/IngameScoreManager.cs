/*
 * Turns each judged note into whole points and adds them to the score, which goes straight to the
 * HUD. Initialize has to run first, as it sets the rates, the deck power and the bonuses that the
 * later steps read. A usual note goes from UpdateByJudgement through UpdateScore to CalcScore, a
 * contest note takes fixed points in UpdateByScoreRanking, and UpdateByRecord adds points that are
 * already worked out. The three paths meet in Add for the points and in UpdateCount for the
 * counts.
 */
using PBCommon;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

/// <summary>Counts the grades of a live and turns them into points.</summary>
public sealed partial class IngameScoreManager
{
    private LiveTerms _terms = new();
    /// <summary>
    /// Null when there is no HUD to inform, hence the conditional calls.
    /// </summary>
    private IngameUIControllerBase? _uiController;
    private int _score;
    private int _totalDeckPower;
    /// <summary>
    /// Points for one unit of deck power: at 0.5, a power of 1001 brings 500 points.
    /// </summary>
    private float _powerTransrateRate;
    /// <summary>
    /// A whole factor, not an addition: 10000 in the song's data becomes 1 and changes nothing,
    /// 12000 becomes 1.2.
    /// </summary>
    private float _extraBonus;
    private int _comboBonusId;
    private IngameConfigMasterRecord _ingameConfig = IngameConfigMasterRecord.Empty;
    private ScoreRateMasterRecord _scoreRateTable = ScoreRateMasterRecord.Empty;
    /// <summary>
    /// Null when no contest runs or its model is empty; UpdateByScoreRanking then gives 0 points.
    /// </summary>
    private ScoreRankingEventModel? _scoreRankingEventModel;

    /// <summary>The kinds of judgement, which count differently.</summary>
    public enum NoteCategory
    {
        /// <summary>A tap, a flick, the head of a long note, or a flick at its end.</summary>
        Normal,

        /// <summary>The end of a long note.</summary>
        LongNoteAdditional,

        /// <summary>A quarter beat inside a long note.</summary>
        LongNoteQuadrupleBeat,
        /// <summary>
        /// Weighted by the config like the other special kinds. A new kind needs its own arm in
        /// GetCoeficientByNoteCategory, or it counts as 1.
        /// </summary>
        RepeatedlyNoteByTap,
        RepeatedlyNoteJudgement,
    }

    public int Score
    {
        get => _score;
        private set
        {
            _score = value;
            // The terms choose the text, so they have to be set before the first write to Score.
            if (_terms.IsRanking)
            {
                _uiController?.UpdateScoreRankingScoreText(value);
            }
            else
            {
                _uiController?.UpdateScoreText(value);
            }
        }
    }

    /// <summary>Written at the finish, from the combo.</summary>
    public bool HasComboCanceled { get; set; }

    public void Initialize(int ingameConfigId, LiveTerms terms, IngameUIControllerBase? uiController)
    {
        (_terms, _uiController) = (terms, uiController);
        _ingameConfig = MasterManager.IngameConfigMaster.GetRecord(ingameConfigId);
        _powerTransrateRate = _ingameConfig.PowerTransrateRate;
        _comboBonusId = _ingameConfig.ComboBonusId;
        _scoreRateTable = MasterManager.ScoreRateMaster.GetRecord(_ingameConfig.ScoreRateId);
        Utils.CardUtils.CalcDeckPowerWithBonus([.. terms.Deck], terms.SongId, out _totalDeckPower, out _);
        _extraBonus = SongModel.Get(terms.SongId).ExtraBonus / 10000f;
        _scoreRankingEventModel = ScoreRankingEventModel.GetCurrent() is { IsEmpty: false } contest ? contest : null;
        ClearCounts();
        // Written through the property, not the field, so that the HUD shows the 0 too.
        Score = 0;
    }

    /// <summary>
    /// Replaces the power worked out from the deck. Call it after Initialize, which would overwrite
    /// it.
    /// </summary>
    internal void SetDeckPower(int power) => _totalDeckPower = power;

    /// <summary>Judges a note of a usual live.</summary>
    /// <returns>The points that it brought.</returns>
    public int UpdateByJudgement(
        Grade grade, bool isBeforFeverStartTime, bool inFever, bool isAd_lib, bool isSkill, NoteCategory noteCategory,
        int comboCount, ISkillAbilityEffects skillAbilityEffects, NoteBonusType bonusType)
    {
        // An ad-lib note brings no points and skips the success points as well, but is still
        // counted below.
        var added = isAd_lib ? 0 : UpdateScore(grade, isBeforFeverStartTime, inFever, noteCategory, comboCount, skillAbilityEffects, bonusType);
        UpdateCount(grade, noteCategory, isAd_lib, isSkill);
        return added;
    }

    /// <summary>Judges a note of a contest, where every grade has a fixed number of points.</summary>
    public int UpdateByScoreRanking(Grade grade, bool isAd_lib, NoteCategory noteCategory)
    {
        var added = isAd_lib ? 0 : _scoreRankingEventModel?.GetScoreByGrade(grade) ?? 0;
        if (!isAd_lib)
        {
            // Fixed points know no combo bonus, so the animation gets the neutral factor 1.
            Add(added, grade, 1);
        }

        UpdateCount(grade, noteCategory, isAd_lib, isSkill: false);
        return added;
    }

    /// <summary>Takes the points of a recorded live.</summary>
    public void UpdateByRecord(
        int addScore, Grade grade, bool inFever, bool isAd_lib, NoteCategory noteCategory, int comboCount, ISkillAbilityEffects skillAbilityEffects)
    {
        // The points are added unchanged; the combo factor only goes to the animation.
        Add(addScore, grade, _terms.IsRanking ? 1 : GetComboFactor(comboCount, inFever, skillAbilityEffects));
        UpdateCount(grade, noteCategory, isAd_lib, isSkill: false);
    }

    private int UpdateScore(
        Grade grade, bool isBeforFeverStartTime, bool inFever, NoteCategory noteCategory, int comboCount,
        ISkillAbilityEffects skillAbilityEffects, NoteBonusType bonusType)
    {
        var coefficient = (decimal)GetCoeficientByNoteCategory(noteCategory);
        // The bonus is a share on top: 0.05 raises a coefficient of 1 to 1.05. It stays 0 until
        // InitMedalBonus has filled the table, which is indexed by the number of the enum value.
        coefficient += coefficient * (decimal)_medalBonus[(int)bonusType];
        var rate = (decimal)GetScoreRateByGrade(grade);
        var added = CalcScore(grade, inFever, coefficient, rate, comboCount, skillAbilityEffects);
        // Gets the coefficient with its medal bonus, but nothing of combo, skills, fever or deck
        // power.
        CalcCurrentJudgeSuccessPoint(coefficient, rate, isBeforFeverStartTime);
        return added;
    }

    /// <summary>Every step cuts off what is no whole point, so their order counts.</summary>
    private int CalcScore(Grade grade, bool inFever, decimal coefficient, decimal rate, int comboCount, ISkillAbilityEffects effects)
    {
        // Added power is converted like the deck's own. Moving a factor can change the result: 3
        // points times 0.5 times 2 give 1 and then 2, the other way round 6 and then 3.
        var add = SafeMultiply(_totalDeckPower + effects.AddPower, (decimal)_powerTransrateRate);
        add = SafeMultiply(add, coefficient);
        var comboFactor = GetComboFactor(comboCount, inFever, effects);
        add = SafeMultiply(add, (decimal)comboFactor);
        add = SafeMultiply(add, rate);
        add = SafeMultiply(add, (decimal)effects.AddScoreRatio);
        if (inFever)
        {
            add = SafeMultiply(add, (decimal)_ingameConfig.AddScoreRateInFever);
        }

        // Added only now, so combo, grade and fever do not scale these points, and a miss can
        // bring them too. The ratio takes the deck's power without AddPower.
        add += effects.GetScore + SafeMultiply(_totalDeckPower, (decimal)effects.GetScoreRatio);
        if (_terms.Difficulty is ChartPlayer.Difficulty.Extra or ChartPlayer.Difficulty.ExtraPlus)
        {
            add = SafeMultiply(add, (decimal)_extraBonus);
        }

        Add(add, grade, comboFactor);
        return add;
    }

    /// <summary>
    /// Points count for a miss as well, but only a hit is animated.
    /// </summary>
    private void Add(int points, Grade grade, float comboFactor)
    {
        Score += points;
        if (grade != Grade.Miss)
        {
            _uiController?.PlayAddScoreAnimation(isFeverNow: false, points, comboFactor);
        }
    }

    /// <summary>
    /// Skill and fever scale just the part above 1: a rate of 1.2 with a skill ratio of 1.5 and a
    /// fever rate of 2 gives 0.2 * 1.5 * 2 + 1 = 1.6. A rate of 1 stays 1 whatever they are.
    /// </summary>
    private float GetComboFactor(int comboCount, bool inFever, ISkillAbilityEffects effects) =>
        ((MasterManager.ComboBonusMaster.GetRate(_comboBonusId, comboCount) - 1) * effects.AddComboRatio
            * (inFever ? _ingameConfig.ComboBonusAdditionalRateInFever : 1)) + 1;

    private float GetCoeficientByNoteCategory(NoteCategory category) => category switch
    {
        NoteCategory.LongNoteAdditional => _ingameConfig.LongNoteAdditionalCoefficient,
        NoteCategory.LongNoteQuadrupleBeat => _ingameConfig.LongNoteQuadrupleBeatCoefficient,
        NoteCategory.RepeatedlyNoteByTap => _ingameConfig.RepeatedlyNoteByTapCoefficient,
        NoteCategory.RepeatedlyNoteJudgement => _ingameConfig.RepeatedlyNoteJudgementCoefficient,
        _ => 1,
    };

    private float GetScoreRateByGrade(Grade grade) => grade switch
    {
        Grade.Perfect => _scoreRateTable.Perfect,
        Grade.Great => _scoreRateTable.Great,
        Grade.Good => _scoreRateTable.Good,
        Grade.Miss => _scoreRateTable.Miss,
        _ => 1,
    };

    /// <summary>Multiplies whole points by a factor of eight places and cuts off the rest, so that every machine counts the same.</summary>
    internal static int SafeMultiply(int source, decimal factor)
    {
        const long places = 100_000_000;
        // The factor is cut to eight places and the product taken in long, since even 1000 *
        // 100,000,000 is too big for an int. 333 times 0.5 is 16,650,000,000 / 100,000,000, so
        // 166.
        return (int)((long)(factor * places) * source / places);
    }
}
