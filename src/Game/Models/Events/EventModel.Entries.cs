namespace Vay;

/// <summary>What belongs to an event.</summary>
public sealed partial class EventModel
{
    /// <summary>A card that earns more for a while. The rates go by the card's limit break level, from 0 to 5.</summary>
    public sealed record EventCard(CardModel Card, IReadOnlyDictionary<int, float> Rates, DateTimeOffset EnableStart, DateTimeOffset EnableEnd)
    {
        internal EventCard(EventCardMasterRecord record)
            : this(CardModel.Get(record.CardInfoId), RatesOf(record), record.EnableStartDateTime, record.EnableEndDateTime)
        {
        }

        private static Dictionary<int, float> RatesOf(EventCardMasterRecord record)
            => new[] { record.RateValue, record.RateValue1, record.RateValue2, record.RateValue3, record.RateValue4, record.RateValue5 }
                .Index().ToDictionary(rate => rate.Index, rate => TableRate.Of(rate.Item));
    }

    /// <summary>A song that counts for a while, and the event points that it starts from.</summary>
    public sealed record EventSong(SongModel Song, int EventPointBase, DateTimeOffset EnableStart, DateTimeOffset EnableEnd)
    {
        internal EventSong(EventSongMasterRecord record)
            : this(
                SongModel.Get(record.SongInfoId),
                record.EventPointBase != 0 ? record.EventPointBase : SongModel.Get(record.SongInfoId).EventPointBase,
                record.EnableStartDateTime,
                record.EnableEndDateTime)
        {
        }
    }

    /// <summary>Something that a number of event points earns, for everybody or for prime members.</summary>
    public sealed record PointReward(int Seq, int Point, RewardModel Reward, bool IsPrime);

    /// <summary>Something that the final places from one to another earn.</summary>
    public sealed record RankingReward(int StartRank, int EndRank, RewardModel Reward);
}
