/*
 * Checks the state of the player: profile, level, boost points, membership, deck, look of the
 * notes, quality level and the start of a newcomer. Many tests write in one place, such as
 * PlayerController, BoostRecovery or a server message, and read in another, such as
 * PlayerInfoModel or Player.PlayerInfoUseCase, because these stand on the same data. What depends
 * on time is counted from Noon, the server time that the fixture sets.
 */
using PBAApiPlayerAssetsUpdate;
using PBCommonDeck;
using PBCommonObject;
using Vay;

namespace Tempolane.Tests.Models;

public sealed class PlayerModelTests : ModelsFixture
{
    [Fact]
    public void The_players_own_profile_follows_the_account()
    {
        PlayerController.PlayerId = 7;
        // The profile is taken before the name changes, so it has to follow PlayerController and
        // cannot be a copy of that moment.
        var own = PlayerInfoModel.Get().Profile;
        ProfileModel.Get(8).SetParameter("Somebody");
        PlayerController.PlayerName = "Mira";
        Assert.Equal(("Mira", "Somebody"), (own.Name, ProfileModel.Get(8).Name));
        // Clearing drops the other players and keeps the own profile as the same object.
        ProfileModel.ClearCache();
        Assert.Equal([own], ProfileModel.GetList());
    }

    [Fact]
    public void A_new_level_fills_the_boost_points()
    {
        var player = PlayerInfoModel.Get();
        player.BoosterPoint = 3;
        // AddPlayerLevel is missing here, so the 9 boost points of the message are ignored
        // although the level changes. The next message has AddPlayerLevel = 1, and its points and
        // recovery time are taken over.
        PlayerInfoModel.TranslateFromServerData(new PlayerExpUpdateInfo { PlayerLevel = 4, PlayerExp = 50, BoostPoint = 9 });
        Assert.Equal((4, 50, 3), (player.Level, player.Exp, player.BoosterPoint));
        PlayerInfoModel.TranslateFromServerData(new PlayerExpUpdateInfo { PlayerLevel = 5, AddPlayerLevel = 1, BoostPoint = 9, BoostPointRecoveryDt = 60 });
        Assert.Equal((1, 9, 60), (player.AddLevel, player.BoosterPoint, Player.PlayerInfoUseCase.BoostPointRecoveryDt.ToUnixTimeSeconds()));
    }

    /// <summary>What has come back stays when a present is added, and when the membership has ended in between.</summary>
    [Theory]
    [InlineData(0, null, 4)]
    [InlineData(0, 60, 10)]
    [InlineData(0, -4, 8)]
    [InlineData(7, -4, 15)]
    [InlineData(7, null, 10)]
    public void A_members_boost_points_come_back_sooner(int stored, int? minutesUntilEnd, int points)
    {
        // A point takes 5 minutes up to 10 points, for members 2 minutes up to 20. Over 20 minutes
        // that is 20 / 5 = 4 or 20 / 2 = 10 points. If the membership ended 4 minutes ago, 16
        // minutes give 8 points and the last 4 give none. Stored 7 then become 15 and keep what
        // lies above 10, while without a membership 7 + 4 stops at 10.
        Put("CommonIntInfoTable", """
            {"commonIntInfoId":"BOOST_POINT_REC_MAX","value":10},{"commonIntInfoId":"BOOST_POINT_REC_MIN","value":5},
            {"commonIntInfoId":"BOOST_POINT_PRIME_REC_MAX","value":20},{"commonIntInfoId":"BOOST_POINT_PRIME_REC_MIN","value":2}
            """);
        BoostRecovery.Set(stored, Noon.AddMinutes(-20).ToUnixTimeSeconds());
        PlayerInfoModel.Get().PrimeEndDt = minutesUntilEnd is { } minutes ? Noon.AddMinutes(minutes).ToUnixTimeSeconds() : 0;
        var before = BoostRecovery.Now();
        RewardModel.Create(ComIdType.BoostPoint, 0, 3).Receive();
        // The present is added on top even at the limit, so 10 becomes 13.
        Assert.Equal((points, points + 3), (before.Points, BoostRecovery.Now().Points));
        // A present must not restart the wait for the next point. Without a recovery there is no
        // wait to compare.
        Assert.True(!before.IsRecovering || before.SecondsToNext == BoostRecovery.Now().SecondsToNext);
    }

    [Theory]
    [InlineData(-99, -9, false)]
    [InlineData(-9, 99, true)]
    [InlineData(9, 99, false)]
    public void A_membership_lasts_from_its_start_to_its_end(int start, int end, bool isPrime)
    {
        // Start and end are minutes from noon, turned into seconds. The cases lie after, within
        // and before the membership.
        var (now, player) = (Noon.ToUnixTimeSeconds(), PlayerInfoModel.Get());
        (player.PrimeStartDt, player.PrimeEndDt) = (now + start * 60, now + end * 60);
        Assert.Equal(isPrime, Player.PlayerInfoUseCase.IsPrime);
    }

    [Theory]
    [InlineData(-1, true, false)]
    [InlineData(0, false, true)]
    [InlineData(2, false, false)]
    [InlineData(2, true, true)]
    public void A_look_for_notes_is_free_for_two_hours_and_stays_with_its_owner(int hours, bool isOwned, bool isAvailable)
    {
        // The times are read in the +09:00 zone of Noon. The start belongs to the period and the
        // end does not: free at 12:00, no longer at 14:00. Owning the look helps after the end,
        // but not before the start.
        Put("NotePatternTable", """{"notePatternID":4,"startDt":"2026-06-01 12:00:00","endDt":"2026-06-01 14:00:00"}""");
        SetTime(Noon.AddHours(hours));
        if (isOwned)
        {
            NoteUIPatternModel.Get(4).Inventory.Own();
        }

        Assert.Equal(isAvailable, NoteUIPatternModel.Get(4).IsAvailable());
        Assert.False(NoteUIPatternModel.Get(5).IsAvailable());
    }

    [Fact]
    public void A_deck_has_five_places()
    {
        var deck = DeckDataModel.Get();
        deck.SetDeck([1, 2, 3, 4, 5, 6]);
        // Positions count from 1, so 5 is the last place. The entry without a position has 0 and
        // is ignored like the 6, and the other places keep their cards.
        deck.SetDeck([new DeckPositionInfo { DeckPosition = 5, CardInfoId = 9 }, new DeckPositionInfo { CardInfoId = 8 }, new DeckPositionInfo { DeckPosition = 6 }]);
        Assert.Equal([1, 2, 3, 4, 9], deck.GetDeck());
        // A plain list replaces the whole deck: missing places become 0, and a sixth card, as
        // above, is dropped.
        deck.SetDeck([7]);
        Assert.Equal([7, 0, 0, 0, 0], deck.GetDeckAsCopy());
    }

    [Fact]
    public void The_debug_quality_counts_only_while_debugging()
    {
        var config = DebugGameConfigModel.Get();
        config.QualityLevelIndex = 0;
        Assert.Equal(2, QualityLevels.Current);
        config.Priority_UseGraphicLevelSetting = UseGraphicLevelType.Debug;
        config.QualityLevelIndex = 1;
        Assert.Equal(1, QualityLevels.Current);
        config.QualityLevelIndex = 99;
        // The index 99 is cut to 5 where it is used, while the setting itself keeps what was
        // written.
        Assert.Equal((5, 99), (QualityLevels.Current, config.QualityLevelIndex));
    }

    [Fact]
    public void A_newcomer_has_songs_a_deck_with_power_and_a_look_for_the_notes()
    {
        Assert.True(Finish(NewPlayer.PrepareAsync()));
        // Given null, the models read the offline store, so PrepareAsync must have ended before
        // these calls.
        CardModel.TranslateFromServerData(null);
        SongModel.TranslateFromServerData(null, null);
        NoteUIPatternModel.TranslateFromServerData(null);
        TutorialModel.TranslateFromServerData(null);
        Assert.All(SongVocalModel.GetAll().Values, vocal => Assert.True(vocal.Inventory.Owned));
        Assert.All(SongModel.GetAll().Values, song => Assert.True(song.IsNew() && song.Title != song.TitleId && song.CostumeInfoIds.Count > 0));
        Assert.All(DeckDataModel.Get().GetDeck().Select(CardModel.Get), card => Assert.True(card.count == 1 && card.CardPower > 0 && card.Skill.SkillDescription != ""));
        Assert.True(NoteUIPatternModel.Get(ConfigDataModel.Get().NoteShapePattern).IsAvailable());
        Assert.True(TutorialModel.Get(TutorialID.HeroDetail).Passed);
    }
}
