using PBCommonFavo;
using Tempolane.Engine;

namespace Vay;

/// <summary>All heroes with the likes that they received, most liked first.</summary>
public sealed class ZRNPlayLogHeroFavoListController : Component
{
    private const int CellsPerRow = 4;

    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNPlayLogHeroFavoListCellRow _rowTemplate;

    public void Setup(IEnumerable<HeroFavo> given)
    {
        var everyHero = MasterManager.HeroInfoMaster.Records.Keys.Select(id => new HeroFavo { HeroInfoId = id });
        var rows = given.UnionBy(everyHero, hero => hero.HeroInfoId).OrderByDescending(hero => hero.FavoPointHero).ThenBy(hero => hero.HeroInfoId).Chunk(CellsPerRow).ToList();
        _scroller.Bind(rows, _rowTemplate, (row, heroes) => row.SetData(heroes));
    }
}
