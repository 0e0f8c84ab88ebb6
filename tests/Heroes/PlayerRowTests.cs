/*
 * Checks the row of five player avatars in a live: who gets a place, what they wear, and how they
 * react to tension, skills and fever. The constructor sets up static state, the local player's id
 * and the settings, before it instantiates the players' template and takes the row from it. Each
 * test then calls Initialize with its terms before it touches an avatar, and any saved profiles or
 * table rows must be written before that call.
 */
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.Ingame;
using Vay.ZRNAvatar;
using Xunit;

namespace Tempolane.Tests.Heroes;

public sealed class PlayerRowTests : ModelsFixture
{
    private readonly IngameUIAvatarController _row;
    private readonly SceneObject _players;

    public PlayerRowTests()
    {
        Object.Add<VolatileContext>();
        VolatileContext.ResetContext();
        PlayerController.PlayerId = 1;
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        _players = Assets.Get<SceneTemplate>("LivePlayers")!.Instantiate(Object.Transform);
        _row = _players.GetInChildren<IngameUIAvatarController>()!;
    }

    [Fact]
    public void Alone_only_the_own_place_is_taken()
    {
        _row.Initialize(new LiveTerms { IsSolo = true });
        Assert.Equal([true, false, false, false, false], _row.Avatars.Select(avatar => avatar.Object.ActiveSelf));
        // The local player has index 0, and an id that is not in the row falls back to 0 as well.
        Assert.Equal((0, 0), (_row.GetTargetPlayerAvatarIndex(1), _row.GetTargetPlayerAvatarIndex(99)));
        // Index 7 lies beyond the five places; the call must simply do nothing harmful.
        _row.SetTension(7, 1);

        // A fever that comes and goes while the players are hidden.
        _row.SetFeverState(1, true);
        _row.SetFeverState(1, false);
    }

    [Fact]
    public void Offline_places_are_shared_by_the_followed_and_by_strangers()
    {
        ServerDataSave.WriteJson("""
            {"profileInfoList":[{"playerId":"1","playerName":"Me"},{"playerId":"42","playerName":"Ada","avatarInfo":{"hairAvPartsInfoId":200009,"itemAvPartsInfoIdList":[910053]}}]}
            """, "FollowProfileList");
        var seen = new HashSet<long>();
        // Strangers are drawn at random, so one round proves little. Over 40 rounds the followed
        // player must turn up at least once, and more than six ids in all show that the draw
        // varies.
        for (var i = 0; i < 40; i++)
        {
            _row.Initialize(new LiveTerms());
            var ids = _row.Avatars.Select(avatar => avatar.PlayerId).ToList();
            Assert.Equal((1, 5), (ids[0], ids.Distinct().Count()));
            Assert.Equal(5, Worn().Count);
            seen.UnionWith(ids);
            if (ids.Contains(42))
            {
                Assert.Contains(Worn(), context => context.GetPartsId(ExcelAsset.AvPartsTypeIndex.AV_PARTS_HAIR, 0) == 200009);
            }
        }

        Assert.Contains(42, seen);
        Assert.True(seen.Count > 6);

        List<AvatarContext> Worn() => _players.GetAllInChildren<ZRNAvatarController>().Select(avatar => avatar.GetContext()!).ToList();
    }

    /// <summary>Phases only rise; a skill interrupts them, and the fever both.</summary>
    [Fact]
    public void Avatars_follow_their_player_through_the_song()
    {
        Put("AvatarReactionTensionTable", """
            {"playerNum":1,"phase":1,"threshold":0,"animationType":4},{"playerNum":1,"phase":2,"threshold":0.2,"animationType":1},{"playerNum":1,"phase":3,"threshold":0.5,"animationType":2}
            """);
        _row.Initialize(new LiveTerms { IsSolo = true });
        var avatar = _players.GetInChildren<ZRNAvatarController>()!;
        var (standby, fever) = (_row.Avatars[0].Object.Find("Standby")!, _row.Avatars[0].Object.Find("Fever")!);
        Plays(AnimationType.Anim4);
        Assert.False(standby.ActiveSelf);

        // 0.6 passes both 0.2 and 0.5, so the avatar goes straight to phase 3, whose row names
        // animation 2. Dropping to 0 afterwards must not lower the phase.
        _row.SetTension(0, 0.6f);
        Plays(AnimationType.Anim2);
        Assert.True(standby.ActiveSelf);
        _row.SetTension(0, 0);
        Plays(AnimationType.Anim2);

        _row.DoSkillAction(0);
        Plays(AnimationType.Anim3);
        Run(90);
        Plays(AnimationType.Anim2);

        _row.SetFeverState(0, true);
        // Fever plays the same animation as a skill, so after 90 frames it must still run, where
        // without fever the avatar was back in its phase by then.
        _row.DoSkillAction(0);
        Run(90);
        Plays(AnimationType.Anim3);
        Assert.Equal((false, true), (standby.ActiveSelf, fever.ActiveSelf));
        _row.SetFeverState(0, false);
        Plays(AnimationType.Anim2);
        Assert.Equal((true, false), (standby.ActiveSelf, fever.ActiveSelf));

        // Forgets the phase reached. Only so can 0.3 lead to phase 2 and animation 1; otherwise
        // phase 3 would hold.
        _row.RestartReaction(0);
        Plays(AnimationType.Normal);
        _row.SetTension(0, 0.3f);
        Plays(AnimationType.Anim1);

        void Plays(AnimationType type)
        {
            Run(2);
            Assert.True(avatar.IsAnimationPlaying(type), $"not {type}");
        }

        // Steps of a fixed 1/60 second make 90 frames last 1.5 seconds on any machine.
        static void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                Loop.Current.RunFrame(1 / 60.0);
            }
        }
    }
}
