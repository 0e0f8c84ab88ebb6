using PBCommonCard;

namespace Vay;

/// <summary>Takes over what the player has, and knows what this device remembers about the card.</summary>
public sealed partial class CardModel
{
    /// <summary>Marked as new until the player has seen it.</summary>
    public bool isNew
    {
        get => count >= 1 && EntityData.isNew;
        set => EntityData.isNew = value;
    }

    /// <summary>Offline no screen marks a card as new.</summary>
    public bool IsMarkedNew => isNew && !DebugSettingsAsset.IsOffline;

    /// <summary>The appearance chosen on this device.</summary>
    public int LocalCardImageVoiceIndex
    {
        get => EntityData.cardImageVoiceIndex;
        set => EntityData.cardImageVoiceIndex = value;
    }

    public CardEntity.CardItemData EntityData => CardTopModel.Get().Entity.GetItemData(id);

    public static void TranslateFromServerData(PlayerCardInfo? playerCardInfo) => TranslateFromServerData(playerCardInfo?.CardInfoList, isFromGacha: false);

    /// <summary>Offline the cards come from the local store, whatever the list says.</summary>
    public static void TranslateFromServerData(IEnumerable<CardInfo>? cardInfos, bool isFromGacha)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            cardInfos = ServerDataSave.Read<JsonCard>("Card").cardInfoList.Select(card => card.ToCardInfo());
        }

        // The tables may have lost a card since the player got it.
        foreach (var info in (cardInfos ?? []).Where(static info => MasterManager.CardInfoMaster.Records.ContainsKey(info.CardInfoId)))
        {
            Get(info.CardInfoId).SetServerData(info, setId: false, isFromGacha);
        }
    }

    public void SetServerData(CardInfo cardInfo, bool setId, bool isFromGacha)
    {
        if (setId)
        {
            SetId(cardInfo.CardInfoId);
        }

        cardLevel = cardInfo.CardLevel;
        luck = cardInfo.CardLuck;
        limitBreakLevel = cardInfo.LimitBreakLevel;
        entryDateTime = cardInfo.RegDt;
        cardViewSeq = cardInfo.CardViewSeq;
        cardImageVoiceIndex = cardInfo.Index != 0 ? cardInfo.Index : LocalCardImageVoiceIndex;
        if (isFromGacha && count == 0 && cardInfo.CardCount > 0 && AdjustManager.Exists)
        {
            AdjustManager.Instance.TrySendAdjustEventGainCard();
        }

        count = cardInfo.CardCount;
    }

    /// <summary>The player has seen the card.</summary>
    public void ConfirmNewCard(bool save)
    {
        EntityData.isNew = false;
        if (save)
        {
            CardTopModel.SaveLocalData();
        }
    }

    public static void DebugLog()
    {
    }
}
