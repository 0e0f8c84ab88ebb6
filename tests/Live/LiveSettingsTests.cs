/*
 * Checks what a player hears and which keys the game listens to, using the game's own settings
 * asset, sound table and note bank. The sound tests load the bank "SE_NOTES" and run frames until
 * it is there, then either call NoteSEController directly or play a short chart through the
 * helpers of LiveFixture. Both ways end at AudioSystem.Current.Playbacks, where the started cues
 * are read back. The last test needs no sound and works out a lead time from the clock's tempo.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Vay.Ingame.SE;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Tempolane.Tests.Live;

public sealed class LiveSettingsTests : LiveFixture
{
    [Fact]
    public void The_file_tunes_the_live()
    {
        var settings = Assets.Get<IngameSettingsAsset>("IngameSettings")!;
        Assert.Contains(Key.F, settings.Keys.Left);
        // Two overlaps are joined into one list: tap keys shared by both hands and flick keys
        // shared by both hands. A key may still serve as tap and flick of the same hand, as that
        // pair is not compared.
        Assert.Empty(settings.Keys.Left.Intersect(settings.Keys.Right).Concat(settings.Keys.LeftFlick.Intersect(settings.Keys.RightFlick)));

        // Every sound of the table is one that the game has, and the table is the usual one.
        var (table, usual) = (settings.NoteSETableAsset!, new NoteSETableAsset());
        usual.SetDefault();
        // The bank is searched as text, so a cue counts as present when its exact name stands in a
        // name attribute.
        var bank = File.ReadAllText(Assets.FindFile("SE_NOTES.bank.xml")!);
        foreach (var type in Enum.GetValues<NoteSEType>())
        {
            foreach (var hand in Enum.GetValues<InputType>())
            {
                var cue = table.FindSECueId(type, hand, Grade.Great);
                Assert.Contains($"name=\"{cue}\"", bank);
                Assert.Equal(cue, usual.FindSECueId(type, hand, Grade.Great));
                // A miss has no sound, and the table says so with an empty string, not with null.
                Assert.Equal("", table.FindSECueId(type, hand, Grade.Miss));
            }
        }
    }

    /// <summary>Bells ring in the bells' song; a song without sounds of its own has the usual ones.</summary>
    [Theory]
    [InlineData(101600, "SE_Notes_JudgementByPitch_101600")]
    [InlineData(0, "SE_Notes_JudgementByPitch")]
    public void Hits_follow_the_tune_with_the_sound_of_their_song(int song, string cue)
    {
        var sound = new SceneObject("Sound").Add<SoundManager>();
        sound.LoadBank("SE_NOTES");
        RunFrames.Until(() => sound.IsBankLoaded("SE_NOTES"), "the note sounds");
        var hits = new NoteSEController();
        hits.Init(Assets.Get<IngameSettingsAsset>("IngameSettings")!.NoteSETableAsset, song);

        // Either hand falls back to the left cue. The hit comes first and the pitched judgement
        // second, and the comparison keeps that order.
        hits.PlayNoteAndJudgementByPitchSE(NoteSEType.Tap, InputType.Either, Grade.Perfect, TempoCodeAsset.Pitch.C4);
        Assert.Equal(["SE_Notes_TapHit_Left", cue], AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Name));
    }

    /// <summary>
    /// Sound needs both conditions, notes shown and the live not merely watched, so the third row
    /// is silent although its notes are shown.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void Notes_that_are_hidden_or_only_watched_are_silent(bool showsNotes, bool isWatched, bool sounds)
    {
        var sound = new SceneObject("Sound").Add<SoundManager>();
        sound.LoadBank("SE_NOTES");
        RunFrames.Until(() => sound.IsBankLoaded("SE_NOTES"), "the note sounds");
        var hits = new NoteSEController();
        hits.Init(Assets.Get<IngameSettingsAsset>("IngameSettings")!.NoteSETableAsset, terms: new LiveTerms { IsWatched = isWatched });
        hits.AreNotesShown = showsNotes;
        hits.PlayNoteAndJudgementByPitchSE(NoteSEType.Tap, InputType.Either, Grade.Perfect, TempoCodeAsset.Pitch.C4);
        Assert.Equal(sounds, AudioSystem.Current.Playbacks.Any());
    }

    /// <summary>Notes that sound by themselves do so whatever the hands do; otherwise the end is heard when it was held.</summary>
    [Theory]
    [InlineData(NoteSEPlayMethod.Casual, "2 F+, 3.2 F-", 1)]
    [InlineData(NoteSEPlayMethod.Classic, "2 F+, 3.2 F-", 1)]
    [InlineData(NoteSEPlayMethod.Classic, "2 F+, 2.5 F-", 0)]
    [InlineData(NoteSEPlayMethod.AutoJust, "2 F+, 3.2 F-", 1)]
    [InlineData(NoteSEPlayMethod.AutoJust, "2 F+, 2.5 F-", 1)]
    public void The_end_of_a_held_note_is_heard_once(NoteSEPlayMethod method, string hands, int sounds)
    {
        // The live finds its settings through this static property, so it is set before the live
        // is built.
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings")!;
        var sound = new SceneObject("Sound").Add<SoundManager>();
        sound.LoadBank("SE_NOTES");
        RunFrames.Until(() => sound.IsBankLoaded("SE_NOTES"), "the note sounds");
        var live = Live(Chart("Hold 2 1, Tap 9"));
        live.NoteSEPlayMethod = method;
        // The run stops at 3.05, just after the hold from 2 to 3 has ended and before the release
        // at 3.2. In those rows the key is thus still down at the end, while a release at 2.5
        // comes too early for Classic.
        Play(live, 60, Hands(hands), until: 3.05);
        Assert.Equal(sounds, AudioSystem.Current.Playbacks.Count(playback => playback.Cue.Name == "SE_Notes_HoldEnd_Left"));
    }

    /// <summary>
    /// One second stays 1 whatever the tempo, while one beat at 120 beats a minute lasts 60 / 120 =
    /// 0.5 seconds.
    /// </summary>
    [Theory]
    [InlineData(true, 1f, 60, 1f)]
    [InlineData(false, 1f, 120, 0.5f)]
    public void The_lead_time_is_in_beats_or_seconds(bool asSecond, float leadTime, float tempo, float seconds)
    {
        Clock.Initialize(0, tempo, 4, 4);
        var settings = new IngameSettingsAsset { AsSecond = asSecond, LeadTime = leadTime };
        Assert.Equal(seconds, settings.GetLeadTimeSecond(Clock));
    }
}
