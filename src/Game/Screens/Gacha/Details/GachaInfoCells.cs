/*
 * Gives each simple row of the details list its own cell type, because OnCellCreated in
 * GachaInfoDialog chooses the data to fill in by the type of the new cell.
 */
using Tempolane.Engine;

namespace Vay;

// The simple rows of a gacha's details.
public sealed class ZRNGachaInfoInformationCell : GachaInfoDialog.VariableTextBaseCell;

public sealed class ZRNGachaInfoAttentionCell : GachaInfoDialog.VariableTextBaseCell;

/// <summary>
/// Shows what its prefab holds; OnCellCreated has no case for it.
/// </summary>
public sealed class ZRNGachaInfoCardSectionCell : ListScrollerCellView;

public sealed partial class ZRNGachaInfoBannerCell : ListScrollerCellView
{
    [FromScene] private UIImage _bannerImage;

    /// <summary>
    /// Not awaited, so the row does not wait for its picture. The dialog passes its destroy token,
    /// which cancels the load when the dialog goes.
    /// </summary>
    public void Setup(GachaInfoDialog.BannerCellData data, CancellationToken cancellationToken) =>
        _bannerImage.LoadImageUrlAsync(data.url, null, cancellationToken).Forget(Object.Path);
}

public sealed partial class ZRNGachaInfoRarityCell : ListScrollerCellView
{
    [FromScene] private GachaInfoRarityPercentCell _rarityRatioHeader;
    [FromScene] private GachaInfoRarityPercentCell _rarityRatio5;
    [FromScene] private GachaInfoRarityPercentCell _rarityRatio4;
    [FromScene] private GachaInfoRarityPercentCell _rarityRatio3;

    public void Setup(GachaInfoDialog.RarityCellData data)
    {
        _rarityRatioHeader.SetAsHeader(data);
        // Each row gets both rate tables, which are keyed by star count; a rate for a count other
        // than 5, 4 or 3 has no row here.
        _rarityRatio5.SetAsElement(5, data.rateFlag, data.normalRates, data.guaranteeRates);
        _rarityRatio4.SetAsElement(4, data.rateFlag, data.normalRates, data.guaranteeRates);
        _rarityRatio3.SetAsElement(3, data.rateFlag, data.normalRates, data.guaranteeRates);
    }
}
