namespace Vay.Ingame;

/// <summary>How exact hits must be now: a skill may put other windows in force for a while.</summary>
internal sealed class JudgementWindows
{
    private LiveTerms _terms = new();

    /// <summary>The row that is in force.</summary>
    private int _borderId;

    /// <summary>The row that counts while no skill replaces it.</summary>
    private int _defaultNoteBorderId;

    public NoteBorderMasterRecord Current { get; private set; } = NoteBorderMasterRecord.Empty;

    /// <param name="noteBorderId">The row of the live's rules.</param>
    public void Begin(int noteBorderId, LiveTerms terms)
    {
        (_terms, _defaultNoteBorderId, _borderId, Current) = (terms, noteBorderId, 0, NoteBorderMasterRecord.Usual);
        Select(0);
    }

    /// <param name="replacedId">The row that a skill has put in force; 0 for none.</param>
    public void Select(int replacedId)
    {
        var id = replacedId == 0 ? _defaultNoteBorderId : replacedId;
        if (id == _borderId)
        {
            return;
        }

        _borderId = id;
        if (MasterManager.NoteBorderMaster.Records.GetValueOrDefault(id)?.GetValueOrDefault((ExcelAsset.Difficulty)(_terms.Difficulty + 1))
            ?.GetValueOrDefault(_terms.Is2D) is { } border)
        {
            Current = border;
        }
    }
}
