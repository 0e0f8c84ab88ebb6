/*
 * Tests how the game lives with sound cards that vanish, hang, crackle or go unheard. Most tests
 * drive an OutputWatch in simulated time: Watch creates it without a card, WaitForCard lets Open
 * hand out a FakeCard, a test changes that card's State, and Pass moves the time on while Cut
 * events are counted. The rest feed StallWatch, BlockSize and GapWatch directly with invented
 * counts. Cards are opened and closed in the background, so some waits also need real time.
 */
using System.Diagnostics;
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

public sealed class OutputWatchTests : IDisposable
{
    private readonly SoundFolder _sounds = new();
    /// <summary>
    /// Each card that Open has handed out, in order and including closed ones; the last is the
    /// newest.
    /// </summary>
    private readonly List<FakeCard> _cards = [];
    /// <summary>
    /// The texts that the watch gives for the next start, newest last.
    /// </summary>
    private readonly List<string> _remembered = [];
    /// <summary>
    /// Whether Open finds a card. Watch clears it and WaitForCard sets it.
    /// </summary>
    private bool _hasCard = true;
    /// <summary>
    /// The state with which new cards begin.
    /// </summary>
    private DeviceHealth _health;
    /// <summary>
    /// Simulated seconds, moved on only by the tests and never back.
    /// </summary>
    private double _now;

    public OutputWatchTests() => BackgroundWork.Begin();

    public void Dispose() => _sounds.Dispose();

    [Fact]
    public void Music_goes_on_where_it_was_when_a_lost_card_comes_back()
    {
        using var watch = Watch();
        var cuts = 0;
        watch.Cut += () => cuts++;
        Pass(watch, 0.1);
        Assert.Empty(_cards);
        _hasCard = true;
        WaitForCard(watch, 1);

        var cue = _sounds.Sine("a.ogg", 2).Bank("B", "<Cue name='a' file='a.ogg' loop='true' />").Load("B").Find("a")!;
        var music = new AudioPlayer(_sounds.Audio).Play(cue);
        _sounds.WaitUntil(() => music.Status == PlaybackStatus.Playing);
        _sounds.Step(0.5, frames: 5);
        var heard = music.Time;
        // Five steps of 0.5 s. The file lasts 2 s, so the time counts on through the loop.
        Assert.Equal(2.5, heard, 2);

        _sounds.Audio.IsSongPlaying = true;
        _hasCard = false;
        _cards[0].State = new DeviceHealth(IsLost: true, IsStuck: false, IsUnheard: false, Gaps: 0, IsServer: true);
        Pass(watch, 0.1);
        // A silent device takes over at once, and the song that was playing is reported as cut.
        Assert.Equal((true, 1), (_sounds.Audio.Device is SilentAudioDevice, cuts));
        // The change of device itself must not move the music.
        Assert.Equal(heard, music.Time, 2);
        _sounds.Step(0.1);
        _sounds.Step(0.4);
        _hasCard = true;
        WaitForCard(watch, 2);
        _sounds.Step(0.1);
        // The music ran on silently for 0.5 s and then for 0.1 s on the new card.
        Assert.InRange(music.Time, heard + 0.4, heard + 0.7);
        // Still one cut: the card's return is not reported.
        Assert.Equal((PlaybackStatus.Playing, 1, true), (music.Status, cuts, _cards[0].IsClosed));
    }

    [Fact]
    public void A_card_that_crackles_gets_larger_blocks_after_the_song_and_at_the_next_start()
    {
        using var watch = Watch();
        WaitForCard(watch, 1);
        _sounds.Audio.IsSongPlaying = true;
        Pass(watch, 0.1);
        Pass(watch, 20);
        // Gaps is a running total, so this is one new gap each second.
        for (var gaps = 1; gaps <= 5; gaps++)
        {
            _cards[0].State = new DeviceHealth(IsLost: false, IsStuck: false, IsUnheard: false, gaps, IsServer: true);
            Pass(watch, 1);
        }

        (_sounds.Audio.IsSongPlaying, _sounds.Audio.IsSongReady) = (false, true);
        // No song plays any more, but one is ready, and that also holds the exchange back.
        Pass(watch, 1);
        _sounds.Audio.IsSongReady = false;
        _cards[0].State = _cards[0].State with { IsUnheard = true };
        Pass(watch, 5);
        // A card that nobody hears is not exchanged either, even after five seconds.
        Assert.False(_cards[0].IsClosed);
        _cards[0].State = _cards[0].State with { IsUnheard = false };
        WaitForCard(watch, 2);
        // One step up, from 512 to 1024, and the next start is to begin with that as well.
        Assert.Equal([512, 1024], _cards.Select(card => card.Block));
        Assert.Equal(1024, BlockSize.Parse(_remembered[^1]).Frames);
    }

    /// <summary>A sound server hangs in a song, or just before one, while the card is changed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_song_that_nobody_hears_is_reported_once(bool hangsInSong)
    {
        using var watch = Watch();
        var cuts = 0;
        watch.Cut += () => cuts++;
        WaitForCard(watch, 1);
        Pass(watch, 20);
        // Either the card is only stuck, or it is lost and stuck at once.
        _cards[0].State = new DeviceHealth(IsLost: !hangsInSong, IsStuck: true, IsUnheard: false, Gaps: 0, IsServer: true);
        // From here on, closing the card blocks until Hang is set.
        _cards[0].Hang.Reset();
        Pass(watch, 0.1);
        // Without a song there is nothing to report yet.
        Assert.Equal(0, cuts);
        _sounds.Audio.IsSongPlaying = true;
        Pass(watch, 0.5);
        // A stuck card is reported within half a second of the song's start. For a lost one the
        // watch still waits for a replacement.
        Assert.Equal(hangsInSong ? 1 : 0, cuts);
        Pass(watch, 0.6);
        Pass(watch, 5);
        // By now both cases are reported, and the further seconds of silence add nothing.
        Assert.Equal(1, cuts);

        _cards[0].State = default;
        _cards[0].Hang.Set();
        // The stuck card has recovered and is kept, so one card is enough; the lost one is
        // replaced by a second.
        WaitForCard(watch, hangsInSong ? 1 : 2);
        Pass(watch, 1);
        _cards[^1].State = new DeviceHealth(IsLost: false, IsStuck: true, IsUnheard: false, Gaps: 0, IsServer: true);
        Pass(watch, 1);
        // Once sound has returned, a new stall is a new cut.
        Assert.Equal(2, cuts);
    }

    /// <summary>A server goes on playing when the only headphones are unplugged.</summary>
    [Fact]
    public void A_song_that_loses_the_last_output_is_reported_but_not_one_that_began_without()
    {
        using var watch = Watch();
        var cuts = 0;
        watch.Cut += () => cuts++;
        // The card opens unheard, so the song begins without an output.
        _health = new DeviceHealth(IsLost: false, IsStuck: false, IsUnheard: true, Gaps: 0, IsServer: true);
        WaitForCard(watch, 1);
        _sounds.Audio.IsSongPlaying = true;
        // Only the change from heard to unheard counts: nothing at the start, then one report for
        // each loss.
        foreach (var (hasOutput, expected) in new[] { (false, 0), (true, 0), (false, 1), (true, 1), (false, 2) })
        {
            _cards[0].State = _health with { IsUnheard = !hasOutput };
            Pass(watch, 1);
            Assert.Equal(expected, cuts);
        }

        // Unplugged while no song plays: the player reads it when one begins or goes on.
        foreach (var (hasOutput, isPaused, expected) in new[] { (true, true, 2), (false, true, 2), (false, false, 3), (false, true, 3), (false, false, 3) })
        {
            _cards[0].State = _health with { IsUnheard = !hasOutput };
            _sounds.Audio.IsSongPlaying = !isPaused;
            Pass(watch, 1);
            Assert.Equal(expected, cuts);
        }
    }

    /// <summary>Without a sound server the card itself goes, and no other one takes its place.</summary>
    [Fact]
    public void A_card_that_is_lost_before_a_song_is_reported_when_the_song_begins()
    {
        using var watch = Watch();
        var cuts = 0;
        watch.Cut += () => cuts++;
        WaitForCard(watch, 1);
        _hasCard = false;
        _cards[0].State = new DeviceHealth(IsLost: true, IsStuck: false, IsUnheard: false, Gaps: 0, IsServer: false);
        // Two simulated seconds without a song; the short sleeps give background work real time to
        // look for a card in vain.
        for (var i = 0; i < 20; i++)
        {
            Pass(watch, 0.1);
            Thread.Sleep(5);
        }

        Assert.Equal(0, cuts);
        _sounds.Audio.IsSongPlaying = true;
        // How long the search takes in real time is open, so small steps are repeated until the
        // cut arrives, for at most 20 s.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Pass(watch, 0.01);
            return cuts == 1;
        }, 20000));
        Pass(watch, 3);
        // The silence goes on, but the song was already reported.
        Assert.Equal(1, cuts);
    }

    [Fact]
    public void A_lost_card_is_closed_when_the_outputs_have_settled()
    {
        using var watch = Watch();
        WaitForCard(watch, 1);
        _cards[0].State = new DeviceHealth(IsLost: true, IsStuck: false, IsUnheard: false, Gaps: 0, IsServer: true, Moves: 1);
        Pass(watch, 0.9);
        // While Moves tells of changing outputs, the lost card is still in use after 0.9 s.
        Assert.Equal(_cards[0], _sounds.Audio.Device);
        WaitForCard(watch, 2);
        Assert.True(_cards[0].IsClosed);
    }

    [Fact]
    public void A_fault_while_a_card_opens_is_logged_and_does_not_pass_for_a_missing_card()
    {
        using var log = new LogRecorder();
        // Built without Watch, since here the opening function has to throw.
        using var watch = new OutputWatch(_sounds.Audio, BlockSize.Parse(null), _ => throw new IOException("the driver is broken"), _remembered.Add);
        watch.Begin(0);
        // Exactly one line, with the exception's own text.
        Assert.Contains("the driver is broken", Assert.Single(log.Lines));
    }

    /// <summary>A song's scene takes its time to open, and the next card is there before its second frame.</summary>
    [Fact]
    public void A_change_of_cards_in_long_frames_is_no_silence()
    {
        using var watch = Watch();
        var cuts = 0;
        watch.Cut += () => cuts++;
        WaitForCard(watch, 1);
        _cards[0].State = new DeviceHealth(IsLost: true, IsStuck: false, IsUnheard: false, Gaps: 0, IsServer: true);
        // The old card cannot finish closing, so the next one has to wait through the 5.1 s that
        // follow.
        _cards[0].Hang.Reset();
        Pass(watch, 0.1);
        Pass(watch, 5);
        _sounds.Audio.IsSongPlaying = true;
        _cards[0].Hang.Set();
        Assert.True(SpinWait.SpinUntil(() => _cards[0].IsClosed, 20000));
        // Each frame lasts 2 s. Finish deals with the background work between frames, so the new
        // card is found within a few of them.
        while (_sounds.Audio.Device != _cards[^1])
        {
            watch.Update(_now += 2);
            BackgroundWork.Finish();
        }

        // The length of a frame must not be taken for silence that the player has heard.
        Assert.Equal((2, 0), (_cards.Count, cuts));
    }

    [Fact]
    public void A_sound_server_that_hangs_lets_the_game_close()
    {
        // No using here, as Dispose is the call under test.
        var watch = Watch();
        WaitForCard(watch, 1);
        _cards[0].Hang.Reset();
        var waited = Stopwatch.StartNew();
        watch.Dispose();
        // Real seconds: closing the game may wait for the card, but not without end.
        Assert.InRange(waited.Elapsed.TotalSeconds, 0, 10);
        // Lets the card's own Dispose end, which may still be waiting.
        _cards[0].Hang.Set();
    }

    /// <summary>An output may sleep when it is opened, and when the game goes on after a halt at second 20.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1.5, 3)]
    [InlineData(10, 11)]
    [InlineData(21, 23)]
    [InlineData(30, 31)]
    public void A_card_that_takes_nothing_for_a_second_is_stuck(double hangsAt, double stuckAt)
    {
        var watch = new StallWatch();
        for (var frame = 0; frame < 60 * 40; frame++)
        {
            var time = frame / 60.0;
            // The halt: no counts are observed, and the watch is restarted in each frame.
            if (time is >= 15 and < 20)
            {
                watch.Restart();
                continue;
            }

            // The output sleeps until second 1 after opening and until 21.5 after the halt. Its
            // count stands still until then.
            var sleep = time < 15 ? 1 : 21.5;
            // The count follows the time up to hangsAt and then stops. The watch's clock begins at
            // 1000, so it may not rely on starting from 0.
            watch.Observe(1000 + time, (long)(48000 * Math.Max(sleep, Math.Min(time, hangsAt))));
            if (watch.Seconds > 1)
            {
                // Hangs at 0 and at 1.5 are both expected at 3, but one at 10 already at 11:
                // shortly after a start or a restart, standing still is tolerated for longer.
                Assert.Equal(stuckAt, time, 0.03);
                return;
            }
        }

        Assert.Fail("never stuck");
    }

    /// <summary>
    /// A usable text has a block size and a second number that is not negative; a third is ignored.
    /// Null, an empty text, a missing number, the size 1000 and one too large for an int all fall
    /// back to 512.
    /// </summary>
    [Theory]
    [InlineData(null, 512)]
    [InlineData("", 512)]
    [InlineData("2048 1", 2048)]
    [InlineData("2048 1 2", 2048)]
    [InlineData("2048 -1", 512)]
    [InlineData("1000 1", 512)]
    [InlineData("-512 0", 512)]
    [InlineData("9999999999 0", 512)]
    [InlineData("2048", 512)]
    public void What_an_earlier_run_has_left_is_only_believed_when_it_makes_sense(string? memory, int frames) =>
        Assert.Equal(frames, BlockSize.Parse(memory).Frames);

    /// <summary>Each evening is half an hour long, and only blocks of 1,024 frames play without gaps.</summary>
    [Fact]
    public void A_small_block_is_tried_again_but_not_for_ever()
    {
        var memory = "";
        var used = new List<int>();
        for (var evening = 0; evening < 8; evening++)
        {
            var size = BlockSize.Parse(memory);
            used.Add(size.Frames);
            size.Begin();
            var gaps = 0;
            for (var second = 0; second < 2400; second++)
            {
                // The invented card has one new gap each second while its blocks are below 1024.
                gaps += size.Frames < 1024 ? 1 : 0;
                // True means that the size has changed. A new card would be opened then, so Begin
                // is called and the count of gaps starts again.
                if (size.Observe(second, gaps, isServer: true))
                {
                    size.Begin();
                    gaps = 0;
                }
            }

            // Only this text passes from one evening to the next, as between runs of the game.
            memory = size.Memory;
        }

        Assert.Equal(512, used[0]);
        // More than once, so a small block gets another chance; at most three times, so the
        // chances run out.
        Assert.InRange(used.Count(frames => frames < 1024), 2, 3);
        Assert.Equal([1024, 1024, 1024], used[^3..]);
    }

    /// <summary>The next start believes in one step of what crackled while the game was loading.</summary>
    [Theory]
    [InlineData(1.5, false, 512, 512)]
    [InlineData(5, false, 1024, 1024)]
    [InlineData(1.5, true, 1024, 1024)]
    [InlineData(3, true, 2048, 1024)]
    public void One_hiccup_changes_nothing_and_many_make_larger_blocks(double seconds, bool isStarting, int frames, int remembered)
    {
        var size = BlockSize.Parse(null);
        // One more gap every half second. Up to 1.5 s that makes four gaps, which change nothing
        // in normal play but are enough for a step while the game is starting.
        for (var (second, gaps) = (0.0, 1); second <= seconds; (second, gaps) = (second + 0.5, gaps + 1))
        {
            if (size.Observe(second, gaps, isServer: true, isStarting))
            {
                size.Begin();
                gaps = 0;
            }
        }

        // In the last row the size has grown twice, to 2048, but the next start gets only 1024.
        Assert.Equal((frames, remembered), (size.Frames, BlockSize.Parse(size.Memory).Frames));
    }

    [Fact]
    public void An_evening_without_a_gap_is_remembered_once_and_not_in_every_frame()
    {
        var size = BlockSize.Parse(null);
        var memories = new List<string>();
        for (var second = 0; second < 7200; second++)
        {
            size.Observe(second, gaps: 0, isServer: false);
            // Only texts that differ from the one before are kept, so the list counts the changes.
            if (memories.Count == 0 || size.Memory != memories[^1])
            {
                memories.Add(size.Memory);
            }
        }

        // Two hours without a gap bring the block down from 512 to 256.
        Assert.Equal(256, BlockSize.Parse(memories[^1]).Frames);
        Assert.InRange(memories.Count, 2, 6);
    }

    /// <summary>Something else kept the machine busy for one evening. The others are short and have no gaps.</summary>
    [Theory]
    [InlineData(false, 512)]
    [InlineData(true, 1024)]
    public void Blocks_that_grew_for_no_lasting_reason_become_small_again(bool isDrawnByCores, int usual)
    {
        var size = BlockSize.Parse(null, isDrawnByCores);
        Assert.Equal(usual, size.Frames);
        // A gap in each second for ten minutes drives the size up to 4096.
        for (var (second, gaps) = (0, 0); second < 600; second++)
        {
            if (size.Observe(second, ++gaps, isServer: true))
            {
                size.Begin();
                gaps = 0;
            }
        }

        var memory = size.Memory;
        Assert.Equal(4096, BlockSize.Parse(memory, isDrawnByCores).Frames);
        for (var evening = 0; evening < 6; evening++)
        {
            size = BlockSize.Parse(memory, isDrawnByCores);
            for (var second = 0; second < 1000; second++)
            {
                size.Observe(second, gaps: 0, isServer: true);
            }

            memory = size.Memory;
        }

        // Six quiet evenings lead back to the usual size for this way of drawing, and not below
        // it.
        Assert.Equal(usual, BlockSize.Parse(memory, isDrawnByCores).Frames);
    }

    [Fact]
    public void A_game_that_stood_still_finds_its_card_playing()
    {
        var watch = new StallWatch();
        for (var second = 0.0; second < 5; second += 0.02)
        {
            watch.Observe(second, (long)(second * 48000));
        }

        // 239040 frames are 4.98 s of sound, so the count has not moved since the last looks
        // before the halt. The 55 s without a look must not be taken for a stall.
        watch.Observe(60, 239040);
        watch.Observe(60.02, 239040);
        Assert.InRange(watch.Seconds, 0, 0.5);
    }

    /// <summary>A card that is off its rate and sometimes takes a block ahead, seen by stuttering frames.</summary>
    [Theory]
    [InlineData(384, 0)]
    [InlineData(384, 7)]
    [InlineData(768, 4)]
    [InlineData(3072, 0)]
    public void Only_real_gaps_are_counted(int block, int gaps)
    {
        const int rate = 48000;
        var random = new Random(1);
        var watch = new GapWatch(rate, block);
        var lost = 0.0;
        var taken = 0L;
        var next = 15.0;
        for (var time = 0.0; time < 60; time += 0.0167 + (random.NextDouble() * 0.0005) + (random.Next(200) == 0 ? 0.2 : 0))
        {
            // Gaps fall at 15, 20, 25 and so on. With four of them the last is at 30, since 35 is
            // the limit.
            if (time > next && next < 15 + (gaps * 5))
            {
                next += 5;
                // Each gap costs a third of a block: 256 frames of 768, or about 5.3 ms.
                lost += block / 3.0 / rate;
            }

            // For 0.3 s in every three the card is a block ahead, which must not look like a gap
            // when it ends.
            var ahead = time % 3 < 0.3 ? block : 0;
            // The card runs 0.02 % fast and takes thirds of a block. Max keeps the count from
            // falling when the lead ends or time is lost.
            taken = Math.Max(taken, (long)((((time - lost) * rate * 1.0002) + ahead) / (block / 3)) * (block / 3));
            watch.Observe(time, taken);
        }

        Assert.Equal(gaps, watch.Count);
    }

    /// <summary>
    /// Begins without a card, so each test chooses when the first one appears.
    /// </summary>
    private OutputWatch Watch()
    {
        _hasCard = false;
        return new OutputWatch(_sounds.Audio, BlockSize.Parse(null), Open, _remembered.Add);
    }

    /// <summary>
    /// Null tells the watch that there is no card at present.
    /// </summary>
    private FakeCard? Open(int block)
    {
        if (!_hasCard)
        {
            return null;
        }

        var card = new FakeCard(block) { State = _health };
        _cards.Add(card);
        return card;
    }

    /// <summary>
    /// Moves on in frames of at most 0.1 s, the last one ending exactly on time: 0.5 s make about
    /// five updates.
    /// </summary>
    private void Pass(OutputWatch watch, double seconds)
    {
        for (var end = _now + seconds; _now < end;)
        {
            _now = Math.Min(_now + 0.1, end);
            watch.Update(_now);
        }
    }

    /// <summary>
    /// Count includes cards that are closed already. Simulated time passes here too, by half a
    /// second on each round.
    /// </summary>
    private void WaitForCard(OutputWatch watch, int count)
    {
        _hasCard = true;
        // The count is tested first, so the last card is not asked for while the list is empty.
        // The sleep gives the background work real time.
        for (var waited = Stopwatch.StartNew(); _cards.Count < count || _sounds.Audio.Device != _cards[^1]; Thread.Sleep(1))
        {
            Assert.True(waited.Elapsed.TotalSeconds < 20, "no card was opened");
            Pass(watch, 0.5);
        }
    }

    /// <summary>
    /// Keeps time and makes voices through a silent device, while a test sets its health and can
    /// make its closing hang.
    /// </summary>
    private sealed class FakeCard(int block) : IAudioDevice
    {
        private readonly SilentAudioDevice _time = new();

        public int Block => block;
        /// <summary>
        /// Set at first, so Dispose passes; after Reset it blocks until the next Set.
        /// </summary>
        public ManualResetEventSlim Hang { get; } = new(initialState: true);
        public bool IsClosed { get; private set; }
        public DeviceHealth State { get; set; }
        public bool IsPaused { get; set; }
        DeviceHealth IAudioDevice.Health => State;

        public void Update(double now) => _time.Update(now);

        public void Dispose()
        {
            Hang.Wait();
            // Only set after the wait, so a test can see when closing has really ended.
            IsClosed = true;
        }

        void IAudioDevice.Reserve(int voices) => ((IAudioDevice)_time).Reserve(voices);

        IVoice IAudioDevice.CreateVoice(SoundData data, VoiceRange range) => ((IAudioDevice)_time).CreateVoice(data, range);
    }
}
