/*
 * Completes the received likes with a zero entry for the heroes that are missing, sorts them, cuts
 * them into rows of four and binds those rows to the scroller.
 */
using PBCommonFavo;
using Tempolane.Engine;

namespace Vay;

/// <summary>All heroes with the likes that they received, most liked first.</summary>
public sealed class ZRNPlayLogHeroFavoListController : Component
{
    private const int CellsPerRow = 4;

    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNPlayLogHeroFavoListCellRow _rowTemplate;

    public void Setup(IEnumerable<HeroFavo> given) => _scroller.Bind(SetupList(given).Chunk(CellsPerRow).ToList(), _rowTemplate, (row, heroes) => row.SetData(heroes));

    private static List<HeroFavo> SetupList(IEnumerable<HeroFavo> given)
    {
        var entries = FillBlankHeroDatas(given).ToList();
        entries.Sort(DataSorter);
        return entries;
    }

    /// <summary>
    /// UnionBy keeps the first entry per id, so given likes win over blank ones. Ids that the
    /// master data does not know are dropped.
    /// </summary>
    private static IEnumerable<HeroFavo> FillBlankHeroDatas(IEnumerable<HeroFavo> given) =>
        given.Where(static hero => MasterManager.HeroInfoMaster.Records.ContainsKey(hero.HeroInfoId)).UnionBy(MasterManager.HeroInfoMaster.Records.Keys.Select(id => new HeroFavo { HeroInfoId = id }), hero => hero.HeroInfoId);

    /// <summary>
    /// With 10 and 5 likes, the 10 comes first; on a tie, the lower id does.
    /// </summary>
    private static int DataSorter(HeroFavo a, HeroFavo b) => (b.FavoPointHero, a.HeroInfoId).CompareTo((a.FavoPointHero, b.HeroInfoId));
}
