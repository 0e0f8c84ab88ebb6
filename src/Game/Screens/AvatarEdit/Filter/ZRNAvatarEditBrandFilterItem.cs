/*
 * Ties a toggle to one brand id, which ZRNAvatarEditBrandFilterSetting compares with the brand of
 * a part.
 */
using Tempolane.Engine;

namespace Vay;

public sealed class ZRNAvatarEditBrandFilterItem : Component
{
    [FromScene] private UITextPro _filterDescription;
    [FromScene] private Toggle _toggle;

    public int AvBrandInfoId { get; private set; }

    public bool IsOn => _toggle.IsOn;

    public void Setup(int avBrandInfoId)
    {
        AvBrandInfoId = avBrandInfoId;
        // A brand missing from the table keeps its id but leaves the label unchanged.
        if (MasterManager.AvBrandInfoMaster.Records.TryGetValue(avBrandInfoId, out var brand))
        {
            _filterDescription.TextId = brand.BrandName;
        }
    }

    public void SetIsOn(bool isOn) => _toggle.IsOn = isOn;
}
