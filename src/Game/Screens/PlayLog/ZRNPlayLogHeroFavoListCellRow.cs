/*
 * Shows one row of the hero likes list: the row view deals its heroes out to its cells by
 * position, and each cell draws a face icon and a capped like count.
 */
using PBCommonFavo;
using Tempolane.Engine;

namespace Vay;

public sealed class ZRNPlayLogHeroFavoListCellRow : ListScrollerCellView
{
    [FromScene] private List<ZRNPlayLogHeroFavoItemCell> _itemCells;

    public void SetData(IReadOnlyList<HeroFavo> heroes)
    {
        foreach (var (i, cell) in _itemCells.Index())
        {
            // The last row can be short: with four cells and two heroes, the cells at 2 and 3 are
            // hidden.
            cell.Object.SetActive(i < heroes.Count);
            if (i < heroes.Count)
            {
                cell.SetItem(HeroModel.Get(heroes[i].HeroInfoId).FaceIconImageAssetName, heroes[i].FavoPointHero);
            }
        }
    }
}

public sealed class ZRNPlayLogHeroFavoItemCell : Component
{
    [FromScene] private UIImage _iconImage;
    [FromScene] private RichText _favoNumText;

    public void SetItem(string iconAssetName, long favoPoint)
    {
        _iconImage.LoadHidden(iconAssetName);
        ZRNPlayLogSceneController.SetTextWithCountStop(_favoNumText, favoPoint, ZRNPlayLogSceneController.MaxValue3Digits);
    }
}
