/*
 * Holds the server's players in one dictionary sorted by id, which the other methods reach through
 * ById. The first access there turns the random avatar table into made-up players, while Create
 * numbers real ones from a counter. Both ways go through Add for the starting inventory and then
 * announce the player. Write and Read pass each player's members through a Snapshot, and Read
 * afterwards brings defaults, boost points and the id counter up to date.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using PBAApiPlayerAssets;
using PBCommonItem;

namespace Tempolane.StandIn;

/// <summary>All players of a server: those who logged in, and made-up ones from the table of random avatars.</summary>
public sealed class Players
{
    public const int StartingFreeMoney = 30_000;
    public const int StartingStoreMoney = 3_000;
    /// <summary>
    /// For items that the template does not list; a count given there stands.
    /// </summary>
    public const int StartingItemCount = 100;

    /// <summary>One too few for the first song or vocal that costs some.</summary>
    public const int StartingSongTickets = 2;

    private const long FirstId = 1001;

    /// <summary>The offline newcomer's belongings, so that both modes start alike.</summary>
    private static readonly PBAApiPlayerAssetsResp Template = PBAApiPlayerAssetsResp.Parser.ParseJson(Templates.Find("PlayerAsset"));

    private readonly StandInServer _server;
    private readonly SortedDictionary<long, ServerPlayer> _byId = [];
    private long _nextId = FirstId;
    /// <summary>
    /// Set before the table is read, not after.
    /// </summary>
    private bool _hasMadeUp;

    internal Players(StandInServer server) => _server = server;

    /// <summary>In the order of their ids.</summary>
    public IEnumerable<ServerPlayer> All => ById.Values;

    public IEnumerable<ServerPlayer> MadeUp => All.Where(player => player.IsMadeUp);

    public IEnumerable<ServerPlayer> Real => All.Where(player => !player.IsMadeUp);

    private Tables Tables => _server.Tables;

    /// <summary>The made-up players are added on first use, so that a test can publish its tables before.</summary>
    private SortedDictionary<long, ServerPlayer> ById
    {
        // MakeUp comes back here through Add, so the flag must already be set, or the getter would
        // call itself without end. ToList finishes all the made-up players before the first is
        // announced.
        get
        {
            if (!_hasMadeUp)
            {
                _hasMadeUp = true;
                var madeUp = Tables.Get<RandomAvatarMaster>().Records.Values.Select(MakeUp).ToList();
                madeUp.ForEach(Announce);
            }

            return _byId;
        }
    }

    public ServerPlayer? Find(long id) => ById.GetValueOrDefault(id);

    /// <summary>Adds a player with the starting inventory and no name.</summary>
    public ServerPlayer Create()
    {
        var player = Add(_nextId++, isMadeUp: false);
        Announce(player);
        return player;
    }

    /// <summary>
    /// Made-up players are written too, since All adds them if nobody has asked yet.
    /// </summary>
    internal JsonObject Write(Snapshot snapshot) =>
        new(All.Select(player => KeyValuePair.Create(player.Id.ToString(CultureInfo.InvariantCulture), (JsonNode?)snapshot.WriteMembers(player))));

    /// <summary>Everybody is there before the first is read, because players refer to each other.</summary>
    internal void Read(JsonObject stored, Snapshot snapshot)
    {
        // Find makes the made-up players first, so stored members land on those same objects.
        // ToList matters: a lazy query would read one player before the next exists.
        var players = stored.Select(entry => (Player: FindOrAdd(long.Parse(entry.Key, CultureInfo.InvariantCulture)), Fields: entry.Value!.AsObject())).ToList();
        players.ForEach(entry =>
        {
            snapshot.ReadMembers(entry.Fields, entry.Player);
            GiveDefaults(entry.Player);
            // Needs the stake just read: with 3 staked, the stake falls to 0 and 3 points come
            // back.
            entry.Player.SettleBoostPoints(entry.Player.StakedBoostPoints, isReturned: true);
            if (entry.Player.IsMadeUp)
            {
                // Replaces the stored login time, which has aged since it was written.
                LookIn(entry.Player);
            }
        });
        // Only real players count: ids 1001 and 1004 give 1005. With none, DefaultIfEmpty yields 0
        // and FirstId wins.
        _nextId = Math.Max(FirstId, Real.Select(player => player.Id + 1).DefaultIfEmpty().Max());
    }

    /// <summary>
    /// A player added here is bare, without starting inventory or announcement; Read fills in the
    /// rest.
    /// </summary>
    private ServerPlayer FindOrAdd(long id) => Find(id) ?? (ById[id] = new ServerPlayer(_server, id));

    /// <summary>
    /// Comes after Add, so groups see the inventory complete.
    /// </summary>
    private void Announce(ServerPlayer player) => _server.Notify(group => group.OnPlayerCreated(player));

    private ServerPlayer Add(long id, bool isMadeUp)
    {
        // The avatar is cloned so that players do not share the template's message. Id 1001 gets
        // the friend code 10001001.
        var player = ById[id] = new ServerPlayer(_server, id)
        {
            IsMadeUp = isMadeUp,
            CreatedAt = _server.Now,
            FriendCode = (10_000_000 + id).ToString(CultureInfo.InvariantCulture),
            Avatar = Template.AvatarInfo.Clone(),
            Favo = { FrameItemInfoId = Template.FavoInfo.FrameItemInfoId },
            MoneyFree = StartingFreeMoney,
            MoneyStore = StartingStoreMoney,
        };
        // Grant creates the card entry at level 1 and then adds the count.
        foreach (var card in Template.PlayerCardInfo.CardInfoList)
        {
            player.Grant(ComIdType.Card, card.CardInfoId, card.CardCount);
        }

        foreach (var item in Template.PlayerItemInfo.ItemInfoList)
        {
            player.Items[item.ItemInfoId] = item.ItemCount;
        }

        // TryAdd leaves the template's counts alone and fills in only what is missing. Frames are
        // left out, so a player has just those of the template.
        foreach (var item in Tables.Get<ItemInfoMaster>().Records.Values.Where(item => item.ItemType != ItemType.Frame))
        {
            player.Items.TryAdd(item.ItemInfoId, item.ItemType == ItemType.Songticket ? StartingSongTickets : StartingItemCount);
        }

        GiveDefaults(player);
        player.Costumes.UnionWith(Tables.Get<CostumeInfoMaster>().Records.Keys.Select(heroId => (heroId, 1)));
        return player;
    }

    /// <summary>What everybody has. The tables may have changed since a player was kept.</summary>
    internal void GiveDefaults(ServerPlayer player)
    {
        // Only adds, so a repeated call changes nothing that is already held. A vocal without an
        // opening item is free for everybody.
        player.Vocals.UnionWith(Tables.Get<SongSoundMaster>().Records.Values.SelectMany(vocals => vocals.Values)
            .Where(vocal => vocal.OpenItemInfoId == 0).Select(vocal => (vocal.SongInfoId, vocal.VocalIndex)));
        var parts = Tables.Get<AvPartsInfoMaster>().Records.Values.Where(part => part.IsDefaultAvParts).ToList();
        player.AvatarParts.UnionWith(parts.Select(part => part.AvPartsInfoId));
        // Set id 0 means that the part belongs to no set.
        player.AvatarSets.UnionWith(parts.Select(part => part.AvSetInfoId).Where(id => id != 0));
        player.Labels.UnionWith(Tables.Get<ProfileLabelInfoMaster>().Records.Values.Where(label => label.IsDefaultLabel).Select(label => label.Id));
        player.Stories.UnionWith(Tables.Get<StoryInfoMaster>().Records.Values.Where(story => story.IsDefaultStory).Select(story => story.StoryInfoId));
        player.FitTables();
    }

    /// <summary>Made-up players never log in, and have been here lately all the same, also after years.</summary>
    private void LookIn(ServerPlayer player) => player.LastLoginAt = _server.Now - 3600 * (1 + player.Id % 48);

    private ServerPlayer MakeUp(RandomAvatarMasterRecord record)
    {
        // Starts as a newcomer with the full inventory; the record then overwrites the profile.
        var player = Add(record.RandomAvatarId, isMadeUp: true);
        (player.Name, player.SelfMessage, player.IsOfficial, player.Level) = (record.Name, record.SelfMessage, record.IsOfficial, record.PlayerLevel);
        LookIn(player);
        // The numbers follow from the level: 10 gives 30 logins, 6 of them in a row, and 170 favo
        // points.
        player.Logins.TotalLoginCount = 3 * player.Level;
        player.Logins.SerialLoginCount = player.Logins.MaxSerialLoginCount = 1 + player.Level / 2;
        (player.Favo.FrameItemInfoId, player.Favo.FavoPoint) = (record.ItemFrameInfoId, 17 * player.Level);
        player.ShownLabels = [new() { SettingNo = 1, ProfileLabelInfoId = record.MainLabelInfoId }, new() { SettingNo = 2, ProfileLabelInfoId = record.SubLabelInfoId }];
        player.Avatar = record.ToAvatarInfo();
        return player;
    }
}
