/*
 * Sends level-ups, limit breaks and luck growth to the server and takes the card's new state from
 * its replies. Levels are raised locally first and sent here as one batch, while a limit break or
 * luck step is checked locally and changes nothing until the reply has come. Each reply passes
 * through SetServerData for the card and TakeOver for the items it used.
 */
using PBAApiCardLevelUp;
using PBAApiCardLimitBreak;
using PBAApiCardLuckGrow;
using PBCommonItem;
using Vay.Network;

namespace Vay;

/// <summary>Lets the server make a card stronger.</summary>
public sealed partial class CardModel
{
    /// <summary>Sends the levels gained since the last time. What a refused level took is given back.</summary>
    public async Task SendServerLevelUp()
    {
        if (_upCardLevel == 0)
        {
            return;
        }

        // Both counters are emptied before the wait, so a level gained meanwhile belongs to the
        // next batch and none is sent twice.
        var (levels, items) = (_upCardLevel, _spentLevelUpItems);
        (_upCardLevel, _spentLevelUpItems) = (0, 0);
        var (isSuccess, response) = await CardLevelUpReq(id, levels);
        if (!isSuccess)
        {
            // Subtracting, instead of putting an old level back, keeps levels that were gained
            // during the wait.
            cardLevel -= levels;
            LevelUpItem.count += items;
            return;
        }

        SetServerData(response!.CardInfo, setId: false, isFromGacha: false);
        TakeOver(response.ItemInfo);
    }

    /// <summary>Breaks the limit once, with items only where copies are missing, and shows the newest appearance that this opened.</summary>
    public async Task<bool> LimitBreak(CancellationTokenSource? cancel = null)
    {
        if (!CanLimitBreak())
        {
            return false;
        }

        // Both values must be taken before SetServerData, which overwrites the level and the
        // number of copies they depend on.
        var ownedBefore = GetOwnedCardImageVoicesCount();
        var isUseItem = !CanLimitBreakWithoutUsingItem();
        var (isSuccess, response) = await CardLimitBreakReq(id, isUseItem);
        if (!isSuccess)
        {
            return false;
        }

        SetServerData(response!.CardInfo, setId: false, isFromGacha: false);
        RewardModel.ReceiveAll(response.RewardCOList.Concat(response.RewardCostumeCOList));
        if (isUseItem)
        {
            TakeOver(response.ItemInfo);
        }

        // A failed switch of appearance does not undo the limit break, so its result is not looked
        // at.
        if (GetOwnedCardImageVoicesCount() > ownedBefore)
        {
            await SetCardImageVoice(GetOwnedCardImageVoices().Max(voice => voice.Index), cancel);
        }

        // False after a cancel does not mean that nothing happened: the card and rewards are
        // already updated here.
        return cancel is not { IsCancellationRequested: true };
    }

    public async Task<bool> GrowLuck()
    {
        if (!CanGrowLuck())
        {
            return false;
        }

        var (isSuccess, response) = await CardLuckGrowReq(id);
        if (!isSuccess)
        {
            return false;
        }

        SetServerData(response!.CardInfo, setId: false, isFromGacha: false);
        foreach (var item in response.ItemInfoList)
        {
            TakeOver(item);
        }

        return true;
    }

    public async Task<(bool IsSuccess, PBAApiCardLevelUpResp? Response)> CardLevelUpReq(int cardInfoId, int upCardLevel)
    {
        var result = await GameHttp.I.Send(new PBAApiCardLevelUpReq { CardInfoId = cardInfoId, UpCardLevel = upCardLevel });
        // A missing response fails this pattern too, which is why callers may use the response
        // without a null check after a success.
        return (result is { Succeeded: true, Resp.CardLevelUpResult: CardLevelUpResult.Success }, result.Resp);
    }

    public async Task<(bool IsSuccess, PBAApiCardLimitBreakResp? Response)> CardLimitBreakReq(int cardInfoId, bool isUseItem)
    {
        var result = await GameHttp.I.Send(new PBAApiCardLimitBreakReq { CardInfoId = cardInfoId, IsUseItem = isUseItem });
        return (result is { Succeeded: true, Resp.CardLimitBreakResult: CardLimitBreakResult.Success }, result.Resp);
    }

    public async Task<(bool IsSuccess, PBAApiCardLuckGrowResp? Response)> CardLuckGrowReq(int cardInfoId)
    {
        var result = await GameHttp.I.Send(new PBAApiCardLuckGrowReq { CardInfoId = cardInfoId });
        return (result is { Succeeded: true, Resp.CardLuckGrowResult: CardLuckGrowResult.Success }, result.Resp);
    }

    private static void TakeOver(ItemInfo? item)
    {
        if (item is not null)
        {
            ItemModel.Get(item.ItemInfoId).SetServerData(item, setId: false);
        }
    }
}
