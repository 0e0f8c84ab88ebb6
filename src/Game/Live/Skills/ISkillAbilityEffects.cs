namespace Vay.Ingame;

/// <summary>What active skills do to a judgement.</summary>
public interface ISkillAbilityEffects
{
    /// <summary>Points added as they are.</summary>
    int GetScore { get; }

    /// <summary>Share of the deck's power that is added as points.</summary>
    float GetScoreRatio { get; }

    int AddPower { get; }
    float AddScoreRatio { get; }

    /// <summary>Multiplies what the combo brings above 1.</summary>
    float AddComboRatio { get; }

    /// <summary>A miss keeps the combo.</summary>
    bool NoBreakCombo { get; }

    /// <summary>Lower grades are raised to this one; −1 for none.</summary>
    int ReplaceEvaluation { get; }

    /// <summary>The judgement windows that count meanwhile; 0 for the usual ones.</summary>
    int ReplaceBorderId { get; }

    void AddOtherEffects(ISkillAbilityEffects other);
}
