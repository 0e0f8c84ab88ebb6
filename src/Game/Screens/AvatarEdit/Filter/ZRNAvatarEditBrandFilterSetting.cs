/*
 * Builds a toggle for each row of the brand table and tests avatar parts against those that are
 * on. Initialize must run once before the rest, as each call adds a full set of toggles.
 * GetCurrentStatus and ApplyStataus pass the toggles as flags by position, in table order.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One toggle for each brand. With none on, every part passes.</summary>
public sealed class ZRNAvatarEditBrandFilterSetting : Component
{
    private readonly List<ZRNAvatarEditBrandFilterItem> _brandFilterItems = [];
    [FromScene] private ZRNAvatarEditBrandFilterItem _brandFilterItemPrefab;
    [FromScene] private Transform _filterItemRoot;

    public void Initialize()
    {
        foreach (var id in MasterManager.AvBrandInfoMaster.Records.Keys)
        {
            var item = _brandFilterItemPrefab.Copy(_filterItemRoot);
            item.Object.SetActive(true);
            item.Setup(id);
            _brandFilterItems.Add(item);
        }
    }

    public void ResetSettings() => _brandFilterItems.ForEach(item => item.SetIsOn(false));

    /// <summary>
    /// Brands add up: with 2 and 5 on, a part of either passes.
    /// </summary>
    public bool ApplyFilter(int avPartsInfoId) =>
        !_brandFilterItems.Exists(item => item.IsOn) || _brandFilterItems.Exists(item => item.IsOn && item.AvBrandInfoId == AvatarPartsModel.Get(avPartsInfoId).AvBrandInfoId);

    public List<bool> GetCurrentStatus() => _brandFilterItems.ConvertAll(item => item.IsOn);

    /// <summary>Flags beyond the brands that exist are ignored.</summary>
    public void ApplyStataus(IReadOnlyList<bool>? status)
    {
        if (status == null)
        {
            ResetSettings();
            return;
        }

        // Zip ends with the shorter list, so three flags for five brands leave the last two
        // toggles alone.
        foreach (var (item, isOn) in _brandFilterItems.Zip(status))
        {
            item.SetIsOn(isOn);
        }
    }
}
