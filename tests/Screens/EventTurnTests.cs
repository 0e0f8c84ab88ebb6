using ExcelAsset;
using PBCommonMission;
using PBCommonObject;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Screens;

/// <summary>One account over several turns of the events.</summary>
public sealed class EventTurnTests : OnlineScreenFixture
{
    private static readonly Func<long> FixedTime = NtpWebRequest.DeviceTime;
    /// <summary>
    /// Static because the clock set in BeforeStart is a static delegate and cannot reach an
    /// instance. Dispose sets it to 0, or the day would carry over into the next test.
    /// </summary>
    private static int _days;

    /// <summary>
    /// Keeps Hold to the first BeforeStart of a test; the flag belongs to the instance, so the next
    /// test holds its turns again.
    /// </summary>
    private bool _isHeld;

    public override void Dispose()
    {
        (NtpWebRequest.DeviceTime, _days) = (FixedTime, 0);
        base.Dispose();
    }

    [Fact]
    public void Who_comes_back_after_a_turn_finds_the_results_their_prizes_and_the_next_event()
    {
        const int MissionId = 6001;
        var rankings = Server.Group<ScoreRankingEndpoints>();
        for (var turn = 0; turn < 3; turn++)
        {
            var (eventId, rankingId) = (EventModel.GetCurrent().Id, ScoreRankingEventModel.GetCurrent().Id);
            // Each turn moves the event id on by 1 and the ranking id by 20: 2 and 200010, then 3
            // and 200030, then 4 and 200050.
            Assert.Equal((2 + turn, 200010 + 20 * turn), (eventId, rankingId));
            // Leaves the account as somebody who has played this turn: event points, a ranked
            // score, and a mission that is cleared but not collected. The presents are emptied, so
            // those found after the return have come since.
            Server.Edit(() =>
            {
                EventEndpoints.EntryOf(Account, eventId).Points = 60_000;
                var best = rankings.BestOf(Account, rankingId);
                (best.PlayedFlg, best.Score, best.Rank) = (true, 48_210, 900);
                // The mission ids move on by 10,000 a turn: 6001, 16001 and 26001.
                Server.Group<MissionEndpoints>().MissionsOf(Account)[MissionId + 10_000 * turn].MissionState = MissionState.Clear;
                Account.State<PresentBox>().Presents.Clear();
            });

            // A turn lasts 14 days, so the player comes back on day 14, 28 and 42, the first day
            // of the next event.
            ComeBack(day: 14 * (turn + 1));
            Open<ZRNHomeMenuController>("ZRNHomeMenu?popups=true");
            // The pop-ups have a fixed order: login bonuses, the event's result and rewards, the
            // rules of the next event, then the score ranking's result and rewards. Each wait
            // below relies on the one before it having been closed.
            CloseLoginBonusesUntil("RankingPanel");
            Until(() => CanTap("RankingOk"), "the event's result");
            Picture($"turn-{turn}-event-result");
            Tap("RankingOk");
            Until(() => CanTap("RewardOk"), "its rewards");
            Picture($"turn-{turn}-event-rewards");
            Back();
            Until(() => TopDialog is IntroductionDialog, "the next event");
            Seconds(0.5);
            Picture($"turn-{turn}-next-event");
            Back();
            Until(() => IsShown("RankingPanel") && CanTap("RankingOk"), "the score ranking's result");
            Picture($"turn-{turn}-score-result");
            Tap("RankingOk");
            Until(() => CanTap("RewardOk"), "its rewards");
            Back();
            Until(() => TopScene == SceneKeyDef.HomeMenu, "the home");

            // What nobody has collected comes as a present, and a mission of the last event still pays.
            var presents = Account.State<PresentBox>().Presents.ToLookup(present => present.Title, present => present.ComObj);
            // The lookup gives an empty sequence for a title that is missing, so a lost reward
            // fails the check instead of throwing. Several presents may share a title, but the
            // score ranking must give exactly one.
            Assert.Contains(presents["Event ranking reward"], reward => reward.ComIdType == ComIdType.ProfLabel);
            Assert.Contains(presents["Event point reward"], reward => reward.ComIdType == ComIdType.Card);
            Assert.Single(presents["Score ranking reward"]);
            Assert.True(MissionModel.Get(MissionId + 10_000 * turn).IsCleared);
        }

        CloseUntilHome();
        Tap("Missions");
        Seconds(0.6);
        Tap("LimitedTab");
        Picture("turn-missions");
        Tap("AllButton");
        Until(() => TopDialog != null, "the rewards of the missions");
        Seconds(0.5);
        Back();
        Back();
        // This is mission 26001, the one of the third turn, which has ended by now: it must still
        // be collected by the button for all rewards.
        Assert.Equal(MissionState.RewardGet, Server.Group<MissionEndpoints>().MissionsOf(Account)[MissionId + 20_000].MissionState);
        (PlayerInfoModel.Get().ShowedEventId, PlayerInfoModel.Get().IsShowEvocationEventDialog) = (EventModel.GetCurrent().Id, true);
        // The event counts as visited before its banner is tapped, so the wait below is for the
        // event's own buttons and not for its rules.
        EventEndpoints.EntryOf(Account, EventModel.GetCurrent().Id).HasVisited = true;
        Until(() => CanTap("EventBannerButton"), "the home");
        Tap("EventBannerButton");
        Until(() => IsShown("Actions/RankingButton"), "the event");
        Seconds(1);
        Picture("turn-event");
        Assert.False(IsShown("Actions/StoryButton"));
        Back();
        Until(() => CanTap("Presents"), "the home");
        Tap("Presents");
        Seconds(0.6);
        Picture("turn-presents");
        Back();
        Open<ZRNProfileController>("ZRNProfile");
        Tap("Card/RankingButton");
        Picture("turn-history");
        Tap("ScoreRankings");
        Seconds(0.5);
        Picture("turn-history-scores");

        // The history lists the newest id first.
        var begins = MasterManager.ScoreRankingMaster.Records.Keys.Order().Select(id => ScoreRankingEventModel.Get(id).StartDt).ToList();
        // The starts are taken in the order of their ids and must already be sorted, or the newest
        // id would not be the latest ranking.
        Assert.Equal(begins.Order(), begins);
    }

    [Fact]
    public void Every_theme_has_its_turn_with_pictures_a_notice_and_titles_of_its_own()
    {
        var themes = Server.Tables.Rows<EventThemeTableRecord>("EventThemeTable").Count;
        // One full round: as many events as there are themes, from id 2 on. A name, banner or
        // title that comes twice within the round lowers a distinct count below.
        var events = MasterManager.EventMaster.Records.Values.Where(entry => entry.EventId >= 2).OrderBy(entry => entry.EventId).Take(themes).ToList();
        Assert.Equal(themes, events.Select(entry => MasterManager.GetText(entry.EventNameTextId)).Distinct().Count());
        Assert.Equal(themes, events.Select(entry => BannerModel.Get(entry.BannerInfoId).BannerUri).Distinct().Count());
        var titles = events.SelectMany(entry => EventModel.Get(entry.EventId).RankingRewards).Select(entry => entry.Reward).Where(reward => reward.IsProfLabel);
        Assert.Equal(2 * themes, titles.Select(title => title.Id).Distinct().Count());
        Assert.All(events, entry =>
        {
            Assert.All([entry.OpeningAsset, entry.BackgroundImageAsset], picture => Assert.NotNull(Assets.FindFile(picture + ".svg")));
            var page = File.ReadAllText(Assets.FindFile(entry.InfoCommonUrlInfoId)!);
            // The notice must contain the event's name and the mark EventNotice.PeriodPlace word
            // for word.
            Assert.All([MasterManager.GetText(entry.EventNameTextId), EventNotice.PeriodPlace], part => Assert.Contains(part, page));
        });
    }

    /// <summary>Somebody new, who has neither songs nor cards, names of all kinds, a slip, and a ranking less.</summary>
    [Fact]
    public void Turns_are_held_whatever_an_author_writes_into_the_tables()
    {
        // Comma and quotes have a meaning in a CSV file, and "&" and "/" have one in an address,
        // so the name tests both ways of escaping.
        const string Name = "Rain, \"Wind\" & 1/2 Waves";
        using var server = StandInServer.Start(now: Noon.ToUnixTimeSeconds());
        var tables = server.Tables;
        Change("HeroInfoTable", rows => rows.Add(new(rows[0]) { ["heroInfoId"] = "11" }));
        Change("TextGeneralTable", rows => rows.Find(row => row["txId"] == "TXT_GEN@EventName_1")!["textJa"] = Name);
        Change("EventSongTable", rows => rows.Find(row => row["eventId"] == "2")!["eventPointBase"] = "many");
        Change("ScoreRankingTable", rows => rows.RemoveAll(row => row["scoreRankingId"] == "200020"));
        // Hold comes after the changes, as it is to work out the turns from the altered tables.
        server.Edit(server.Group<EventTurnEndpoints>().Hold);

        var events = tables.Get<EventMaster>().Records.Values.Where(entry => entry.EventId > 2).ToList();
        Assert.Equal(10, events.Select(entry => entry.HeroInfoId).Distinct().Count());
        // Hero 11 is a copy of the first hero under a new id, and no event may choose that hero.
        Assert.DoesNotContain(events, entry => entry.HeroInfoId == 11);
        Assert.All(events, entry => Assert.Equal(2, tables.Get<EventSongMaster>().Records[entry.EventId].Count));
        var banner = tables.Get<BannerMaster>().Records[events[0].BannerInfoId].BannerUrl;
        // Blanks become underscores and the rest is escaped, which gives
        // "Rain%2C_%22Wind%22_%26_1%2F2_Waves.png". The request below shows that the server finds
        // the picture under that address.
        Assert.EndsWith($"/{Uri.EscapeDataString(Name.Replace(' ', '_'))}.png", banner, StringComparison.Ordinal);
        using var web = new HttpClient();
        Assert.True(Finish(Task.Run(() => web.GetAsync(new Uri($"{server.Address}web/{banner}")))).IsSuccessStatusCode);

        // Parses the published text, changes its rows and publishes the result, so cells with
        // commas or quotes go through CsvTable both ways.
        void Change(string table, Action<List<Dictionary<string, string>>> change)
        {
            var csv = CsvTable.Parse(tables.Csv(table));
            change(csv.Rows);
            tables.Publish(table, csv.ToString());
        }
    }

    /// <summary>The server has run since the first turn, or was started again for the present one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_running_event_and_the_next_one_stay_as_they_are_when_a_hero_leaves_and_a_theme_joins(bool isStartedAgain)
    {
        const long NineTurns = 9 * EventTurnEndpoints.DaysPerEvent * TimeSpan.SecondsPerDay;
        var now = Noon.ToUnixTimeSeconds();
        var file = Path.Combine(Folder, "Server.json");
        var before = Events(now, leaving: 0, newThemes: 0);
        // In the second case the server is started again from the same file after nine turns, and
        // the later comparison is with what it holds then.
        before = isStartedAgain ? Events(now + NineTurns, leaving: 0, newThemes: 0) : before;
        var later = before[10].HeroInfoId;
        var after = Events(now + NineTurns, leaving: later, newThemes: 1);
        // The list begins with event 3. After nine turns event 2 + 9 = 11 is running, which is
        // index 8, and the next one is index 9. The hero who leaves belongs to index 10, so these
        // two must not change, while that hero must vanish from the whole list.
        Assert.Equal(before[8..10], after[8..10]);
        Assert.DoesNotContain(later, after.Select(entry => entry.HeroInfoId));

        (int HeroInfoId, string Name)[] Events(long time, int leaving, int newThemes)
        {
            using var server = StandInServer.Start(keepFile: file, now: time);
            var (heroes, themes) = (server.Tables.Read("HeroInfoTable"), server.Tables.Read("EventThemeTable"));
            heroes.Rows.RemoveAll(row => row["heroInfoId"] == $"{leaving}");
            // The copies are made into a list first, because the rows are added to the very list
            // they are read from.
            themes.Rows.AddRange(themes.Rows.Take(newThemes).Select(row => new Dictionary<string, string>(row) { ["eventThemeId"] = "99" }).ToList());
            server.Tables.Publish("HeroInfoTable", heroes.ToString());
            server.Tables.Publish("EventThemeTable", themes.ToString());
            server.Edit(server.Group<EventTurnEndpoints>().Hold);
            return [.. server.Tables.Get<EventMaster>().Records.Values.Where(entry => entry.EventId > 2).OrderBy(entry => entry.EventId).Select(entry => (entry.HeroInfoId, entry.EventNameTextId))];
        }
    }

    /// <summary>As a spreadsheet saves them in many countries.</summary>
    [Theory]
    [InlineData("BannerTable")]
    [InlineData("CardInfoTable")]
    [InlineData("EventTable")]
    [InlineData("EventThemeTable")]
    [InlineData("MissionInfoTable")]
    [InlineData("ScoreRankingTable")]
    [InlineData("TextGeneralTable")]
    public void A_table_with_semicolons_stops_no_server(string table)
    {
        // The game names its own tables when it starts.
        if (table == "EventThemeTable")
        {
            LoggedErrors.ExpectError("commas must separate its cells");
        }

        using var server = StandInServer.Start(now: Noon.ToUnixTimeSeconds());
        // Every comma is replaced, also one inside a cell, so the table no longer has the columns
        // its header promised.
        server.Tables.Publish(table, server.Tables.Csv(table).Replace(',', ';'));
        server.Edit(server.Group<EventTurnEndpoints>().Hold);
        Assert.NotEmpty(server.Tables.Get<HeroInfoMaster>().Records);
    }

    /// <summary>A game keeps its tables as long as their versions say so.</summary>
    [Fact]
    public void A_server_that_starts_again_goes_on_with_its_turns()
    {
        var file = Path.Combine(Folder, "Server.json");
        // The three starts run from left to right on one file. A day later both version and dates
        // are the same; after seven days the version is higher.
        var (first, sameTurn, nextTurn) = (Start(0), Start(1), Start(7));
        Assert.Equal(first, sameTurn);
        Assert.True(nextTurn.Version > first.Version);
        // The later table begins with the whole earlier one, so rows may be added at its end but
        // those already published stay as they were.
        Assert.StartsWith(first.Dates, nextTurn.Dates, StringComparison.Ordinal);

        (long Version, string Dates) Start(int day)
        {
            using var server = StandInServer.Start(keepFile: file, now: DateTimeOffset.UtcNow.AddDays(day).ToUnixTimeSeconds());
            server.Edit(server.Group<EventTurnEndpoints>().Hold);
            return (server.Tables.Version, server.Tables.Csv("ScoreRankingTable"));
        }
    }

    /// <summary>The day before, its banner announces it.</summary>
    [Fact]
    public void An_event_is_here_on_its_first_day_and_no_earlier()
    {
        // Days 0 and 14 each begin an event, day 13 is the eve of one and day 15 the day after.
        foreach (var (day, isNew) in new[] { (0, true), (13, false), (14, true), (15, false) })
        {
            ComeBack(day);
            Open<ZRNHomeMenuController>("ZRNHomeMenu?popups=true");
            // The day stands on both sides so that a failure names it.
            Assert.Equal((day, isNew), (day, CloseUntilHome().Any(text => text.EndsWith(" is here!", StringComparison.Ordinal))));
        }
    }

    protected override void BeforeStart()
    {
        NtpWebRequest.DeviceTime = static () => Noon.AddDays(_days).ToUnixTimeSeconds();
        if (!_isHeld)
        {
            _isHeld = true;
            // The turns are held before the base goes on with its own preparation.
            Server.Edit(Server.Group<EventTurnEndpoints>().Hold);
        }

        base.BeforeStart();
    }

    /// <summary>
    /// The condition also acts: each time it finds a login bonus with a button to press, it waits
    /// 0.7 s and closes it, until the panel is shown.
    /// </summary>
    private void CloseLoginBonusesUntil(string panel) => Until(
        () =>
        {
            if (TopScene == SceneKeyDef.LoginBonus && ((string[])["NormalView", "PeriodView", "SingleView", "Window"]).Any(view => CanTap(view + "/OkButton")))
            {
                Seconds(0.7);
                Back();
            }

            return IsShown(panel);
        },
        panel);

    /// <summary>Closes whatever comes up, until nothing more does, and returns what could be read.</summary>
    private HashSet<string> CloseUntilHome()
    {
        var texts = new HashSet<string>();
        // Without pop-ups three checks in a row end the loop. After one is closed the count goes
        // from 0 to 1 at once, so two more quiet checks are enough.
        for (var quietSeconds = 0; quietSeconds < 3; quietSeconds++)
        {
            Seconds(1);
            if (!CanTap("Missions"))
            {
                texts.UnionWith(Texts());
                Back();
                quietSeconds = 0;
            }
        }

        return texts;
    }

    private void ComeBack(int day)
    {
        // Set before the restart, so that the clock already shows the new day when the game
        // starts.
        _days = day;
        Restart();
    }
}
