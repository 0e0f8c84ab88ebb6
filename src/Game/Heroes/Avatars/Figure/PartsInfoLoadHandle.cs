namespace Vay.ZRNAvatar;

/// <summary>How far the objects of one part have come. One without a name has no status.</summary>
public sealed class PartsInfoLoadHandle(AvPartsInfoMasterRecord record)
{
    public const int MaxAssets = 4;

    public PartsAssetStatus? AssetStatus1 { get; } = For(record.PartDataAsset1);

    public PartsAssetStatus? AssetStatus2 { get; } = For(record.PartDataAsset2);

    public PartsAssetStatus? AssetStatus3 { get; } = For(record.PartDataAsset3);

    public PartsAssetStatus? AssetStatus4 { get; } = For(record.PartDataAsset4);

    /// <summary>Name, offset in the drawing order, and status of the object with this number, counted from 0.</summary>
    internal (string Name, int Priority, PartsAssetStatus? Status) this[int index] => index switch
    {
        0 => (record.PartDataAsset1, record.ViewPriority1, AssetStatus1),
        1 => (record.PartDataAsset2, record.ViewPriority2, AssetStatus2),
        2 => (record.PartDataAsset3, record.ViewPriority3, AssetStatus3),
        _ => (record.PartDataAsset4, record.ViewPriority4, AssetStatus4),
    };

    public void Reset()
    {
        AssetStatus1?.Reset();
        AssetStatus2?.Reset();
        AssetStatus3?.Reset();
        AssetStatus4?.Reset();
    }

    private static PartsAssetStatus? For(string name) => name.Length == 0 ? null : new PartsAssetStatus();
}
