/*
 * Supplies the concrete kinds of debug cell: switches, enums, fixed numbers and positions in a
 * list. Each gives the generic base its values through CreateParamList and their captions through
 * GetTextFromValue, and the base does the stepping. The enum and index bases take their texts or
 * entries from the constructor of the derived class, which has no parameters so that the config
 * view can create it with new().
 */
using System.Globalization;
using Vay.Ingame;

namespace Vay;

// The kinds of cell: each is a list of values and the text of a value.

public abstract class DebugGameConfigCellPresenter_EnumBase<T>(params string[] texts) : DebugGameConfigCellPresenterGenericsBase<T> where T : struct, Enum
{
    /// <summary>
    /// Enum.GetValues sorts by numeric value, not by order of declaration, so the texts must follow
    /// that order.
    /// </summary>
    protected override List<T> CreateParamList() => [.. Enum.GetValues<T>()];

    /// <summary>
    /// Looks the position up in the whole enum, not in ParamList, so a filtered list still needs a
    /// text slot for each member it drops. A missing text shows as empty.
    /// </summary>
    protected override string GetTextFromValue(T value) => texts.ElementAtOrDefault(Array.IndexOf(Enum.GetValues<T>(), value)) ?? "";
}

/// <summary>The value is a position in a list, and the cell shows the entry there.</summary>
public abstract class DebugGameConfigCellPresenter_IndexBase<TEntry>(IReadOnlyList<TEntry>? entries) : DebugGameConfigCellPresenterGenericsBase<int>
{
    /// <summary>
    /// No entries gives an empty list. The base then finds no index and never asks for a text, so
    /// entries is not null below.
    /// </summary>
    protected override List<int> CreateParamList() => [.. Enumerable.Range(0, entries?.Count ?? 0)];

    protected override string GetTextFromValue(int value) => FormattableString.Invariant($"{entries![value]}");
}

public sealed class DebugGameConfigCellPresenter_Bool : DebugGameConfigCellPresenterGenericsBase<bool>
{
    protected override List<bool> CreateParamList() => [false, true];

    protected override string GetTextFromValue(bool value) => value ? "ON" : "OFF";
}

public sealed class DebugGameConfigCellPresenter_ChartPlayMode()
    : DebugGameConfigCellPresenter_EnumBase<ChartPlayer.PlayMode>("通常", "オート(Perfect)", "", "左右ノーツモード", "オート(FullCombo)")
{
    /// <summary>
    /// Stepping passes over Auto. If it is the stored value, the cell shows "(Auto)" until a button
    /// is pressed.
    /// </summary>
    protected override List<ChartPlayer.PlayMode> CreateParamList() => base.CreateParamList().FindAll(mode => mode != ChartPlayer.PlayMode.Auto);
}

public sealed class DebugGameConfigCellPresenter_MagicaUpdateCount : DebugGameConfigCellPresenterGenericsBase<int>
{
    /// <summary>
    /// A stored 100 is shown as "(100)"; up then selects 60 and down selects 180.
    /// </summary>
    protected override List<int> CreateParamList() => [60, 90, 120, 150, 180];

    protected override string GetTextFromValue(int value) => value == 90 ? "90_Default" : value.ToString(CultureInfo.InvariantCulture);
}

public sealed class DebugGameConfigCellPresenter_GraphicLevelMode() : DebugGameConfigCellPresenter_EnumBase<UseGraphicLevelType>("GraphicLevel", "個別デバッグ", "まとめてデバッグ");

public sealed class DebugGameConfigCellPresenter_DeleteStageItemMode() : DebugGameConfigCellPresenter_EnumBase<DeleteStageItemType>("OFF", "一部(3分の1)", "半分", "全部");

/// <summary>
/// The asset is read when the cell is created; without one the list is empty and the buttons do
/// nothing.
/// </summary>
public sealed class DebugGameConfigCellPresenter_ScreenScaleSizeIndex() : DebugGameConfigCellPresenter_IndexBase<float>(IngameSettingsAsset.UseAsset?.ScreenScaleSetting);

public sealed class DebugGameConfigCellPresenter_ResolutionScaleSizeIndex() : DebugGameConfigCellPresenter_IndexBase<float>(IngameSettingsAsset.UseAsset?.ResolutionScaleSetting);

public sealed class DebugGameConfigCellPresenter_QualityLevelIndex() : DebugGameConfigCellPresenter_IndexBase<string>(QualityLevels.Names);
