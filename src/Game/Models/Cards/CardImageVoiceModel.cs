/*
 * Wraps one row of the card appearance table, found by card and index. Get fetches models from a
 * cache with two keys, and SetId points a model at its row. The properties read straight from that
 * row, so they change together when SetId runs.
 */
namespace Vay;

/// <summary>One of the appearances of a card: its pictures and its voice.</summary>
public sealed class CardImageVoiceModel : ICachedModel<int, int>
{
    private static CardImageVoiceModel? _empty;
    private CardImageVoiceMasterRecord _record = CardImageVoiceMasterRecord.Empty;

    /// <summary>
    /// Needs no lookup, as a new model already has the empty record.
    /// </summary>
    public static CardImageVoiceModel Empty => _empty ??= new CardImageVoiceModel();

    /// <summary>The card.</summary>
    public int Id => _record.Id;
    public int Index => _record.Index;
    public string CardImageAsset => _record.CardImageAsset;
    public string ThumbnailImageAsset => _record.ThumbnailImageAsset;
    public string CutInLeftImageAsset => _record.CutInLeftImageAsset;
    public string CutInRightImageAsset => _record.CutInRightImageAsset;
    public string FeverCutInImageAsset => _record.FeverCutInImageAsset;
    public string VoiceId => _record.VoiceId;
    public string MemberVoiceId => _record.MemberVoiceId;
    public string GachaVoiceTextId => _record.GachaVoiceTextId;
    public bool IsEmpty => Id == 0;

    public static CardImageVoiceModel Get(int cardInfoId, int index) => Key2ModelCache<CardImageVoiceModel>.Get(cardInfoId, index);

    /// <summary>
    /// A card without rows falls back to Empties.
    /// </summary>
    public static Dictionary<int, CardImageVoiceModel> GetAll(int cardInfoId) => ModelCacheHelper.GetAllSecondary(
        cardInfoId, new Dictionary<int, CardImageVoiceModel>(), MasterManager.CardImageVoiceMaster.Records, CardImageVoiceMasterRecord.Empties);

    /// <summary>
    /// Both steps have a fallback, so a missing card or index never throws. If a card has only
    /// indexes 0 and 1, asking for 2 gives the empty record, whose Id is not that card's.
    /// </summary>
    public void SetId(int cardInfoId, int index) => _record = MasterManager.CardImageVoiceMaster.Records
        .GetValueOrDefault(cardInfoId, CardImageVoiceMasterRecord.Empties)
        .GetValueOrDefault(index, CardImageVoiceMasterRecord.Empty);
}
