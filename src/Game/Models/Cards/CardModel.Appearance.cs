/*
 * Switches the appearance shown on a card, moving only among those its limit break level has
 * opened. Online the index goes to the server and reaches the card after a success; offline the
 * card and the local store are changed directly. Both ways take their next index from NextIndex.
 */
using PBAApiCardInfoChange;
using Vay.Network;

namespace Vay;

/// <summary>Lets the player choose among the opened appearances of a card.</summary>
public sealed partial class CardModel
{
    /// <summary>Goes on to the next opened appearance, from the last one to the first.</summary>
    public async Task<bool> NextCardImageVoice(CancellationTokenSource? cancel = null)
        => DebugSettingsAsset.IsOffline ? OffLineNextCardImageVoice() : await SetCardImageVoice(NextIndex(), cancel);

    /// <summary>The same without a server.</summary>
    public bool OffLineNextCardImageVoice()
    {
        cardImageVoiceIndex = NextIndex();
        var stored = ServerDataSave.Read<JsonCard>("Card");
        if (stored.cardInfoList.Find(card => card.cardInfoId == id) is { } card)
        {
            card.index = cardImageVoiceIndex;
        }

        ServerDataSave.UpdateCard(stored);
        return true;
    }

    public async Task<bool> SetCardImageVoice(int index, CancellationTokenSource? cancel = null)
    {
        var isSuccess = await SendAPI_PBAApiCardInfoChangeReg(id, index, cancel);
        if (isSuccess)
        {
            cardImageVoiceIndex = index;
        }

        return isSuccess;
    }

    public async Task<bool> SendAPI_PBAApiCardInfoChangeReg(int cardInfoId, int index, CancellationTokenSource? cancel = null)
    {
        var result = await GameHttp.I.Send(new PBAApiCardInfoChangeReq { CardInfoId = cardInfoId, Index = index });
        // The request itself is not given the source: cancelling only turns the result into false,
        // so the card keeps its old index.
        return result.Succeeded && cancel is not { IsCancellationRequested: true };
    }

    private int NextIndex()
    {
        // With indexes 1 to 3 open, a stored 0 counts as 1 and leads to 2, while 3 asks for 4 and
        // comes round to 1.
        var indexes = GetOwnedCardImageVoices().Select(voice => voice.Index).ToList();
        return indexes.Count == 0 ? cardImageVoiceIndex : (ShownImageVoiceIndex + 1).Repeat(indexes.Min(), indexes.Max());
    }
}
