using System.Globalization;
using System.Numerics;
using ExcelAsset;
using Vay;
using Row = System.Collections.Generic.Dictionary<string, string>;

namespace Tempolane.StandIn;

/// <summary>
/// Holds events and score rankings in turns, with results between them: those that the game ships with run for years. The first turns
/// are the shipped ones. Later events are copies of theirs with the next row of <c>EventThemeTable</c>, each about another hero, whose songs count
/// and whose card and costume can be won.
/// </summary>
public sealed class EventTurnEndpoints : EndpointGroup
{
    public const int DaysPerEvent = 14;
    public const int DaysOfEvent = 12;
    public const int DaysPerRanking = 7;
    public const int DaysOfRanking = 6;

    /// <summary>No game in progress needs new tables when a turn ends.</summary>
    private const int DaysAhead = 182;

    private const int ShippedEvent = 2;
    private const int ShippedPeriod = 200002;
    private const int ShippedBanner = 1502;
    private const int ShippedRanking = 200010;
    private const int OtherRanking = 200020;
    private const int RankingIdsPerTurn = OtherRanking - ShippedRanking;
    private const int MissionIdsPerTurn = 10_000;
    private const int BannerIdsPerTurn = 10_000;

    private const int HeroesBetweenTurns = 7;

    private static readonly long SecondsPerHour = (long)TimeSpan.FromHours(1).TotalSeconds;

    /// <summary>When the first turn began, in Unix seconds; 0 before it.</summary>
    [Kept("firstTurnAt")] private long _begin;

    /// <summary>Whom the later turns are about, as players were last told.</summary>
    [Kept("heroesOfTurns")] private readonly List<int> _heroes = [];

    /// <summary>The same for their themes.</summary>
    [Kept("themesOfTurns")] private readonly List<int> _themes = [];

    private int DaysSoFar => (int)((Now - _begin) / TimeSpan.SecondsPerDay);

    private int TurnsOf(int days) => (DaysSoFar + DaysAhead) / days;

    /// <summary>To be called once, before anybody logs in.</summary>
    public void Hold()
    {
        if (_begin == 0 || _begin > Now)
        {
            // Who starts in the evening finds the next turn in the morning.
            _begin = Now - Now % SecondsPerHour - 12 * SecondsPerHour;
        }

        // With each turn comes one more at the end.
        Tables.BeginVersions(_begin + DaysSoFar / DaysPerRanking * DaysPerRanking * TimeSpan.SecondsPerDay);
        HoldEvents();
        HoldRankings();
    }

    private static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    private void HoldEvents()
    {
        var themes = Tables.Rows<EventThemeTableRecord>("EventThemeTable");
        var songs = Tables.Get<SongStageMaster>().Records.Values.SelectMany(stage => stage.Places, (stage, place) => (place.HeroInfoId, stage.SongInfoId))
            .ToLookup(pair => pair.HeroInfoId, pair => Text(pair.SongInfoId));
        var cards = Tables.Get<CardInfoMaster>().Records.Values.OrderByDescending(card => card.CardRarityId).ToLookup(card => card.CardMotifId, card => Text(card.Id));

        // Somebody new has no event before the first song and card.
        var heroes = Tables.Get<HeroInfoMaster>().Records.Keys.Where(hero => songs.Contains(hero) && cards.Contains(hero)).ToList();

        if (themes.Count == 0 || heroes.Count == 0)
        {
            // A table cannot be read, which the log says. The shipped event stays as it is.
            return;
        }

        // Without a common divisor with their number, everybody has a turn.
        var step = Enumerable.Range(HeroesBetweenTurns, heroes.Count).First(step => BigInteger.GreatestCommonDivisor(step, heroes.Count) == 1);
        var heroOf = Plan(_heroes, heroes, turn => heroes[(turn - 1) * step % heroes.Count]);
        var themeOf = Plan(_themes, themes.Select(theme => theme.eventThemeId), turn => themes[turn % themes.Count].eventThemeId);

        PublishEvents("DatetimeInfoTable", "datetimeInfoId", ShippedPeriod, static (_, _, _) => { });
        PublishEvents("EventHowToTable", "eventId", ShippedEvent, (turn, index, row) => row["howToAsset"] = index == 0 ? ThemeOf(turn).howToAsset : row["howToAsset"]);
        PublishEvents("EventRankingRewardTable", "eventId", ShippedEvent, (turn, index, row) => row["eventRankingRewardGroupId"] = index switch
        {
            0 => Text(ThemeOf(turn).eventRankingRewardGroupId1),
            1 => Text(ThemeOf(turn).eventRankingRewardGroupId2),
            _ => row["eventRankingRewardGroupId"],
        });
        PublishEvents("EventSongTable", "eventId", ShippedEvent, (turn, index, row) => row["songInfoId"] = InTurn(songs[heroOf(turn)], index));
        PublishEvents("EventCardTable", "eventId", ShippedEvent, (turn, index, row) => row["cardInfoId"] = InTurn(cards[heroOf(turn)], index));
        PublishEvents("EventTable", "eventId", ShippedEvent, (turn, _, row) =>
        {
            var theme = ThemeOf(turn);
            row["datetimeInfoId"] = Text(ShippedPeriod + turn);
            (row["heroInfoId"], row["heroInfoId2"], row["heroInfoId3"]) = (Text(heroOf(turn)), "", "");
            (row["eventNameTextId"], row["infoCommonUrlInfoId"]) = (theme.eventNameTextId, theme.infoCommonUrlInfoId);
            (row["backgroundImageAsset"], row["openingAsset"]) = (theme.backgroundImageAsset, theme.openingAsset);
            row["prevBannerInfoId"] = row["bannerInfoId"] = row["endBannerInfoId"] = row["historyBannerInfoId"] = BannerOf(turn);
        });
        Publish("BannerTable", "bannerInfoId", ShippedBanner, BannerIdsPerTurn, DaysPerEvent, DaysOfEvent, (turn, _, row) =>
        {
            var title = Tables.Get<TextGeneralMaster>().Records.GetValueOrDefault(ThemeOf(turn).eventNameTextId)?.Ja ?? "";
            (row["bannerUrl"], row["bannerActionParam"]) = ($"banners/{ThemeOf(turn).openingAsset}/{Uri.EscapeDataString(title.Replace(' ', '_'))}.png", Text(ShippedEvent + turn));
        });
        PublishEvents("EventPointRewardTable", "eventId", ShippedEvent, (turn, _, row) =>
        {
            if (row["rewardStoryInfoId"] is not ("" or "0"))
            {
                // It can only be won once.
                (row["rewardStoryInfoId"], row["rewardComIdType1"], row["rewardComCount1"]) = ("0", nameof(ComIdType.MoneyFree), "50");
            }

            row["rewardComId1"] = row["rewardComIdType1"] switch
            {
                nameof(ComIdType.HeroCostume) => Text(heroOf(turn)),
                nameof(ComIdType.Card) => cards[heroOf(turn)].First(),
                _ => row["rewardComId1"],
            };
        });
        foreach (var (table, id) in (ValueTuple<string, string>[])[("MissionInfoTable", "missionInfoId"), ("MissionV2InfoTable", "missionV2InfoId")])
        {
            PublishEvents(table, "datetimeInfoId", ShippedPeriod, (turn, _, row) =>
            {
                row[id] = Text(new Cell(row[id]).ToInt() + MissionIdsPerTurn * turn);
                row["taskValue1"] = row["taskValue1"] == "" ? "" : songs[heroOf(turn)].First();
                row["titleTextId"] = row["titleTextId"].EndsWith("Comets", StringComparison.Ordinal) ? ThemeOf(turn).eventNameTextId : row["titleTextId"];
                row["bannerInfoId"] = row["bannerInfoId"] is "" or "0" ? "0" : BannerOf(turn);
            });
        }

        EventThemeTableRecord ThemeOf(int turn) => themes.First(theme => theme.eventThemeId == themeOf(turn));
        string BannerOf(int turn) => Text(ShippedBanner + BannerIdsPerTurn * turn);

        // Of rows with the same song or card, the first one counts.
        static string InTurn(IEnumerable<string> ids, int index) => ids.ElementAt(index % ids.Count());
        void PublishEvents(string table, string key, int shipped, Action<int, int, Row> change) => Publish(table, key, shipped, 1, DaysPerEvent, DaysOfEvent, change);
    }

    /// <summary>Tells what a later turn is about. The running one and the next one keep that whatever joins the tables, and as long as it is in them.</summary>
    private Func<int, int> Plan(List<int> plan, IEnumerable<int> known, Func<int, int> choose)
    {
        var kept = Math.Min(plan.Count, DaysSoFar / DaysPerEvent + 1);
        plan.RemoveRange(kept, plan.Count - kept);
        plan.AddRange(Enumerable.Range(kept + 1, TurnsOf(DaysPerEvent) - kept).Select(choose));
        return turn => known.Contains(plan[turn - 1]) ? plan[turn - 1] : choose(turn);
    }

    private void HoldRankings()
    {
        var other = Tables.Get<ScoreRankingMaster>().Records.GetValueOrDefault(OtherRanking);
        var otherSong = Tables.Get<ScoreRankingSongMaster>().Records.GetValueOrDefault(OtherRanking);

        PublishRankings("ScoreRankingRewardTable", static (_, _) => { });
        PublishRankings("ScoreRankingBonusSongTable", static (_, _) => { });
        PublishRankings("ScoreRankingSongTable", (turn, row) => row["songInfoId"] = IsOther(turn) && otherSong != null ? Text(otherSong.SongInfoId) : row["songInfoId"]);
        PublishRankings("ScoreRankingTable", (turn, row) =>
        {
            if (IsOther(turn) && other != null)
            {
                (row["eventNameTextId"], row["targetHeroInfoId"], row["rewardBannerInfoId"]) = (other.EventNameTextId, Text(other.TargetHeroInfoId), "");
            }
        });

        static bool IsOther(int turn) => turn % 2 == 1;
        void PublishRankings(string table, Action<int, Row> change) =>
            Publish(table, "scoreRankingId", ShippedRanking, RankingIdsPerTurn, DaysPerRanking, DaysOfRanking, (turn, _, row) => change(turn, row));
    }

    /// <summary>Gives the shipped rows the dates of the first turn, and adds a copy of them for each later one, also in the place of a row that has its id.</summary>
    /// <param name="change">Gets the number of a later turn, the place of the row among the shipped ones, and its copy.</param>
    private void Publish(string table, string key, int shipped, int idsPerTurn, int daysPerTurn, int daysOfTurn, Action<int, int, Row> change)
    {
        var all = Tables.Read(table);
        var shippedRows = all.Rows.FindAll(row => row[key] == Text(shipped));
        var held = Enumerable.Range(0, TurnsOf(daysPerTurn)).SelectMany(turn => shippedRows.Select((row, index) => CopyOf(row, turn, index))).ToList();
        var ids = held.Select(row => row[key]).ToHashSet();
        all.Rows.RemoveAll(row => row[key] == Text(shipped) || ids.Contains(row[key]));
        all.Rows.AddRange(held);
        Tables.Publish(table, all.ToString());

        Row CopyOf(Row row, int turn, int index)
        {
            var copy = new Row(row) { [key] = Text(shipped + turn * idsPerTurn) };
            foreach (var column in all.Columns.Where(column => column.EndsWith("Dt", StringComparison.Ordinal) || column.EndsWith("DateTime", StringComparison.Ordinal)))
            {
                var day = turn * daysPerTurn + (column.Contains("end", StringComparison.OrdinalIgnoreCase) ? daysOfTurn : 0);
                copy[column] = ServerDateTime.ToAppDateTime(_begin + day * TimeSpan.SecondsPerDay).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
            }

            if (turn > 0)
            {
                change(turn, index, copy);
            }

            return copy;
        }
    }
}
