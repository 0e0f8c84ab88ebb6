/*
 * Replaces the base panel's cells with two that share an enum and a presenter type but write to
 * separate model properties, one for lights and one for pen lights.
 */
namespace Vay;

/// <summary>Edits how many of its lights and pen lights a stage leaves out.</summary>
public sealed class DelteStageItemView : DebugGameConfigView
{
    /// <summary>
    /// Doesn't call the base's Init, or the general settings would appear here as well.
    /// </summary>
    protected override void Init()
    {
        CreateList<DeleteStageItemType, DebugGameConfigCellPresenter_DeleteStageItemMode>("ステージのライト削除", Model.DeleteStageLightSetting, OnValueChanged_StageLigithDeleteButton);
        CreateList<DeleteStageItemType, DebugGameConfigCellPresenter_DeleteStageItemMode>("ステージのペンライト削除", Model.DeleteStagePenlightSetting, OnValueChanged_StagePenligithDeleteButton);
    }

    private void OnValueChanged_StageLigithDeleteButton(DeleteStageItemType value) => Model.DeleteStageLightSetting = value;
    private void OnValueChanged_StagePenligithDeleteButton(DeleteStageItemType value) => Model.DeleteStagePenlightSetting = value;
}
