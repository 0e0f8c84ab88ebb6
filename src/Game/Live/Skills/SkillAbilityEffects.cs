/*
 * Holds what skills do at one moment, once per skill and once merged in IngameSkillManager. The
 * owner calls Reset before each filling, since the values only grow or add up and old ones would
 * otherwise remain.
 */
namespace Vay.Ingame;

/// <summary>Collects the effects of skills: points add up, of everything else the strongest counts.</summary>
public sealed class SkillAbilityEffects : ISkillAbilityEffects
{
    public const int NoEvaluation = -1;

    public int GetScore { get; set; }
    public float GetScoreRatio { get; set; }
    public int AddPower { get; set; }
    public float AddScoreRatio { get; set; }
    public float AddComboRatio { get; set; }
    public bool NoBreakCombo { get; set; }
    public int ReplaceEvaluation { get; set; }
    public int ReplaceBorderId { get; set; }

    public void Reset()
    {
        (GetScore, GetScoreRatio, AddPower, NoBreakCombo) = (0, 0, 0, false);
        (AddScoreRatio, AddComboRatio) = (1, 1);
        (ReplaceEvaluation, ReplaceBorderId) = (NoEvaluation, 0);
    }

    /// <summary>
    /// Scores of 100 and 50 give 150, but score ratios of 1.2 and 1.5 give 1.5. Neutral values
    /// change nothing: 0 in a sum, 1 or -1 under Math.Max.
    /// </summary>
    public void AddOtherEffects(ISkillAbilityEffects other)
    {
        GetScore += other.GetScore;
        GetScoreRatio += other.GetScoreRatio;
        AddPower = Math.Max(AddPower, other.AddPower);
        AddScoreRatio = Math.Max(AddScoreRatio, other.AddScoreRatio);
        AddComboRatio = Math.Max(AddComboRatio, other.AddComboRatio);
        NoBreakCombo |= other.NoBreakCombo;
        ReplaceEvaluation = Math.Max(ReplaceEvaluation, other.ReplaceEvaluation);
        ReplaceBorderId = Math.Max(ReplaceBorderId, other.ReplaceBorderId);
    }
}
