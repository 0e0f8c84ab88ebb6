/*
 * Answers the home's requests for news, rotating banners and pop-up notices. Banners and News are
 * two views of the same table rows, both built by Describe, so a change there reaches both. What a
 * player has read, the first day they asked for notices and whether the ranking was announced live
 * in that player's ReadNews state. Read and NoticeList write it, and OnAssetsUpdate turns the read
 * ids into unread counts per category.
 */
using PBAApiInformationRead;
using PBAApiInformationTable;
using PBAApiInfoRotationTable;
using PBAApiNoticeImage;
using PBAApiNoticeImageOne;
using PBAApiPlayerAssetsUpdate;
using PBCommonInformation;
using PBCommonNotice;

namespace Tempolane.StandIn;

/// <summary>The home's rotating banners, news and notices. The rows of InformationTable are the news, and their banners rotate.</summary>
public sealed class NewsEndpoints : EndpointGroup
{
    /// <summary>
    /// The order matters: NoticeList picks the ranking notice by its index, 1, while OneNotice
    /// searches by NoticeId, which is 2 for the same entry. The objects are shared between
    /// responses, so they must not be changed after this.
    /// </summary>
    private static readonly NoticeImageData[] Notices =
    [
        new() { NoticeId = 1, TitleText = "TXT_GEN@News_1_Title", OpeningAsset = "HomeSquare", PopType = PopType.Notice },
        new() { NoticeId = 2, TitleText = "TXT_GEN@News_3_Title", OpeningAsset = "ScoreRankingOpening", PopType = PopType.Scoreranking, PopAddButtonTextId = "TXT_UI@News_ToRanking" },
    ];

    private IEnumerable<InformationMasterRecord> Items => Tables.Get<InformationMaster>().Records.Values;

    public PBAApiInfoRotationTableResp Banners(PBAApiInfoRotationTableReq request) => new()
    {
        InfoRotationTableResult = InfoRotationTableResult.Success,
        InfoRotationList =
        {
            Items.Select(Describe).Select(item => new InfoRotationTableData
            {
                InfoRotationId = item.InformationId, ViewOrder = item.ViewOrder, StartDt = item.StartDt, EndDt = item.EndDt,
                BannerUrl = item.BannerUrl, BannerAction = item.BannerAction, BannerActionParam = item.BannerActionParam,
            }),
        },
    };

    public PBAApiInformationTableResp News(PBAApiInformationTableReq request) =>
        new() { InformationTableResult = InformationTableResult.Success, InformationList = { Items.Select(Describe) } };

    public PBAApiInformationReadResp Read(ServerPlayer player, PBAApiInformationReadReq request)
    {
        // The request names a category, not an item, so its news become read together. Ids is a
        // set, so reading a category again changes nothing.
        player.State<ReadNews>().Ids.UnionWith(Items.Where(item => item.Category == request.InfoCategory).Select(item => item.InformationId));
        return new() { InformationReadResult = InformationReadResult.Success };
    }

    /// <summary>Announces the score ranking once, and not on the first day: a newcomer has enough to read.</summary>
    public PBAApiNoticeImageResp NoticeList(ServerPlayer player, PBAApiNoticeImageReq request)
    {
        var (news, today) = (player.State<ReadNews>(), LoginEndpoints.DayOf(Now));
        // Must come before the comparison below: with FirstDay still null, it would differ from
        // today and the notice would go out at once. A first call on day 100 gives nothing, the
        // next call on another day gives the notice, and the flag then holds it back.
        news.FirstDay ??= today;
        var isDue = !news.IsRankingAnnounced && news.FirstDay != today;
        news.IsRankingAnnounced |= isDue;
        return new() { NoticeImageList = { isDue ? [Notices[1]] : [] } };
    }

    public PBAApiNoticeImageOneResp OneNotice(PBAApiNoticeImageOneReq request) => new() { NoticeImage = Array.Find(Notices, notice => notice.NoticeId == request.NoticeId) };

    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        var unread = Items.Where(item => Tables.IsOpen(item.DatetimeInfoId, Now) && !player.State<ReadNews>().Ids.Contains(item.InformationId));
        // A category with nothing unread gets no entry, rather than a count of 0.
        response.PlayerInformationInfo = new()
        {
            InformationInfoList = { unread.CountBy(item => item.Category).Select(count => new InformationInfo { InfoCategory = count.Key, NoReadCount = count.Value }) },
        };
    }

    private PBAApiInformationTable.InformationData Describe(InformationMasterRecord item)
    {
        // An item without a banner or period row gets the table's Empty record, so the fields
        // below are read without null checks.
        var banner = Tables.Get<BannerMaster>().Records.GetValueOrDefault(item.BannerInfoId, BannerMasterRecord.Empty);
        var period = Tables.Get<DatetimeInfoMaster>().Records.GetValueOrDefault(item.DatetimeInfoId, DatetimeInfoMasterRecord.Empty);
        return new()
        {
            InformationId = item.InformationId,
            Category = (int)item.Category,
            ViewOrder = item.ViewOrder,
            StartDt = period.StartDt.ToUnixTimeSeconds(),
            EndDt = period.EndDt.ToUnixTimeSeconds(),
            TitleText = Text(item.TitleTextId),
            DescText = Text(item.DescTextId),
            BannerUrl = banner.BannerUrl,
            BannerAction = (int)banner.BannerAction,
            BannerActionParam = banner.BannerActionParam,
        };
    }

    /// <summary>
    /// Without a row or a text for the id, the id itself is returned, so a missing text shows up as
    /// its id.
    /// </summary>
    private string Text(string id) => Tables.Get<TextGeneralMaster>().Records.GetValueOrDefault(id)?.Ja ?? id;

    [Kept("readNews")]
    private sealed class ReadNews
    {
        public HashSet<int> Ids { get; } = [];

        public long? FirstDay { get; set; }

        public bool IsRankingAnnounced { get; set; }
    }
}
