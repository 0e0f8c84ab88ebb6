using PBCommonCard;
using PBCommonPlayLog;
using PBCommonSong;

namespace Tempolane.StandIn;

// The tables change from one version of the game to the next, and players stay.
public sealed partial class ServerPlayer
{
    /// <summary>Sets aside what the tables no longer have, so that nobody else has to ask, and gives back what they have again.</summary>
    internal void FitTables()
    {
        var (tables, aside) = (_server.Tables, State<SetAside>());
        Sort(Cards, aside.Cards, card => tables.Has(ComIdType.Card, card.Key));
        Sort(Items, aside.Items, item => tables.Has(ComIdType.Item, item.Key));
        Sort(Vocals, aside.Vocals, vocal => tables.Has(ComIdType.Song, vocal.SongId, vocal.VocalIndex));
        Sort(VocalPlayCounts, aside.VocalPlayCounts, count => tables.Has(ComIdType.Song, count.Key.SongId, count.Key.VocalIndex));
        Sort(FavoriteSongs, aside.FavoriteSongs, HasSong);
        Sort(SongConfigs, aside.SongConfigs, config => HasSong(config.Key) && config.Value.DeckPositionInfoList.All(place => tables.Has(ComIdType.Card, place.CardInfoId)));
        Sort(Records, aside.Records, record => HasSong(record.Key.SongId));
        Sort(AvatarParts, aside.AvatarParts, id => tables.Has(ComIdType.AvatarParts, id));
        Sort(Labels, aside.Labels, id => tables.Has(ComIdType.ProfLabel, id));
        Sort(Costumes, aside.Costumes, costume => tables.Has(ComIdType.HeroCostume, costume.HeroId, costume.CostumeId));
        Sort(HeroMedals, aside.HeroMedals, hero => HasHero(hero.Key));
        Sort(HeroFavo, aside.HeroFavo, hero => HasHero(hero.Key));
        Sort(Stories, aside.Stories, id => tables.Has(ComIdType.Story, id));

        bool HasSong(int id) => tables.Get<SongInfoMaster>().Records.ContainsKey(id);
        bool HasHero(int id) => tables.Get<HeroInfoMaster>().Records.ContainsKey(id);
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

        public Dictionary<int, int> Items { get; } = [];

        public HashSet<(int SongId, int VocalIndex)> Vocals { get; } = [];

        public Dictionary<(int SongId, int VocalIndex), long> VocalPlayCounts { get; } = [];

        public HashSet<int> FavoriteSongs { get; } = [];

        public Dictionary<int, SongConfigInfo> SongConfigs { get; } = [];

        public Dictionary<(int SongId, int Difficulty), SongDifficultyPlayLogInfo> Records { get; } = [];

        public HashSet<int> AvatarParts { get; } = [];

        public HashSet<int> Labels { get; } = [];

        public HashSet<(int HeroId, int CostumeId)> Costumes { get; } = [];

        public Dictionary<int, int> HeroMedals { get; } = [];

        public Dictionary<int, long> HeroFavo { get; } = [];

        public HashSet<int> Stories { get; } = [];
    }
}
