using Tempolane.Engine;

namespace Vay;

/// <summary>A costume in a list, to be chosen when the player has it.</summary>
public sealed partial class ZRNCostumeImageView : ListScrollerCellView
{
    [FromScene] private UIImage _heroCostume;
    [FromScene] private SceneObject _set;
    [FromScene] private SceneObject _none;
    [FromScene] private Toggle _tapArea;
    [FromScene] private SceneObject _dummy;
    private int _heroId;
    private int _originalHeroId;
    private int _costumeId;

    /// <summary>Gets the hero whose place it is, the hero who wears it, and the costume.</summary>
    public Action<int, int, int>? OnSelectCostume { get; set; }

    public void SetupByHeroIdAndCostumeId(int heroId, int costumeId, int originalHeroId)
    {
        var costume = CostumeModel.GetAll(heroId).Values.FirstOrDefault(costume => costume.CostumeInfoId == costumeId);
        if (costume != null)
        {
            Setup(
                new ViewModel { HeroId = heroId, CostumeId = costumeId, HeroCostumeImageName = costume.CostumeImageAsset, IsDisplayNoneObject = !costume.Inventory.Owned },
                originalHeroId);
        }
    }

    public void Setup(ViewModel viewModel, int originalHeroId)
    {
        (_heroId, _costumeId, _originalHeroId) = (viewModel.HeroId, viewModel.CostumeId, originalHeroId);
        ShowPicture(isThere: false);
        _heroCostume.LoadImage(viewModel.HeroCostumeImageName, () => ShowPicture(isThere: true));
        SetActiveSetObject(viewModel.IsDisplaySetObject);
        SetActiveNoneObject(viewModel.IsDisplayNoneObject);
    }

    public void SetActiveSetObject(bool isDisplay) => _set.SetActive(isDisplay);

    /// <summary>A costume that the player does not have cannot be chosen.</summary>
    public void SetActiveNoneObject(bool isDisplay)
    {
        _none.SetActive(isDisplay);
        _tapArea.Object.SetActive(!isDisplay);
    }

    public void SetToggleGroup(ToggleGroup group) => _tapArea.Group = group;

    /// <summary>Silently: it is no choice of the player's, and the group would keep a recycled cell switched on, which could then not be chosen.</summary>
    public void SetIsOn(bool isOn)
    {
        _tapArea.SetSilently(isOn);
        _set.SetActive(isOn);
    }

    protected override void OnFirstFrame()
    {
        Follow(_tapArea.IsOn);
        _tapArea.Changed.Add(Follow);
    }

    private void Follow(bool isOn)
    {
        _set.SetActive(isOn);
        if (isOn)
        {
            OnSelectCostume?.Invoke(_originalHeroId, _heroId, _costumeId);
        }
    }

    private void ShowPicture(bool isThere)
    {
        _heroCostume.Object.SetActive(isThere);
        _dummy.SetActive(!isThere);
    }

    public sealed class ViewModel
    {
        public int HeroId { get; set; }
        public int CostumeId { get; set; }
        public string HeroCostumeImageName { get; set; } = "";
        public bool IsDisplaySetObject { get; set; }
        public bool IsDisplayNoneObject { get; set; }
    }
}
