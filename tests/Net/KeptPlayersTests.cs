using System.Text.Json.Nodes;
using Google.Protobuf;
using PBAApiPresentBoxOpen;
using PBAApiReplayDataGet;
using PBAApiScoreRankingReplayDataGet;
using PBAApiScoreRankingResult;
using PBAApiScoreRankingStart;
using PBAApiTweet;
using PBCommonObject;
using Tempolane.StandIn;

namespace Tempolane.Tests.Net;

/// <summary>The file in which the stand-in server keeps its players for years, while the program changes.</summary>
public sealed class KeptPlayersTests : IDisposable
{
    private const long PlayerId = 1001;

    /// <summary>In every object of the file here, as if a newer program had put it there.</summary>
    private const string Unknown = "ofTomorrow";

    private static readonly string[] MissingInFirstFormat = [Unknown, "answers", "heroesOfTurns", "themesOfTurns"];

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-");

    private string KeepFile => Path.Combine(_folder.FullName, "Server.json");

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>
    /// Whoever renames a class or a property gives it its former name in the file, with the attribute Kept. Whoever adds one adds it to
    /// KeptPlayers.json, where nothing is ever renamed or removed.
    /// </summary>
    [Theory]
    [InlineData("KeptPlayers")]
    [InlineData("KeptPlayers.FirstFormat")]
    public void A_file_of_any_version_is_read_and_its_names_stay(string name)
    {
        File.WriteAllText(KeepFile, Resource(name));
        Restart(server =>
        {
            var player = server.Players.Find(PlayerId)!;
            Assert.Equal(("Robin", 28500, 2), (player.Name, player.MoneyFree, player.Cards.Count));
            if (name != "KeptPlayers")
            {
                var replays = server.Group<ReplayListEndpoints>();
                Assert.Equal("replay 2", replays.Get(player, new PBAApiReplayDataGetReq { RoomId = 6 }).ReplayData.ToStringUtf8());
                Assert.Equal("replay 4", replays.RankingGet(player, new PBAApiScoreRankingReplayDataGetReq { ScoreRankingReplayId = 1 }).ReplayData.ToStringUtf8());
            }
        });

        var expected = JsonNode.Parse(Resource("KeptPlayers"))!;
        var states = expected["players"]!["1001"]!["states"]!.AsObject();
        var kept = typeof(StandInServer).Assembly.GetTypes().Count(type => type.GetCustomAttributesData().Any(mark => mark.AttributeType.Name == "KeptAttribute"));
        Assert.Equal(kept, states.Count(state => state.Key != Unknown));
        Compare("the file", expected, JsonNode.Parse(File.ReadAllText(KeepFile)), hasUnknown: name == "KeptPlayers");
    }

    /// <summary>What an act costs must not depend on how much was played before.</summary>
    [Fact]
    public void The_file_does_not_grow_with_what_is_played()
    {
        const int Times = 250;
        var sizes = new List<(int Characters, int Replays)>();
        for (var year = 1; year <= 3; year++)
        {
            Restart(server =>
            {
                var player = server.Players.Real.FirstOrDefault() ?? server.Players.Create();
                for (var i = 0; i < Times; i++)
                {
                    player.BoostPoints = 100;
                    server.Group<ScoreRankingEndpoints>().Start(player, new PBAApiScoreRankingStartReq { ScoreRankingId = 200010, SongInfoId = 100900, VocalIndex = 100 });
                    server.Group<ScoreRankingEndpoints>().Result(player, new PBAApiScoreRankingResultReq { Score = 9000, PerfectCount = 9, ReplayData = ByteString.CopyFromUtf8($"{year} {i}") });
                    server.Group<TimelineEndpoints>().Post(player, new PBAApiTweetReq { Message = "Again!" });
                    player.State<PresentBox>().Add(new CommonObject { ComIdType = ComIdType.MoneyFree, ComCount = 5 }, "Again", server.Now);
                    server.Group<PresentEndpoints>().Open(player, new PBAApiPresentBoxOpenReq { PresentSeqList = { player.State<PresentBox>().Presents[^1].PresentSeq } });
                }
            });
            sizes.Add((File.ReadAllText(KeepFile).Length, _folder.GetFiles("*.replay", SearchOption.AllDirectories).Length));
        }

        Assert.Equal(sizes[0].Replays, sizes[2].Replays);
        Assert.InRange(sizes[2].Characters, 0, sizes[0].Characters * 1.02);
    }

    private static string Resource(string name)
    {
        using var reader = new StreamReader(typeof(KeptPlayersTests).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }

    private static void Compare(string place, JsonNode? expected, JsonNode? actual, bool hasUnknown)
    {
        if (expected is JsonObject members)
        {
            // What the program does not know comes last, as it was. Had a name changed, the former one would follow there.
            var names = actual!.AsObject().Select(member => member.Key).Where(name => hasUnknown ? name != "answers" : !MissingInFirstFormat.Contains(name)).ToList();
            var compared = members.Where(member => hasUnknown || !MissingInFirstFormat.Contains(member.Key)).ToList();
            if (compared.Exists(member => member.Key == Unknown))
            {
                Assert.Equal((place, Unknown), (place, names[^1]));
            }

            if (!place.EndsWith("players", StringComparison.Ordinal))
            {
                Assert.Empty(names.Except(compared.Select(member => member.Key)).Select(name => $"{place}/{name}"));
            }

            compared.ForEach(member => Compare($"{place}/{member.Key}", member.Value, actual[member.Key], hasUnknown));
        }
        else if (expected is JsonArray items)
        {
            // The tables may have grown, and given the player more.
            Assert.True(items.Count > 0 && actual!.AsArray().Count >= items.Count, place);
            for (var i = 0; i < items.Count; i++)
            {
                Compare($"{place}/{i}", items[i], actual![i], hasUnknown);
            }
        }
        else
        {
            Assert.Equal((place, expected?.ToJsonString()), (place, actual?.ToJsonString()));
        }
    }

    /// <summary>One run of the server, which begins and ends with the file.</summary>
    private void Restart(Action<StandInServer> play)
    {
        using var server = StandInServer.Start(keepFile: KeepFile, now: 1_798_640_315);
        server.Edit(() => play(server));
        Assert.Empty(server.Errors);
    }
}
