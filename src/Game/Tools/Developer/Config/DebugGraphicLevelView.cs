/*
 * Lists the graphic effects as cells that edit two things: the effect's own value and its entry in
 * Model.GraphicLevels. The number given to each cell is its slot in that table. A press on the
 * level button returns through OnValueChanged_GraphicLevel with the slot and the new level, while
 * the value goes to the effect's own handler. The first cell chooses which kind of setting applies
 * and has no level.
 */
namespace Vay;

/// <summary>Edits which graphic effects a live shows: by a switch each, or from a graphic level on.</summary>
public sealed class DebugGraphicLevelView : DebugGameConfigView
{
    public void OnValueChanged_GraphicLevel(int dataIndex, int level)
    {
        // A slot outside the table is ignored, not an error, so such a cell would show a level
        // that is never stored.
        if (dataIndex >= 0 && dataIndex < Model.GraphicLevels.Length)
        {
            Model.GraphicLevels[dataIndex] = level;
        }
    }

    protected override void Init()
    {
        // Must run before the cells are made: each leveled cell reads its slot and at once writes
        // the clamped level back. A slot beyond the table would read as 0 and lose that write.
        Model.ResizeGraphicLevelSetting();
        // Passes no level handler, so its level button is hidden.
        CreateList<UseGraphicLevelType, DebugGameConfigCellPresenter_GraphicLevelMode>("使用する設定", Model.Priority_UseGraphicLevelSetting, OnValueChanged_Priority_EnableGraphicLevel);
        CreateEffect(0, "Bloom(背景)", Model.ShowGL_BloomBG, OnValueChanged_ShowGL_BloomBG);
        CreateEffect(1, "ColorGrading(背景,キャラ)", Model.ShowGL_ColorGrading, OnValueChanged_ShowGL_ColorGrading);
        CreateEffect(2, "Flare(背景,キャラ)", Model.ShowGL_Flare, OnValueChanged_ShowGL_Flare);
        // Slot 3 has no cell here. Don't close the gap: the numbers are positions in the stored
        // table, and moving one would make a cell edit another effect's level.
        CreateEffect(4, "DOF(背景,キャラ)", Model.ShowGL_DOF, OnValueChanged_ShowGL_DOF);
        CreateEffect(5, "Bloom(全て)", Model.ShowGL_BloomAll, OnValueChanged_ShowGL_BloomAll);
        CreateEffect(6, "モニターをJacketにする", Model.ShowGL_Monitor_Jacket, OnValueChanged_ShowGL_Monitor_Jacket);
        CreateEffect(7, "床の映り込み", Model.ShowGL_RefFloor, OnValueChanged_ShowGL_RefFloor);
        // The value of this cell and the two below is a position in a list of choices, not the
        // scale or quality itself.
        CreateLeveled<int, DebugGameConfigCellPresenter_ScreenScaleSizeIndex>(8, "モニターのスケール値", Model.ScreenScaleIndex, OnValueChanged_ScreenScaleIndex);
        CreateLeveled<int, DebugGameConfigCellPresenter_ResolutionScaleSizeIndex>(9, "画面全体のスケール値", Model.ResolutionScaleIndex, OnValueChanged_ResolutionScaleIndex);
        CreateLeveled<int, DebugGameConfigCellPresenter_QualityLevelIndex>(10, "QualityLevel", Model.QualityLevelIndex, OnValueChanged_QualityLevelIndex);
    }

    private void CreateEffect(int dataIndex, string description, bool value, Action<bool> onValueChanged) =>
        CreateLeveled<bool, DebugGameConfigCellPresenter_Bool>(dataIndex, description, value, onValueChanged);

    /// <summary>
    /// Named arguments pass over the priority parameters, which hides that toggle. All leveled
    /// cells share one level handler, and the slot tells them apart. With 4 stored in slot 5, a
    /// press sends (5, 0).
    /// </summary>
    private void CreateLeveled<T, TPresenter>(int dataIndex, string description, T value, Action<T> onValueChanged)
        where TPresenter : DebugGameConfigCellPresenterGenericsBase<T>, new() =>
        CreateList<T, TPresenter>(description, value, onValueChanged, levelDataIndex: dataIndex, onLevelChanged: OnValueChanged_GraphicLevel);

    private void OnValueChanged_Priority_EnableGraphicLevel(UseGraphicLevelType value) => Model.Priority_UseGraphicLevelSetting = value;
    private void OnValueChanged_ShowGL_BloomBG(bool value) => Model.ShowGL_BloomBG = value;
    private void OnValueChanged_ShowGL_ColorGrading(bool value) => Model.ShowGL_ColorGrading = value;
    private void OnValueChanged_ShowGL_Flare(bool value) => Model.ShowGL_Flare = value;
    private void OnValueChanged_ShowGL_DOF(bool value) => Model.ShowGL_DOF = value;
    private void OnValueChanged_ShowGL_BloomAll(bool value) => Model.ShowGL_BloomAll = value;
    private void OnValueChanged_ShowGL_Monitor_Jacket(bool value) => Model.ShowGL_Monitor_Jacket = value;
    private void OnValueChanged_ShowGL_RefFloor(bool value) => Model.ShowGL_RefFloor = value;
    /// <summary>
    /// Receives the position in the list, so a changed order of the scale list changes what a
    /// stored number means.
    /// </summary>
    private void OnValueChanged_ScreenScaleIndex(int value) => Model.ScreenScaleIndex = value;
    private void OnValueChanged_ResolutionScaleIndex(int value) => Model.ResolutionScaleIndex = value;
    private void OnValueChanged_QualityLevelIndex(int value) => Model.QualityLevelIndex = value;

    /// <summary>Has no cell, since no live reads this switch.</summary>
    public void OnValueChanged_ShowGL_ColorFilter(bool value) => Model.ShowGL_ColorFilter = value;
}
