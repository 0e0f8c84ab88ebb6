/*
 * Opens single components of the song select scene and calls their methods directly, then checks
 * the controls around them. Open hands back the component under test: the cover for a starting
 * live, the tickets, the filter bar or the stage behind the songs. Models and master records are
 * edited in place, so a component shows a change only after it has been told to set itself up or
 * show again. Small local functions repeat that step and read the result.
 */
using PBCommonEvent;
using SkiaSharp;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Screens;

/// <summary>The parts of the song select, each driven by itself on its real place.</summary>
public sealed class SongSelectPartsTests : ScreenFixture
{
    private const int Song = 100500;

    [Fact]
    public void A_starting_live_locks_the_header_until_it_is_given_up_or_the_screen_goes()
    {
        var cover = Open<LiveStartCover>("ZRNSongSelect");
        cover.ShowIDRoomWait(true);
        cover.LockScreen(true);
        cover.TellMatching();
        Settle();
        // The wait for the room was switched on first, yet it stays hidden: the lock with its
        // loading sign takes precedence.
        Assert.Equal((false, false, true, false), (CanTap("BackButton"), CanTap("SelectButton"), IsShown("Loading"), IsShown("IdRoomWaitRoot")));
        cover.ShowIDRoomWait(false);
        cover.LockScreen(false);
        Settle();
        Assert.Equal((true, true, false), (CanTap("BackButton"), CanTap("SelectButton"), IsShown("Loading")));

        // The next start does not begin with the words of the last one.
        cover.LockScreen(true);
        Assert.Equal(MasterManager.GetText("TXT_UI@General_Waiting"), Text("Loading/Label"));
        // The component goes while its lock is still on, so it has to release the header itself,
        // or the back button would stay dead.
        cover.DestroyComponent();
        Settle();
        Assert.True(Find<UIButton>("BackButton").CanAct);
    }

    [Fact]
    public void Only_a_running_collaboration_shows_a_ticket_of_its_own()
    {
        var tickets = Open<SongTickets>("ZRNSongSelect");
        var (theme, songs, sound) = (MasterManager.EventMaster.Records[2], MasterManager.SongInfoMaster.Records, MasterManager.SongSoundMaster.GetRecord(Song, SongSoundMaster.DefaultVocalIndex)!);
        theme.Edit(nameof(theme.EventType), EventType.Collabo);
        sound.Edit(nameof(sound.OpenItemInfoId), SongTickets.NormalSongTicketItemId);
        UseFakeServer();
        ItemModel.Get(SongTickets.NormalSongTicketItemId).count = 7;
        // Type, ticket item and running event are in place and only the song's own mark is
        // missing. The steps below add it and then take away one condition at a time, the type and
        // the running time, and each must hide the ticket again.
        Assert.Equal((0, false), Ticket());
        songs[Song].Edit("IsCollab", true);
        Assert.Equal((SongTickets.NormalSongTicketItemId, true), Ticket());
        Assert.Equal("7", Text("CollaborationTicket/Value"));
        theme.Edit(nameof(theme.EventType), EventType.Story);
        Assert.Equal((0, false), Ticket());
        theme.Edit(nameof(theme.EventType), EventType.Collabo);
        // After fifty years the event is over, although its type is right again.
        GameHttp.I.UpdateServerTime(Noon.AddYears(50).ToUnixTimeSeconds());
        Assert.Equal((0, false), Ticket());

        (int, bool) Ticket()
        {
            tickets.Setup(EventModel.Get(2));
            return (tickets.CollaborationSongTicketItemId, IsShown("CollaborationTicket"));
        }
    }

    [Fact]
    public void Lifting_the_filter_lifts_every_kind_and_keeps_the_order()
    {
        var bar = Open<SongFilterBar>("ZRNSongSelect");
        var (setting, plain) = (SongFilterModel.Get(), Mark());
        // The filters pile up over the rounds: the first begins with none, the later ones with
        // those already added. The mark must therefore agree with isFiltered before each step and
        // differ from the plain colour after it.
        foreach (var filter in new Action[] { () => setting.HeroFilter.Add(1), () => setting.AttributeColorFilter.Add(1), () => setting.ConditionFilter.Add(SongSelectConditionType.Favorite) })
        {
            bar.Show(setting);
            Assert.Equal(setting.isFiltered, Mark() != plain);
            filter();
            bar.Show(setting);
            Assert.NotEqual(plain, Mark());
        }

        setting.SortOrder = SongSelectSortOrder.Descending;
        bar.OnSettingChanged!();
        Settle();
        Tap("ClearFilterButton");
        // Clearing empties all three filters but leaves the order descending, which does not count
        // as a filter.
        Assert.Equal((false, SongSelectSortOrder.Descending, plain), (setting.isFiltered, setting.SortOrder, Mark()));

        Color Mark() => Find<Plate>("FilterButton").Color;
    }

    [Fact]
    public void The_ground_has_the_colours_of_the_song_that_was_chosen_last_also_after_practice()
    {
        var stage = Open<SongStage>("ZRNSongSelect?song=100100");
        var first = ColorOf(100100);
        // The two songs must differ clearly, or the comparisons with a limit of 2 further down
        // would prove nothing.
        Assert.True(Distance(first, ColorOf(100200)) > 4);

        // This picture has to be loaded, that of the next song is there at once.
        stage.Show(101100);
        // Both calls come before the next frame, so the picture of the first song arrives when the
        // second has already been chosen. It must not replace the newer one.
        stage.Show(100100);
        Loop.Current.RunFrame();
        Seconds(1);
        Assert.True(Distance(first, Color()) <= 2);

        stage.SetIsPractice(true);
        var room = Ground().Sprite;
        ColorOf(100100);
        // In practice the ground keeps the picture of the room even when a song is shown, but the
        // stage has to remember that song for the moment practice ends.
        Assert.Same(room, Ground().Sprite);
        stage.SetIsPractice(false);
        Assert.True(Distance(first, Color()) <= 2);

        // A surprise keeps its hero to itself.
        ColorOf(0);
        // The tint is kept here and compared only after a known song is shown, so one assertion
        // covers both hiding the hero and bringing it back.
        var hidden = Find<UIImage>("HeroFigure").Color;
        ColorOf(100100);
        Assert.Equal((Tempolane.Engine.Color.White, true), (Find<UIImage>("HeroFigure").Color, hidden != Tempolane.Engine.Color.White));

        SKColor ColorOf(params int[] songs)
        {
            Array.ForEach(songs, stage.Show);
            Seconds(1);
            return Color();
        }

        static Image Ground() => Find<Image>("Backdrop/Picture");

        static SKColor Color()
        {
            using var pixel = new SKBitmap(1, 1, SKColorType.Rgba8888, SKAlphaType.Opaque);
            // Shrinking the whole picture to one pixel gives roughly its mean colour, which is
            // enough to tell the songs apart without comparing images.
            Ground().Sprite!.Texture.Image.ScalePixels(pixel.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return pixel.GetPixel(0, 0);
        }

        // The differences of the three channels are added up, from 0 to 765: (10, 20, 30) and (11,
        // 20, 29) are 2 apart, just inside the limit for equal colours.
        static int Distance(SKColor one, SKColor other) => Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue);
    }
}
