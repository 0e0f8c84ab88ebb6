/*
 * Fills a scrolling row with the costumes of one hero, or of the hero who stands in, and opens it
 * at the costume being worn. Setup loads and sorts the ids before anything asks WornBy, which
 * falls back on that list. OnUpdate then shows the arrows according to the scroll position.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One hero's costumes in a row that scrolls sideways.</summary>
public sealed partial class ZRNSongSelectSongDetailCostumeCostumeList : Component
{
    private const int IsArrowVisibleCostumeCount = 9;

    [FromScene] private ZRNCostumeImageView _cellTemplate;
    [FromScene] private ToggleGroup _toggleGroup;
    [FromScene] private ListScroller _scrollView;
    [FromScene] private SceneObject _rightArrow;
    [FromScene] private SceneObject _leftArrow;

    private List<int> _costumeIds = [];

    /// <summary>Gets the hero whose place it is, the hero who is shown, and the costume.</summary>
    public Action<int, int, int>? OnSelectCostume { get; set; }

    /// <param name="changeHeroId">The hero who stands in, or 0.</param>
    public void Setup(int heroId, int songId, int changeHeroId)
    {
        var shownHeroId = changeHeroId != 0 ? changeHeroId : heroId;
        _costumeIds = [.. CostumeModel.GetAll(shownHeroId).Values.OrderBy(costume => costume.ViewOrder).Select(costume => costume.CostumeInfoId)];
        var lent = SongModel.Get(songId).LentCostumeOf(shownHeroId);
        // Gives the start position as a share of the row: index 2 of 5 costumes is 2 / 4 = 0.5.
        // Index 0 and -1 (not found) both start at 0, which also avoids dividing by zero for a
        // single costume.
        var worn = _costumeIds.IndexOf(WornBy(songId, shownHeroId));
        _scrollView.Bind(_costumeIds, _cellTemplate, (cell, costumeId) =>
        {
            cell.SetupByHeroIdAndCostumeId(shownHeroId, costumeId, heroId);
            if (costumeId == lent)
            {
                cell.SetActiveNoneObject(false);
            }

            cell.SetToggleGroup(_toggleGroup);
            // Looked up again when a cell is filled, so a choice made since Setup counts.
            cell.SetIsOn(costumeId == WornBy(songId, shownHeroId));
            cell.OnSelectCostume = OnSelectCostume;
        }, position: worn > 0 ? worn / (_costumeIds.Count - 1f) : 0);
    }

    protected override void OnUpdate()
    {
        var hasArrows = _costumeIds.Count >= IsArrowVisibleCostumeCount;
        _leftArrow.SetActive(hasArrows && _scrollView.NormalizedScrollPosition > 0);
        _rightArrow.SetActive(hasArrows && _scrollView.NormalizedScrollPosition < 1);
    }

    /// <summary>
    /// Without an entry this is the first costume in view order, or 0 for an empty list.
    /// </summary>
    private int WornBy(int songId, int heroId) => SongModel.Get(songId).CostumeInfoIds.GetValueOrDefault(heroId, _costumeIds.FirstOrDefault());
}
