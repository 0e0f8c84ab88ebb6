/*
 * Takes rows out of the master tables, starts the game with what is left, then restores the rows
 * and compares the player's belongings with those from before. Offline, the thinner tables are CSV
 * files in a temporary folder laid over the assets; online, the server publishes them and later
 * the shipped ones. Each change of tables needs a restart to reach the game. In between, the tests
 * check that nothing in use refers to a row that is gone.
 */
using ExcelAsset;
using PBCommonObject;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.ZRNAvatar;

namespace Tempolane.Tests.Screens;

/// <summary>Offline, a player goes on with a version of the game that has lost some of what they had.</summary>
public sealed class LostRowsTests : ScreenFixture
{
    private readonly string _tables = Directory.CreateTempSubdirectory("tables-").FullName;

    public override void Dispose()
    {
        base.Dispose();
        // A passing test has already taken the folder out; this call serves one that failed
        // halfway, and it comes before the files are deleted so that the assets do not point at a
        // missing folder.
        Assets.RemoveFolder(_tables);
        Directory.Delete(_tables, recursive: true);
    }

    [Fact]
    public void The_deck_is_full_the_avatar_dressed_and_all_is_back_with_the_rows()
    {
        var deck = DeckDataModel.Get().GetDeckAsCopy();
        ServerDataSave.UpdateDeck(100900);
        var clothes = Clothes();
        foreach (var (name, csv) in ThinnerTables.All)
        {
            File.WriteAllText(Path.Combine(_tables, name + ".csv"), csv);
        }

        Assets.AddFolder(_tables, replaces: true);
        Restart();
        var known = MasterManager.CardInfoMaster.Records;
        // One card of the old deck survives, which proves that the tables really became thinner
        // and that the full deck below had to be refilled.
        Assert.Equal([1018], deck.Where(known.ContainsKey));
        Assert.All(DeckDataModel.Get().GetDeck(), id => Assert.Contains(id, known));
        Assert.All(CardModel.GetInventoryCardIds(), id => Assert.Contains(id, known));
        Assert.All(Clothes(), id => Assert.Contains(id, MasterManager.AvPartsInfoMaster.Records));
        Assert.Empty(Finish(SongRequests.GetSongConfigAsync(100900, null, default))!.DeckPositionInfoList);
        var cards = CardModel.GetInventoryCardIds().Count;
        Restart();
        // The file may also hold cards whose rows are gone, so only known ones are counted. Their
        // number must equal the inventory before this restart: the replacements were saved, and
        // not handed out twice.
        Assert.Equal(cards, ServerDataSave.Read<JsonCard>("Card").cardInfoList.Count(card => known.ContainsKey(card.cardInfoId)));

        Assets.RemoveFolder(_tables);
        Restart();
        Assert.Subset(CardModel.GetInventoryCardIds().ToHashSet(), deck.ToHashSet());
        Assert.Equal(deck, Finish(SongRequests.GetSongConfigAsync(100900, null, default))!.DeckPositionInfoList.Select(place => place.CardInfoId));
        Assert.Equal(clothes, Clothes());
    }

    /// <summary>
    /// Asks a freshly built avatar rather than the profile, so the ids are those really worn after
    /// missing parts were replaced. The result is a finished collection, so a list taken before a
    /// restart does not change with it.
    /// </summary>
    private static IEnumerable<int> Clothes()
    {
        var figure = Assets.Get<SceneTemplate>("Avatar")!.Instantiate<ZRNAvatarController>();
        figure.SetContext(PlayerInfoModel.Get().Profile.Avatar, loadFromPool: false);
        var avatar = figure.GetContext()!;
        return [.. new[] { AvPartsTypeIndex.AV_PARTS_FACE, AvPartsTypeIndex.AV_PARTS_HAIR, AvPartsTypeIndex.AV_PARTS_TOPS, AvPartsTypeIndex.AV_PARTS_BOTTOMS }.Select(place => avatar.GetPartsId(place, 0))];
    }
}

/// <summary>The same with a server that has kept the player.</summary>
public sealed class LostRowsOnlineTests : OnlineScreenFixture
{
    [Fact]
    public void What_the_tables_lose_is_set_aside_and_comes_back_with_them()
    {
        var cards = MasterManager.CardInfoMaster.Records.Keys.ToList();
        Server.Edit(() =>
        {
            cards.ForEach(id => Account.Grant(ComIdType.Card, id, 1));
            Account.SongConfigs[100900] = new() { SongInfoId = 100900, DeckPositionInfoList = { cards.Take(5).Select((id, i) => new PBCommonDeck.DeckPositionInfo { DeckPosition = i + 1, CardInfoId = id }) } };
            Account.State<PresentBox>().Add(new() { ComIdType = ComIdType.Card, ComId = cards[0], ComCount = 1 }, "A card", Server.Now);
            Account.Cards[cards[0]].CardLevel = 7;
        });
        var before = Belongings();
        // ToList reads the shipped tables now; a lazy query would run after the publication and
        // return the thinner ones.
        var shipped = ThinnerTables.All.Select(table => (table.Name, Csv: Server.Tables.Csv(table.Name))).ToList();
        Publish(ThinnerTables.All);

        Assert.All(Account.Cards.Keys, id => Assert.Contains(id, MasterManager.CardInfoMaster.Records));
        Assert.All(Account.Vocals, vocal => Assert.NotNull(MasterManager.SongSoundMaster.GetRecord(vocal.SongId, vocal.VocalIndex)));
        Assert.Empty(Account.SongConfigs);
        Open<ZRNGetPresentController>("PresentBox");
        Back();
        Assert.All(Server.Group<MissionEndpoints>().MissionsOf(Account).Keys, id => Assert.Equal(0, id % 2));

        // Another table may go on paying with a card that is gone.
        Server.Edit(() => Account.Grant(ComIdType.Card, cards[0], 1));
        // The lost card is granted once more while its row is missing. The final comparison
        // includes card levels, so the 7 set above must outlast this as well.
        Restart();

        Publish(shipped);
        Assert.Equal(before, Belongings());
    }

    private string Belongings() => string.Join('\n',
        Sorted(Account.Cards.Select(card => (card.Key, card.Value.CardLevel))), Sorted(Account.Vocals), Sorted(Account.SongConfigs.Keys), Sorted(Server.Group<MissionEndpoints>().MissionsOf(Account).Keys));

    /// <summary>
    /// Sorting by ordinal makes the text independent of the order in which things were removed and
    /// put back.
    /// </summary>
    private static string Sorted<T>(IEnumerable<T> things) => string.Join(' ', things.Select(thing => $"{thing}").Order(StringComparer.Ordinal));

    private void Publish(IEnumerable<(string Name, string Csv)> tables)
    {
        Server.Edit(() => tables.ToList().ForEach(table => Server.Tables.Publish(table.Name, table.Csv)));
        Restart();
    }
}
