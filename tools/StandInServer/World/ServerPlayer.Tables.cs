using PBCommonCard;
using PBCommonSong;

namespace Tempolane.StandIn;

// The tables change from one version of the game to the next, and players stay.
public sealed partial class ServerPlayer
{
    /// <summary>
    /// Sets aside the cards and songs that the tables no longer have, so that nobody else has to ask, and gives back what they have again.
    /// Of everything else the game shows what is in the tables.
    /// </summary>
    internal void FitTables()
    {
        var (tables, aside) = (_server.Tables, State<SetAside>());

        // Other tables may have gone on paying with a card that was set aside.
        foreach (var (id, former) in aside.Cards)
        {
            former.CardCount += Cards.Remove(id, out var later) ? later.CardCount : 0;
        }

        Sort(Cards, aside.Cards, card => tables.Has(ComIdType.Card, card.Key));
        Sort(Vocals, aside.Vocals, vocal => tables.Has(ComIdType.Song, vocal.SongId, vocal.VocalIndex));
        Sort(SongConfigs, aside.SongConfigs, config => config.Value.DeckPositionInfoList.All(place => tables.Has(ComIdType.Card, place.CardInfoId)));
    }

    /// <summary>Something of the same key may have come meanwhile, and counts.</summary>
    private static void Sort<TKey, TValue>(Dictionary<TKey, TValue> held, Dictionary<TKey, TValue> aside, Func<KeyValuePair<TKey, TValue>, bool> isKnown) where TKey : notnull
    {
        aside.Where(one => held.ContainsKey(one.Key)).ToList().ForEach(one => aside.Remove(one.Key));
        Sort((ICollection<KeyValuePair<TKey, TValue>>)held, aside, isKnown);
    }

    private static void Sort<T>(ICollection<T> held, ICollection<T> aside, Func<T, bool> isKnown)
    {
        Move(held, aside, one => !isKnown(one));
        Move(aside, held, isKnown);
    }

    private static void Move<T>(ICollection<T> from, ICollection<T> to, Func<T, bool> isMeant)
    {
        foreach (var one in from.Where(isMeant).ToList())
        {
            from.Remove(one);
            to.Add(one);
        }
    }

    [Kept("setAside")]
    private sealed class SetAside
    {
        public Dictionary<int, CardInfo> Cards { get; } = [];

        public HashSet<(int SongId, int VocalIndex)> Vocals { get; } = [];

        public Dictionary<int, SongConfigInfo> SongConfigs { get; } = [];
    }
}
