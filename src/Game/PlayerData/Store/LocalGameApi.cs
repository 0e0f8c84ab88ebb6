/*
 * Serves a few game requests from the documents that ServerDataSave holds, with no server
 * involved. Answers judges a request by its message, while Post chooses by path, parses the bytes
 * and returns the reply as bytes again. A level-up runs through its checks in LevelUp, pays
 * through TakeItems and only then stores the raised card, so a refused one leaves both documents
 * unchanged.
 */
using System.Text.Json.Nodes;
using Google.Protobuf;
using PBAApiCardLevelUp;
using PBAApiPlayerAssets;
using PBAApiPresentBoxList;
using PBCommon;
using PBCommonItem;

namespace Vay.Network;

/// <summary>Answers the three calls that work offline: a card's level-up, the store's assets and the empty present list.</summary>
internal sealed class LocalGameApi : IGameApi
{
    private static ARespHeader Success => new() { ComRespCode = CommonResponseCode.Success };

    /// <summary>
    /// The list pattern matches a request for the store alone; one that asks for the store together
    /// with other assets is not answered here.
    /// </summary>
    public bool Answers(IMessage request) =>
        request is PBAApiCardLevelUpReq or PBAApiPresentBoxListReq or PBAApiPlayerAssetsReq { ReqPlayerAssetsTypeList: [ReqPlayerAssetsType.Store] };

    /// <summary>
    /// Nothing is awaited, so an unknown path throws at the call itself and not through the
    /// returned task.
    /// </summary>
    public Task<byte[]> Post(string path, byte[] request, CancellationToken token)
    {
        IMessage response = path switch
        {
            "/pbaapi/cardLevelUp" => LevelUp(PBAApiCardLevelUpReq.Parser.ParseFrom(request)),
            "/pbaapi/playerAssets" => new PBAApiPlayerAssetsResp { RespHeader = Success, PlayerStoreInfo = new() },
            "/pbaapi/presentBoxList" => new PBAApiPresentBoxListResp { RespHeader = Success },
            _ => throw new HttpException(ResultCode.HttpError, $"{path} needs a server"),
        };
        return Task.FromResult(response.ToByteArray());
    }

    /// <summary>Checks against the store, not the models: those have been changed in advance.</summary>
    private static PBAApiCardLevelUpResp LevelUp(PBAApiCardLevelUpReq request)
    {
        var cards = ServerDataSave.Read<JsonCard>("Card");
        if (cards.cardInfoList.Find(card => card.cardInfoId == request.CardInfoId && card.cardCount > 0) is not { } card
            || !MasterManager.CardInfoMaster.Records.TryGetValue(card.cardInfoId, out var info)
            || !MasterManager.CardRarityMaster.Records.TryGetValue(info.CardRarityId, out var rarity))
        {
            return Refusal(CardLevelUpResult.ErrCardNotHave);
        }

        // This must precede the cost: Enumerable.Range throws on a negative count, and zero levels
        // would pass as a free success.
        if (request.UpCardLevel < 1)
        {
            return Refusal(CardLevelUpResult.ErrUpLevelInvalid);
        }

        // Without a record the limit is 0, which ends in ErrLevelMax.
        var highest = MasterManager.CardLimitBreakLevelMaster.GetRecord(rarity.CardLimitBreakLevelId, card.limitBreakLevel)?.CardLevelMax ?? 0;
        if (request.UpCardLevel > highest - card.cardLevel)
        {
            return Refusal(CardLevelUpResult.ErrLevelMax);
        }

        var itemId = GrowthItems.Find(ItemType.CardLevel, info.AttributeColorId).ItemInfoId;
        // Each level is paid for by the record of the level being left: from 3 up by 2 adds
        // records 3 and 4. A missing record costs nothing.
        var cost = Enumerable.Range(card.cardLevel, request.UpCardLevel).Sum(level => MasterManager.CardLevelUpMaster.GetRecord(rarity.CardLevelUpId, level)?.ItemCount ?? 0);
        // Success here has already written the reduced count, so any further check belongs above.
        if (TakeItems(itemId, cost) is not { } left)
        {
            return Refusal(CardLevelUpResult.ErrItemCountShort);
        }

        card.cardLevel += request.UpCardLevel;
        ServerDataSave.UpdateCard(cards);
        return new()
        {
            RespHeader = Success,
            CardLevelUpResult = CardLevelUpResult.Success,
            CardInfo = card.ToCardInfo(),
            ItemInfo = new ItemInfo { ItemInfoId = itemId, ItemCount = left },
        };
    }

    /// <summary>Returns the count that is left, or null if the player has too few.</summary>
    private static int? TakeItems(int itemId, int count)
    {
        var items = ServerDataSave.GetDocument("PlayerAsset").Items("playerItemInfo.itemInfoList").ToList();
        var index = items.FindIndex(item => item.Int("itemInfoId") == itemId);
        var left = (index < 0 ? 0 : items[index].Int("itemCount")) - count;
        if (left < 0)
        {
            return null;
        }

        // A positive count that gets here proves index valid, since a missing item counts as 0 and
        // would have returned null.
        if (count > 0)
        {
            var assets = JsonNode.Parse(ServerDataSave.GetJson("PlayerAsset"))!;
            assets["playerItemInfo"]!["itemInfoList"]![index]!["itemCount"] = left;
            ServerDataSave.WriteJson(assets.ToJsonString(), "PlayerAsset");
        }

        return left;
    }

    /// <summary>
    /// The header still reports success, as the call itself worked; only the result carries the
    /// refusal.
    /// </summary>
    private static PBAApiCardLevelUpResp Refusal(CardLevelUpResult result) => new() { RespHeader = Success, CardLevelUpResult = result };
}
