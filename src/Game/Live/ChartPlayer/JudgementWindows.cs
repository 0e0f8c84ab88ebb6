namespace Vay.Ingame;

/// <summary>How exact hits must be now: a skill may put other windows in force for a while.</summary>
internal sealed class JudgementWindows
{
    private (int Id, ChartPlayer.Difficulty Difficulty, bool Is2D) _borderKey;

    /// <summary>The row that counts while no skill replaces it.</summary>
    private int _defaultNoteBorderId;

    public NoteBorderMasterRecord Current { get; private set; } = NoteBorderMasterRecord.Empty;

    /// <param name="noteBorderId">The row of the live's rules.</param>
    public void Begin(int noteBorderId)
    {
        _defaultNoteBorderId = noteBorderId;
        Select(0);
    }

    /// <param name="replacedId">The row that a skill has put in force; 0 for none.</param>
    public void Select(int replacedId)
    {
        var id = replacedId == 0 ? _defaultNoteBorderId : replacedId;
        var context = VolatileContext.Instance;
        var key = (id, context.SelectedDifficulty, context.Is2DMode);
        if (key == _borderKey)
        {
            return;
        }

        _borderKey = key;
        if (MasterManager.NoteBorderMaster.Records.GetValueOrDefault(id)?.GetValueOrDefault((ExcelAsset.Difficulty)(context.SelectedDifficulty + 1))
            ?.GetValueOrDefault(context.Is2DMode) is { } border)
        {
            Current = border;
        }
    }
}
