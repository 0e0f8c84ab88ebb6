using PBCommonNotice;

namespace Vay;

/// <summary>A one-page notice: a title, a picture and perhaps a button.</summary>
public sealed record InstanceNoticeImageData(int NoticeId, string TitleTextJa, string OpeningAsset, PopType PopType, string PopAddButtonTextId)
{
    public InstanceNoticeImageData(NoticeImageData data)
        : this(data.NoticeId, MasterManager.GetText(data.TitleText), data.OpeningAsset, data.PopType, data.PopAddButtonTextId)
    {
    }
}
