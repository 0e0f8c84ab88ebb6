using System.ComponentModel;
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Gives a reward to the player, as far as the models go: saving it is up to the server or the caller.</summary>
public sealed partial class RewardModel
{
    /// <summary>Works once, and only in time unless the date does not matter. A kind that cannot be received is an error.</summary>
    public bool Receive(bool ignoreDtCheck = false)
    {
        if (Received || (!ignoreDtCheck && !CanReceive))
        {
            return false;
        }

        Received = true;
        switch (Type)
        {
            case ComIdType.Card:
                ReceiveCard();
                break;
            case ComIdType.Item:
                Item.count += Count;
                break;
            case ComIdType.Song:
                SongVocalModel.Get(Id, Id2).Inventory.Own();
                break;
            case ComIdType.AvatarParts:
                AvatarParts.Inventory.Own();
                break;
            case ComIdType.MoneyFree:
                PlayerInfoModel.Get().MoneyFree += Count;
                break;
            case ComIdType.ProfLabel:
                ProfileLabel.Inventory.Own();
                break;
            case ComIdType.HeroCostume:
                Costume.Inventory.Own();
                break;
            case ComIdType.Story:
                Story.Inventory.Own();
                break;
            case ComIdType.BoostPoint:
                BoostRecovery.Add(Count);
                break;
            case ComIdType.AvatarSet:
                AvatarPartsModel.SetupGet(Id).ForEach(part => part.Inventory.Own());
                break;
            case ComIdType.Note:
                NoteUI!.Inventory.Own();
                break;
            case ComIdType.EventPoint:
                Messages.Publish(new EventPointsReceivedMessage());
                break;
            case ComIdType.Invalid or ComIdType.PrimeTicket:
                break;
            default:
                throw new InvalidEnumArgumentException(nameof(Type), (int)Type, typeof(ComIdType));
        }

        return true;
    }

    /// <summary>Receives what the server has paid. A kind that cannot be applied is skipped, so that the others are not lost.</summary>
    public static List<RewardModel> ReceiveAll(IEnumerable<CommonObject> given, bool ignoreDtCheck = false)
    {
        var received = new List<RewardModel>();
        foreach (var reward in given.Select(Create))
        {
            if (!Enum.IsDefined(reward.Type) || reward.Type is ComIdType.PrimeDay or ComIdType.MoneyStore)
            {
                Log.Warning($"A reward of the kind {reward.Type} cannot be applied and is skipped");
                continue;
            }

            reward.Receive(ignoreDtCheck);
            received.Add(reward);
        }

        return received;
    }

    private void ReceiveCard()
    {
        var isFirst = Card.count == 0 && Count > 0;
        Card.entryDateTime = ServerDateTime.UtcNowSeconds;
        Card.count += Count;
        if (isFirst && AdjustManager.Exists)
        {
            AdjustManager.Instance.TrySendAdjustEventGainCard();
        }
    }
}

/// <summary>Published when the player gets points of the current event.</summary>
public sealed class EventPointsReceivedMessage;
