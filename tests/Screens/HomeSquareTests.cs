/*
 * Checks the square of the home, where the player, followed players and townspeople stand as
 * avatars. Most tests open the home, take its list of avatars and drive them through the home's
 * Players or directly, then read the scene after some seconds of play. Index 0 is the player's own
 * avatar, and the visitors follow it. The two tables of cases at the end of the rules for locks
 * and for the membership notice need no screen, as they call plain functions of their arguments.
 */
using PBCommonTeam;
using Tempolane.Engine;
using Vay;
using Vay.ZRNAvatar;
using static Vay.ZRNHomeMenuController;
using TeamType = Vay.TeamType;

namespace Tempolane.Tests.Screens;

public sealed class HomeSquareTests : ScreenFixture
{
    [Fact]
    public void Follows_come_before_townspeople_and_broken_entries_are_skipped()
    {
        // The own id goes into the follow list on purpose. Of the four entries, "oops" is no
        // number and this one already stands on the square, so only 71 and 72 may appear.
        var self = PlayerController.PlayerId.ToString(System.Globalization.CultureInfo.InvariantCulture);
        var frame = MasterManager.ItemInfoMaster.Records.Values.Last(item => item.ItemType == PBCommonItem.ItemType.Frame);
        var label = MasterManager.ProfileLabelInfoMaster.Records.Keys.Last();
        var look = new JsonAvatarInfo { skinColor = 3 };
        ServerDataSave.UpdateJson(new JsonFollowProfile
        {
            profileInfoList = [.. new[] { "71", "oops", self, "72" }.Select(id => new JsonProfileInfo
            {
                playerId = id,
                playerName = "P" + id,
                avatarInfo = look,
                favoInfo = new() { frameItemInfoId = frame.ItemInfoId },
                profileLabelSettingInfoList = [new() { settingNo = 1, profileLabelInfoId = label }],
            })],
        }, "FollowProfileList");
        // Only 71 has favour points here, which is why 72 is expected with -1 below.
        ServerDataSave.UpdateJson(new JsonFollowFavo { followFavoList = [new() { id = "71", favo = 5 }] }, "FollowFavo");
        var avatars = OpenHome().getAvatars();
        Assert.Equal(PlayerController.PlayerId, avatars[0].PlayerId);
        // Sorting makes the check independent of which of the two followed players got the first
        // place.
        Assert.Equal([(71L, 5), (72L, -1)], avatars.Skip(1).Take(2).Select(avatar => (avatar.PlayerId, avatar.FavoPoint)).Order());
        // Behind the player and the two followed ones, seven different ids must come from the
        // table of townspeople. Counting distinct ids would expose one who stands there twice.
        Assert.Equal(7, avatars.Skip(3).Select(avatar => (int)avatar.PlayerId).Distinct().Count(MasterManager.RandomAvatarMaster.Records.ContainsKey));
        Assert.All(avatars.Skip(1).Take(2), avatar =>
        {
            Assert.Contains(avatar.Object.GetAllInChildren<UIImage>(includeInactive: true), image => image.Sprite?.Name == frame.ImageAsset);
            Assert.Contains(avatar.Object.GetAllInChildren<ZRNProfileLabelItem>(includeInactive: true), item => item.Model?.Id == label);
            // The expected look is built from the same data by the offline path and compared as a
            // whole, so a lost part of the look fails here.
            AvatarContext? expected = null;
            AvatarContext.SetOffline(ref expected, look);
            Assert.True(LookOnSquare(avatar.PlayerId)!.IsEquals(expected));
        });
        Assert.All(avatars.Skip(3), avatar =>
        {
            AvatarContext? expected = null;
            AvatarContext.SetOfflineNpc(ref expected, (int)avatar.PlayerId);

            // Without the colours that an outfit covers.
            Assert.Equal(expected.ToAvatarInfo(), LookOnSquare(avatar.PlayerId)!.ToAvatarInfo());
        });
    }

    [Fact]
    public void What_a_player_does_is_read_only_over_themselves()
    {
        var visitor = OpenHome().getAvatars()[1];
        var (sign, body) = (visitor.Object.Find("Walk/Status/StatusWindowRoot")!, visitor.Object.Find("Walk/Body")!);
        visitor.SetStatusWindow(TeamPlayerStatus.SongSelect);
        // Hiding runs first and showing second, so the avatar ends up visible again.
        foreach (var effect in (Func<Task>[])[visitor.HideWithEffectAsync, visitor.ShowWithEffectAsync])
        {
            var playing = effect();
            // The assertion sits inside the condition, so it is repeated while the effect runs. A
            // sign that outlived its body for a moment would be missed by a check at the end.
            Until(() =>
            {
                Assert.Equal(body.IsActive, sign.IsActive);
                return playing.IsCompleted;
            }, "the effect");
        }

        // Sign and body would also agree if both stayed hidden, so the sign must be back at the
        // end.
        Assert.True(sign.IsActive);
    }

    [Fact]
    public void The_longest_messages_fit_into_every_bubble()
    {
        const int longest = 30;
        var avatars = OpenHome().getAvatars();
        foreach (var part in (string[])["W", "歌", "😀", "é😀", "Wow "])
        {
            // The length counts UTF-16 units, not visible characters. A space and 28 units make
            // 29, one below the limit: 28 times "W", but only 14 times "😀", which takes two units.
            // The cut falls between whole emoji there.
            var message = " " + string.Concat(Enumerable.Repeat(part, longest))[..(longest - 2)];
            avatars[0].SetChatWindow(message, true);
            avatars[1].SetChatWindow(message, false);
            Seconds(0.5);
            // The pictures are the result of this test, one for each kind of text, with the own
            // bubble and a visitor's side by side in time.
            Picture("bubble " + part.Trim());
        }
    }

    [Fact]
    public void Everybody_walks_and_those_in_front_are_drawn_last()
    {
        var avatars = OpenHome().getAvatars();
        var start = avatars.Select(avatar => avatar.AnimationRootY).ToList();
        var walkers = new HashSet<int>();
        for (var second = 0; second < 20; second++)
        {
            Seconds(1);
            // An avatar counts as a walker once any of the twenty samples finds it away from its
            // starting height, even if it returns later.
            walkers.UnionWith(Enumerable.Range(0, avatars.Count).Where(i => avatars[i].AnimationRootY != start[i]));
            // Siblings are drawn in their order, so heights must fall along it: whoever stands
            // lower is nearer and comes later. One unit of slack allows for movement since the
            // last sorting; 120 before 120.5 passes, 120 before 122 does not.
            var heights = avatars.OrderBy(avatar => avatar.Transform.SiblingIndex).Select(avatar => avatar.AnimationRootY).ToList();
            Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.True(pair.First >= pair.Second - 1));
            var bodies = Enumerable.Range(0, avatars.Count).OrderBy(i => avatars[i].Transform.SiblingIndex).Select(i => Find<Canvas>($"Avatar{i}/Body").Order);
            // The canvases of the bodies must follow the same order without gaps. With N avatars
            // the range runs from -N to -1, so all bodies stay below order 0.
            Assert.Equal(Enumerable.Range(-MaxAvatarNum, MaxAvatarNum), bodies);
        }

        Assert.Equal(MaxAvatarNum, walkers.Count);
    }

    [Fact]
    public void An_avatar_stays_upright_when_it_stops_in_the_middle_of_a_step()
    {
        OpenHome();
        var figure = ZRNAvatarManager.Instance.GetAvatarController(0)!;
        var body = figure.Transform.FindBelow("Base")!.Object.Find("Body")!.Transform;
        var mostTilt = 0f;
        // Angles wrap at 360, so 357 has to count as a tilt of 3. The remainder gives -3 for it,
        // and the absolute value does the rest. Watching each frame catches a swing that is over
        // before the test looks again.
        using var watching = Loop.Current.On(FrameStep.EndOfFrame, () => mostTilt = Math.Max(mostTilt, Math.Abs(float.Ieee754Remainder(body.LocalAngles.Z, 360))));
        // Stopping has to hit a step at 2 to 5 degrees below a full turn. From there, turning back
        // to 0 by the long way would pass through 180 and break the limit of 10.
        Until(() => body.LocalAngles.Z is > 355 and < 358, "a step that leans to the right");
        figure.StartAnim(AnimationType.Normal, isKeep: false);
        Seconds(0.5);
        Assert.InRange(mostTilt, 0, 10);
    }

    [Fact]
    public void A_standing_avatar_is_not_animated_until_it_acts()
    {
        var home = OpenHome();
        var body = ZRNAvatarManager.Instance.GetAvatarController(0)!;
        Until(() => !body.IsMoving, "the rest");
        home.Players.SetAnimetion(PlayerController.PlayerId, 2);
        // The second call names an animation that must not displace the first: the check below
        // still expects the one started with 2.
        home.Players.SetAnimetion(PlayerController.PlayerId, 99);
        Seconds(0.2);
        Assert.True(body.IsAnimationPlaying(AnimationType.Anim2));
        // Acting wakes the figure only for a while; it has to come to rest again by itself.
        Until(() => !body.IsMoving, "the next rest");
    }

    [Fact]
    public void A_name_is_shown_as_it_was_typed_and_the_own_marker_stays()
    {
        var home = OpenHome();
        // The player is on the square already, so this call renames the existing avatar. The
        // unclosed tag would vanish from the text if it were read as markup.
        home.Players.AddPlayerAvatar(new PBTeamPlayer { PlayerId = PlayerController.PlayerId, PlayerName = "<b>Mo" });
        home.Players.ResetSelfAvatarStatuses();
        var frame = home.Object.Scene!.Roots.SelectMany(root => root.GetAllInChildren<ZRNAvatarFrame>()).Single(frame => frame.PlayerId == PlayerController.PlayerId);
        var texts = frame.Object.GetAllInChildren<RichText>().ConvertAll(text => text.PlainText);
        // The name stands in two texts of the frame, and both must show the tag literally. The own
        // marker has to survive the renaming and the reset.
        Assert.Equal(2, texts.Count(text => text == "<b>Mo"));
        Assert.Contains(MasterManager.GetText("TXT_UI@General_You"), texts);
    }

    [Fact]
    public void A_leaving_player_frees_the_slot_at_once_and_the_last_call_wins()
    {
        var home = OpenHome();
        var slot = home.getAvatars()[4];
        // The square is full at this point, so the newcomer gets no slot and the index is -1.
        // Removing the player themselves must change nothing either.
        home.Players.AddPlayerAvatar(new PBTeamPlayer { PlayerId = 50, PlayerName = "Late" });
        home.Players.RemovePlayerAvatar(PlayerController.PlayerId);
        Assert.Equal((-1, true), (home.Players.GetPlayerAvatarIndex(50), home.GetSelfHomeMenuAvatar()!.IsUsing));

        home.Players.RemovePlayerAvatar(slot.PlayerId);
        Assert.True(slot.IsPlayingAnyInOutEffect);
        // The slot is given away while the leaving effect still plays. The index is 4 at once, but
        // the body stays hidden until the newcomer's turn.
        home.Players.AddPlayerAvatar(new PBTeamPlayer { PlayerId = 50, PlayerName = "Late" });
        Assert.Equal((4, false), (home.Players.GetPlayerAvatarIndex(50), IsShown("Avatar4/Body")));
        Seconds(2);
        // Adding an id that is present updates it in place: the new name and status show, and no
        // entrance is played again.
        home.Players.AddPlayerAvatar(new PBTeamPlayer { PlayerId = 50, PlayerName = "Renamed", TeamPlayerStatus = TeamPlayerStatus.SongPrep });
        Assert.Equal(("Renamed", false, true), (slot.PlayerName, slot.IsPlayingAnyInOutEffect, IsShown("Avatar4/StatusWindowRoot")));

        slot.SetChatWindow("first", false);
        Seconds(6);
        // The first message had six seconds before the second arrives, so this also covers a
        // bubble used again. Its tag must be shown as text.
        slot.SetChatWindow("<b>second", false);
        Seconds(6);
        Assert.Equal("<b>second", Text("Avatar4/ChatWindowText"));
        Picture("home chat");
        home.Players.RemoveAllPlayerAvatars();
        Seconds(1);
        Assert.Equal((false, false), (IsShown("Avatar4/Body"), IsShown("Avatar4/ChatWindowRoot")));
        Seconds(1);
        // Removing everybody spares one avatar, in keeping with the removal of the player that had
        // no effect above.
        Assert.Single(home.getAvatars(), avatar => avatar.Object.ActiveSelf);
    }

    [Fact]
    public void The_chat_s_log_leaves_out_the_muted_and_keeps_its_place_for_who_reads_back()
    {
        const int most = 30;
        var avatars = OpenHome().getAvatars();
        Tap("ChatButton");
        var log = Find<ZRNFreePostRootParam>("FreeChat").ContentsRoot;
        // A chat of its own, writing into the real log, lets the test set the limit of lines to
        // 30.
        var chat = new HomeChat(new HomeAvatars([.. avatars], () => false), log, most);
        avatars[2].SetIsMute(true);
        // Muting and blocking are two separate ways to silence somebody: a flag on the avatar and
        // an entry in the player's list. The avatar's data is set again afterwards, with the block
        // in place.
        PlayerController.Player.PlayerInfoUseCase.AddNewestBlock(avatars[3].PlayerId);
        avatars[3].SetPlayerData(avatars[3].PlayerId, "Blocked", favoValue: 0, frameId: 0, labelInfos: null, showIconIfSelf: true);
        for (var line = 0; line < most; line++)
        {
            Say(avatars[1], $"line {line}.");
            Say(avatars[2], "noise");
            Say(avatars[3], "noise");
        }

        Assert.True(Find<Canvas>("FreeChat").Order > Find<Canvas>("Avatar1/ChatWindowRoot").Order, "what visitors say must not cover the chat");
        // Ninety messages were pushed, thirty from each speaker. Exactly the thirty of the first
        // may remain, so the silenced ones must not use up places either.
        Assert.Equal((most, false), (Texts(log.Object).Count, Texts(log.Object).Exists(text => text.Contains("noise", StringComparison.Ordinal))));
        Wheel("FreeChat/History", 5);
        var read = log.Object.GetAllInChildren<RichText>()[most / 2].Transform;
        var place = read.Position.Y;
        Say(avatars[1], "a new line.");
        Settle();
        // The log is at its limit when the new line comes, and the reader has scrolled back. The
        // row in the middle may move by no more than one unit, or reading would be disturbed.
        Assert.Equal(place, read.Position.Y, 1f);

        void Say(ZRNHomeMenuAvatar speaker, string text) =>
            chat.OnPushChatAdd(new HSChat.HSWSChatPush { ChatObjList = { new PBCommonChat.ChatObject { PlayerId = speaker.PlayerId, ChatMsgType = PBCommonChat.ChatMsgType.Text, ChatMsg = text } } });
    }

    [Fact]
    public void The_home_comes_back_from_a_screen_and_from_the_streaming_links()
    {
        // One of the links gets an address, yet the note about missing addresses is still expected
        // below.
        MasterManager.CommonUrlInfoMaster.Records["LIVE_STREAMB_URL"].Edit(nameof(CommonUrlInfoMasterRecord.URL), "https://example.org/");
        var home = OpenHome();
        Tap("ToStory");
        Assert.Equal((ZRNGrandMenuEnum.StoryList, false), (home.MenuState, IsShown("Decorations")));
        Back();
        Until(() => CanTap("Streaming"), "the home");
        // The decorations were hidden for the stories and must return together with the menu's
        // state, with no dialog left over.
        Assert.Equal((ZRNGrandMenuEnum.Home, true, null), (home.MenuState, IsShown("Decorations"), TopDialog));

        Tap("Streaming");
        Assert.True(IsShown("NoAddressNote"));
        Picture("home streams");
        Back();
        Tap("News");
        Assert.Contains(MasterManager.GetText("TXT_ERR@Network_Offline"), Texts());
        Assert.True(CanTap("ToSongSelect"));
    }

    [Fact]
    public void A_failed_start_uncovers_the_screen_and_offers_a_restart()
    {
        // The error is announced before the home opens, as the start below is made to fail by
        // taking away the player's avatar.
        ExpectError("The home did not start");
        PlayerInfoModel.Get().Profile.Avatar = null!;
        OpenHome();
        // The message alone is not enough: a transition that still covers the screen or a guard
        // that still swallows input would leave the restart out of reach.
        Until(() => NewDialogManager.I.AnyShowingEmergencyDialog && TransitionManager.LastTransition == null, "the message");
        Assert.False(GlobalCanvasManager.Instance!.InputGuard.IsActive);
    }

    /// <summary>
    /// Flags are compared as bits. Having a song in an idle team room adds 0x200F to 0x1200, which
    /// gives 0x320F. The value 0xFFFFFFEF is everything but the bit 0x10, which the cases of deck
    /// editing leave free. The first row shows that without a room nothing is locked while the
    /// group is idle.
    /// </summary>
    [Theory]
    [InlineData(TeamType.Invalid, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.Idle, false, 0u)]
    [InlineData(TeamType.Invalid, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.AllPrepFinish, false, 0xFFFFFFFFu)]
    [InlineData(TeamType.Teamno, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.Idle, false, 0x1200u)]
    [InlineData(TeamType.Teamno, IDRoomSongSeq.Idle, true, LetsPlaySongSeq.Idle, false, 0x320Fu)]
    [InlineData(TeamType.Teamno, IDRoomSongSeq.SongLot, true, LetsPlaySongSeq.Idle, false, 0xFFFFFFFFu)]
    [InlineData(TeamType.Teamno, IDRoomSongSeq.DeckEdit, true, LetsPlaySongSeq.Idle, true, 0xFFFFFFEFu)]
    [InlineData(TeamType.Free, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.Idle, false, 0xFFFFFFFFu)]
    [InlineData(TeamType.Free, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.DeckEdit, false, 0xFFFFFFEFu)]
    [InlineData(TeamType.Free, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.PrepFinish, false, 0xFFFFFFFFu)]
    [InlineData(TeamType.Free, IDRoomSongSeq.Idle, false, LetsPlaySongSeq.PrepFinish, true, 0xFFFFFFEFu)]
    public void A_room_locks_the_controls_by_its_step(TeamType team, IDRoomSongSeq room, bool hasSong, LetsPlaySongSeq group, bool isEditing, uint flags) =>
        Assert.Equal(flags, (uint)new HomeLocks(team, room, hasSong, IsInGroup: true, group, TutorialStep: 0, HasScreenOver: isEditing, IsStageCovered: false).Flags);

    /// <summary>
    /// The state that goes in remembers what was shown. From 3 it falls to 1 with the first notice
    /// at 24 hours or less, stays 1 without another, and falls to 0 with the notice after the end.
    /// From 3 straight past the end it becomes 0 silently. Hours are turned into seconds, so 24
    /// means 86400 against a clock at 0.
    /// </summary>
    [Theory]
    [InlineData(3, true, 25, 3, PrimeAlert.Notice.None)]
    [InlineData(3, true, 24, 1, PrimeAlert.Notice.BeforeEnd)]
    [InlineData(1, true, 2, 1, PrimeAlert.Notice.None)]
    [InlineData(1, false, -1, 0, PrimeAlert.Notice.AfterEnd)]
    [InlineData(3, false, -1, 0, PrimeAlert.Notice.None)]
    public void The_membership_notice_shows_once_before_and_once_after_the_end(int state, bool isPrime, int hoursLeft, int next, PrimeAlert.Notice notice) =>
        Assert.Equal((next, notice), PrimeAlert.Advance(state, isPrime, end: hoursLeft * 3600, now: 0));

    [Fact]
    public void The_plate_of_a_visitor_under_the_pointer_appears_at_once()
    {
        var visitors = OpenHome().getAvatars().Skip(1).ToList();
        Seconds(1);
        // The list is fixed before the first touch, so plates that appear during the loop do not
        // change which visitors are tried.
        foreach (var visitor in visitors.Where(visitor => !HasPlate(visitor)).Take(3).ToList())
        {
            var touch = visitor.Object.GetInChildren<PointedAt>()!;
            touch.OnPointerEnter(new PointerEvent());
            Seconds(0.1);
            // Exactly one plate may show. From the second round on, this also proves that the
            // previous visitor's plate went away when the pointer left.
            Assert.Equal([visitor], visitors.Where(HasPlate));
            touch.OnPointerLeave(new PointerEvent());
        }

        static bool HasPlate(ZRNHomeMenuAvatar visitor) => visitor.Object.GetInChildren<ZRNAvatarFrame>()!.Transform.FindBelow("Plaque")!.Object.ActiveSelf;
    }

    private static ZRNHomeMenuController OpenHome() => Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
}
