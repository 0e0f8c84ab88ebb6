/*
 * Sets up a live of three players in five places and checks what the game derives from them: the
 * mood of each avatar, the change of costumes in the fever, the best player and the likes, and the
 * voices loaded for a deck. The constructor fills the tables and the shared Context and builds a
 * small display with a row of avatars. The two tests that look at avatars first write their
 * success rates to Context, then call ShowPlayers, which begins the display and binds the avatars
 * to player ids. The other tests leave the display alone and work on the room, the costumes or the
 * voices directly.
 */
using LSLiveFavo;
using LSLiveIGBestPlayer;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>What a live makes of those who play it: their moods, the best one's costumes, the voices of their heroes.</summary>
public sealed class PlayersTogetherTests : LiveFixture
{
    private readonly IngameUIControllerBase _ui;
    private readonly IngameUIAvatarController _row;

    public PlayersTogetherTests()
    {
        // For one player and for five, the second mood begins at a rate of 0.5, so the expected
        // turn is the same whichever of the two counts is looked up.
        Put("AvatarReactionTensionTable", string.Join(',', ((int[])[1, 5]).Select(players =>
            $$"""{"playerNum":{{players}},"phase":1,"threshold":0,"animationType":4},{"playerNum":{{players}},"phase":2,"threshold":0.5,"animationType":1}""")));
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        PlayerController.PlayerId = 1;
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        Context.isSoloMode = false;
        // There are five places; 0 marks an empty one.
        Context.PlayerIds = [1, 2, 3, 0, 0];
        var display = SceneText.Template("""
            <Display><IngameUIControllerBase _avatorIconController="Players/Overlay/Row"/><Players template="LivePlayers"/></Display>
            """).Instantiate();
        (_ui, _row) = (display.Get<IngameUIControllerBase>()!, display.GetInChildren<IngameUIAvatarController>()!);
    }

    /// <summary>The players 1, 3 and 2 stand in this order; one who hits half of the notes is happy.</summary>
    [Theory]
    [InlineData("room", "0.1 0.6 0.1", "..x..")]
    [InlineData("room", "0.5 0.4 0.9", "xx...")]
    [InlineData("record", "0.1 0.6 0.1", "..x..")]
    [InlineData("alone", "0.6 0.9 0.9", "x....")]
    [InlineData("tutorial", "0.6 0.9 0.9", ".....")]
    public void Avatars_are_as_happy_as_their_players_are_good(string live, string rates, string happy)
    {
        // The rates are in the order of the ids 1, 2, 3, but the avatars stand as 1, 3, 2. With
        // "0.1 0.6 0.1" the 0.6 belongs to player 2, who stands third: "..x..". With "0.5 0.4 0.9"
        // players 1 and 3 are happy, which gives "xx...", as 0.5 itself is enough.
        var good = rates.Split(' ').Select(rate => float.Parse(rate, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
        Context.LivePlayers = good.Index().ToDictionary(player => player.Index + 1L, player => new LivePlayerData { noteSuccessRate = player.Item });
        (Context.isSoloMode, Context.IsReplayMode, Context.IsIngameTutorial) = (live == "alone", live == "record", live == "tutorial");
        ShowPlayers();
        var record = new SceneObject("Record").Add<IngameReplayManager>();
        record.Begin(Context.Terms, Context.Room);
        if (live == "record")
        {
            // The recorded players and the recorded live players differ in order. The tensions
            // follow the second list, 1, 2, 3; read by the first one, the 0.6 would go to player
            // 3.
            record.Record.playerInfoRecord = [.. ((long[])[1, 3, 2]).Select(id => new ReplayDataManager.PlayerInfo { playerId = id })];
            record.Record.PBLivePlayerList = [.. ((long[])[1, 2, 3]).Select(id => new ReplayDataManager.LivePlayer { PlayerId = id })];
            // The mood is asked for at second 5, between these entries. The one from second 4 has
            // to count, as the one from second 6 would make everybody happy.
            record.Record.tensionRecord = [new() { musicSecond = 4, tension = [.. good, 0, 0] }, new() { musicSecond = 6, tension = [1, 1, 1, 1, 1] }];
        }

        PlayerMoods.UpdateTension(5, Context.Terms, Context.Room, _ui, record, good[0]);
        Assert.Equal(happy, string.Concat(_row.Avatars.Select(avatar => avatar.Object.Find("Standby")!.ActiveSelf ? 'x' : '.')));
        // A live in a room adds one entry to the record, a replay keeps its two, and playing alone
        // or the tutorial adds none.
        Assert.Equal(live == "room" ? 1 : live == "record" ? 2 : 0, record.Record.tensionRecord!.Count);
    }

    /// <summary>The room names its best player before the fever, or is asked for it.</summary>
    [Theory]
    [InlineData(9, true)]
    [InlineData(10.5f, true)]
    [InlineData(9, false)]
    public void In_an_earned_fever_the_heroes_change_once_and_the_best_player_shines(float namedAt, bool isEarned)
    {
        // With three players one of them has to reach 0.7, so rates of 1 earn the fever and rates
        // of 0 do not.
        Put("FeverConditionTable", """{"playerNum":3,"requiredNum":1,"threshold":0.7}""");
        Context.LivePlayers = Enumerable.Range(1, 3).ToDictionary(id => (long)id, id => new LivePlayerData { noteSuccessRate = isEarned ? 1 : 0 });
        Context.CostumeChangePlayerIndex = 2;
        ShowPlayers();
        var fever = new FeverCourse { Start = 10, End = 20 };
        fever.UpdateClearsFeverCondition(Context.Terms, Context.Room, null, 1);
        // The callback notes the second at which it is called. Steps of 0.25 have no rounding
        // error in a float, so the change can be compared with exactly 10.
        var changes = new List<float>();
        var second = 8f;
        var costumes = new FeverCostumes(fever, () => changes.Add(second));
        for (; second < 12; second += 0.25f)
        {
            // At 9 the name is there before the fever begins, at 10.5 only after the costumes have
            // changed; both must end with the same avatar shining.
            if (second >= namedAt && !_ui.IsShowMvp)
            {
                _ui.GetBestPlayer(new LSWSLiveIGBestPlayerPush { PlayerId = 2 });
            }

            fever.Advance(second);
            costumes.UpdateChangeCostume(second, Context.Terms, Context.Room, _ui, score: 1);
        }

        Assert.Equal(isEarned ? [10] : [], changes);
        // Player 2 stands third, hence the place in the middle.
        Assert.Equal([false, false, isEarned, false, false], _row.Avatars.Select(avatar => avatar.Object.Find("Fever")!.ActiveSelf));
    }

    [Fact]
    public void The_player_can_be_the_best_of_a_live_and_the_next_one_begins_without_its_likes()
    {
        Context.Room.Take(new LSWSLiveIGBestPlayerPush { PlayerId = PlayerController.PlayerId });
        Context.Room.Take(new LSWSLiveFavoPush { SendPlayerId = 3 });
        // The best player is kept as a place counted from 0, a like by the id of its sender:
        // player 1 gives 0, sender 3 stays 3.
        Assert.Equal((0, 3), (Context.Room.BestPlace, Context.Room.Likes.Single()));
        Context.Room.Begin();
        Assert.Equal((null, 0), (Context.Room.BestPlace, Context.Room.Likes.Count));
    }

    [Fact]
    public void Without_a_server_the_heroes_change_at_the_fever_as_well()
    {
        var changes = new List<int>();
        var second = 8;
        var costumes = new FeverCostumes(new FeverCourse { Start = 10, End = 20 }, () => changes.Add(second));
        // UpdateFever is called for 10, 11 and 12, all within the fever, but only the first may
        // change the costumes.
        for (; second < 13; second++)
        {
            costumes.UpdateFever(second, Context.Terms, Context.Room, score: 1);
        }

        Assert.Equal([10], changes);
    }

    [Fact]
    public void Every_hero_on_the_cards_can_speak_until_the_live_is_over()
    {
        var motif = MasterManager.CardInfoMaster.Records[1005].CardMotifId;
        // The motif of card 1005 gets heroes 1 and 2, and the whole deck consists of that card, so
        // exactly these two banks are awaited.
        Put("CardMotifTable", $$"""{"cardMotifId":{{motif}},"heroInfoId1":1,"heroInfoId2":2}""");
        Array.Fill(DeckDataModel.Get().GetDeck(), 1005);
        var sound = new SceneObject("Sound").Add<SoundManager>();
        var voices = new CardVoices();
        voices.LoadCardCharaVoiceBank(DeckDataModel.Get().GetDeck());
        RunFrames.Until(() => sound.IsBankLoaded("V_Hero_01") && sound.IsBankLoaded("V_Hero_02"), "the voices");
        voices.Unload();
        Assert.False(sound.IsBankLoaded("V_Hero_01") || sound.IsBankLoaded("V_Hero_02"));
    }

    /// <summary>
    /// Call this after Context is filled. Players 3 and 2 stand in another order than in
    /// Context.PlayerIds, so a mix-up of place and id shows in the result.
    /// </summary>
    private void ShowPlayers()
    {
        _ui.Begin(Context.Terms, Context.Room);
        foreach (var (avatar, id) in _row.Avatars.Zip((long[])[1, 3, 2, 0, 0]))
        {
            avatar.SetPlayerAvatar(id);
            avatar.Object.SetActive(true);
        }

        Loop.Current.RunFrame(0.01);
    }
}
