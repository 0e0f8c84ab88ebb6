/*
 * Supplies the values and labels for four debug settings, while the generic base classes do the
 * rest.
 */
using System.Globalization;
using Vay.Ingame;

namespace Vay;

public sealed class DebugGameConfigCellPresenter_NoteLineOffset : DebugGameConfigCellPresenterGenericsBase<float>
{
    /// <summary>
    /// Eleven values from 0 to 1: step 3 gives 0.3. Dividing whole steps avoids the rounding error
    /// that repeated adding of 0.1 would build up.
    /// </summary>
    protected override List<float> CreateParamList() => [.. Enumerable.Range(0, 11).Select(step => step / 10f)];

    protected override string GetTextFromValue(float value) => value.ToString(CultureInfo.InvariantCulture);
}

public sealed class DebugGameConfigCellPresenter_NoteSEPlayMethod() : DebugGameConfigCellPresenter_EnumBase<NoteSEPlayMethod>("Casual", "Classic", "AutoJust");

public sealed class DebugGameConfigCellPresenter_HoldNoteEndTiming() : DebugGameConfigCellPresenter_EnumBase<ChartPlayer.HoldNoteEndTiming>("Normal", "MasterBorder", "QB1", "QB2");

public sealed class DebugGameConfigCellPresenter_BlackScreenAlphaIndex() : DebugGameConfigCellPresenter_IndexBase<float>(ZRNConfigSceneAsset.Instance?.BlackModeAlphaList);
