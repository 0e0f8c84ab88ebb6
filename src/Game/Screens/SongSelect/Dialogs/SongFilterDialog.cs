namespace Vay;

/// <summary>A dialog that edits a copy of the player's song filter. Only OK writes it back and saves it.</summary>
public abstract class SongFilterDialog : BaseDialog2Buttons
{
    public SongFilterModel FilterSetting { get; private set; } = new();

    public void Set(SongFilterModel setting)
    {
        setting.DropEndedConditions();
        FilterSetting = setting.Clone();
        SyncButtons();
    }

    /// <summary>Shows the working copy without changing it.</summary>
    protected abstract void SyncButtons();

    protected override void InitButtons()
    {
        base.InitButtons();
        _okButton.Clicked.Clear();
        _okButton.Clicked.Add(Commit);
    }

    private void Commit()
    {
        if (!IsButtonClickableState())
        {
            return;
        }

        UIButton.PlaySE(_okButton);
        FilterSetting.CopyTo(SongFilterModel.Get());
        SongFilterModel.SaveLocalData();
        OnButtonClicked(ButtonKind.Ok);
    }
}
