/*
 * Gives the images and the name of a colour from one master record, which SetId swaps whole, so
 * the properties change together.
 */
namespace Vay;

/// <summary>A colour that songs and cards can share.</summary>
public sealed class AttributeColorModel : ICachedModel<int>
{
    private static AttributeColorModel? _empty;
    private AttributeColorMasterRecord _record = AttributeColorMasterRecord.Empty;

    public static AttributeColorModel Empty => _empty ??= new AttributeColorModel();

    public int Id => _record.Id;
    public bool IsEmpty => Id == 0;
    public string IconImageAsset => _record.IconImageAsset;
    public string IconImageAsset2 => _record.IconImageAsset2;
    public string FrameImageAsset => _record.FrameImageAsset;
    public string FrameImageLargeAsset => _record.FrameImageLargeAsset;
    public string AttributeColorNameId => _record.AttributeColorName;
    public string AttributeColorName => MasterManager.GetText(AttributeColorNameId, this);

    public static AttributeColorModel Get(int id) => Key1ModelCache<AttributeColorModel>.Get(id);

    /// <summary>
    /// An unknown id falls back to the empty record, so the getters need no null check. Id then
    /// reports that record's number and not the one asked for.
    /// </summary>
    public void SetId(int id) => _record = MasterManager.AttributeColorMaster.Records.GetValueOrDefault(id, AttributeColorMasterRecord.Empty);
}
