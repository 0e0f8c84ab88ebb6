/*
 * Looks up plate and button measures by using the enum's number as an index into a list filled
 * from the scene. Values the scene leaves out fall back to the constants.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// These numbers are list positions, so reordering members gives each size another scene entry.
/// </summary>
public enum CommonDialogSize
{
    Normal,
    Small,
    VerySmall,
    Large,
}

/// <summary>Plate and button sizes of the common dialog.</summary>
[SceneData]
public sealed partial class ResizableCommonDialogSettings
{
    public const float CommonDialogPlateWidthFallback = 1560;
    public const float CommonDialogButtonSpacingFallback = 40;
    public const float CommonDialogButtonMinWidthFallback = 160;

    [FromScene(Optional = true)] private List<CommonDialogSizeData> _commonDialogSizeDatas = [];

    /// <summary>
    /// With two entries in the list, Large (3) is out of range and yields a new object holding
    /// 1560, 40 and 160.
    /// </summary>
    public CommonDialogSizeData GetCommonDialogSizeData(CommonDialogSize size) =>
        (int)size >= 0 && (int)size < _commonDialogSizeDatas.Count ? _commonDialogSizeDatas[(int)size] : new CommonDialogSizeData();

    [SceneData]
    public sealed class CommonDialogSizeData
    {
        [FromScene(Optional = true)] public float plateWidth = CommonDialogPlateWidthFallback;
        [FromScene(Optional = true)] public float buttonsSpacing = CommonDialogButtonSpacingFallback;
        [FromScene(Optional = true)] public float buttonsMinWidth = CommonDialogButtonMinWidthFallback;
    }
}
