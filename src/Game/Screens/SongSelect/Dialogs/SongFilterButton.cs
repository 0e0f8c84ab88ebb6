/*
 * Wraps a scene toggle so that a dialog can set it, listen to it and read the value its button
 * stands for. Condition, attribute and sort buttons take that value from the scene, while a hero
 * button gets it through SetId, which CopyForEachHero calls on each copy. The change stream
 * carries only on or off, so a dialog reads the value from the button it subscribed to.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>A toggle of the filter and sort dialogs. Each kind adds the value that it stands for.</summary>
public abstract partial class SongFilterButton : Component
{
    [FromScene] private Toggle _toggle;

    public void SetIsOn(bool isOn) => _toggle.IsOn = isOn;

    /// <summary>Changes only; the state at subscription is not reported.</summary>
    public Observable<bool> OnValueChangedAsObservable() => _toggle.Changed.AsObservable();
}

public sealed partial class ZRNSongSelectFilterSettingConditionFilterButton : SongFilterButton
{
    [FromScene] private SongSelectConditionType _condition;

    public SongSelectConditionType Condition => _condition;
}

public sealed partial class ZRNSongSelectFilterSettingAttributeColorFilterButton : SongFilterButton
{
    [FromScene] private int _id;
    [FromScene] private UIImage _image;

    public int Id => _id;

    protected override void OnFirstFrame() => SongCellFace.ShowAttribute(_image, _id);
}

public sealed partial class ZRNSongSelectFilterSettingHeroFilterButton : SongFilterButton
{
    [FromScene] private UIImage _image;

    public int Id { get; private set; }

    /// <summary>Makes one copy of this button for each hero, in their listing order.</summary>
    public List<ZRNSongSelectFilterSettingHeroFilterButton> CopyForEachHero(Transform parent) =>
        [.. MasterManager.HeroInfoMaster.Records.Keys.Where(id => id != 0).OrderBy(id => HeroModel.Get(id).ViewOrder).Select(id =>
        {
            // Each call makes a fresh set of copies under the parent. The id is set before the
            // copy is returned, so a caller can use it at once; the template itself is not in the
            // list.
            var button = this.Copy(parent);
            button.SetId(id);
            return button;
        })];

    public void SetId(int heroId)
    {
        Id = heroId;
        ApplyHeroFaceImage(_image, heroId);
    }
}

public sealed partial class ZRNSongSelectFilterSettingSortTypeButton : SongFilterButton
{
    [FromScene] private SongSelectSortType _sortType;
    [FromScene(Optional = true)] private SongSelectSortTypeDifficulty _sortDiff;

    public SongSelectSortType SortType => _sortType;

    public SongSelectSortTypeDifficulty SortDiff => _sortDiff;

    public void ChangeOn(bool isOn) => SetIsOn(isOn);

    /// <summary>
    /// Drops the changes to off, so when a choice moves from one button to another only the newly
    /// chosen one reports its type.
    /// </summary>
    public Observable<SongSelectSortType> OnTurnedOnAsObservable() => OnValueChangedAsObservable().Where(isOn => isOn).Select(_ => _sortType);
}
