/*
 * Checks story scripts at two levels: the stories among the assets, and small scripts compiled on
 * the spot to provoke an error. For the stories, AssertExists looks up what a command refers to,
 * while AssertStageFits walks the commands as a player could meet them, following choices and
 * jumps, and keeps count of loaded and shown heroes. Another test requires the sample story to
 * cover the command list, and the last one pins down the fallback values of the configuration.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Tempolane.Tests.Screens;

public sealed class StoryScriptTests : StoryFixture
{
    private const int SampleStory = 99999;

    /// <summary>
    /// The file name without its ending has to be a whole number; int.Parse throws on anything
    /// else.
    /// </summary>
    private static List<int> StoryIds =>
        [.. Assets.FilesEndingWith(StoryFiles.Ending).Select(file => int.Parse(file[..^StoryFiles.Ending.Length], CultureInfo.InvariantCulture))];

    [Fact]
    public void Every_script_names_only_heroes_pictures_sounds_and_texts_that_exist()
    {
        // Both sides are sorted and compared as lists, so a record without a script, a script
        // without a record and a duplicate all fail. The sample story has no record and is
        // therefore added by hand.
        Assert.Equal(MasterManager.StoryInfoMaster.Records.Keys.Append(SampleStory).Order(), StoryIds.Order());
        var config = Assets.Get<ZRNStoryDataConfig>(ZRNStoryPlayer.ConfigKey)!;
        Assert.All(config.BGAssetKeys, key => Assert.True(Assets.Exists<Sprite>(key), key));
        // The particle system has to sit on the root of the template itself, since Get is asked of
        // the root.
        Assert.All(config.EffectAssetKeys, key => Assert.NotNull(Assets.Get<SceneTemplate>(key)!.Root.Get<ParticleSystem>()));
        Assert.All(StoryIds, id =>
        {
            var commands = Assets.Get<ZRNStoryData>($"StoryData_{id}")!.Commands;
            Assert.All(commands, AssertExists);
            // Heroes loaded by the prepare commands count as loaded before the first command, so
            // they use up places among the four.
            AssertStageFits(commands, 0, [], [.. Assets.Get<ZRNStoryData>($"StoryData_{id}")!.PrepareCommands.Where(load => load.commandId == ZRNStoryPrepareCommandId.HeroLoad).Select(load => load.param01)]);
        });
    }

    [Fact]
    public void The_sample_story_uses_every_command()
    {
        var commands = Assets.Get<ZRNStoryData>($"StoryData_{SampleStory}")!.Commands;
        // A newly added command id fails here until the sample story uses it; only Invalid may
        // remain unused.
        Assert.Equal([Id.Invalid], Enum.GetValues<Id>().Except(commands.Select(command => command.commandId)));
    }

    [Theory]
    [InlineData("> a;dance Juno", "line 2: there is no command \"dance\"")]
    [InlineData("Junno: Hello", "line 1: there is no hero \"Junno\"; write one of Juno,")]
    [InlineData("Juno (grin): Hello", "line 1: \"grin\" means nothing here")]
    [InlineData("# note;;wait soon", "line 3: \"soon\" is not a number")]
    [InlineData("background", "line 1: the background is missing")]
    [InlineData("Juno:", "line 1: the text is missing")]
    [InlineData("label up;> a;goto up", "line 3: there is no label \"up\" below this line")]
    [InlineData("* Yes -> nowhere", "line 1: there is no label \"nowhere\"")]
    [InlineData("stop StoryEmbers", "line 1: this effect has not been started")]
    public void A_mistake_is_reported_with_its_file_and_line(string script, string message) =>
        Assert.StartsWith("test.story, " + message, Assert.Throws<StoryScriptException>(() => Compile(script)).Message, StringComparison.Ordinal);

    [Fact]
    public void The_configuration_mirrors_negative_numbers_and_has_defaults_for_the_rest()
    {
        var config = new ZRNStoryDataConfig { PositionDefines = [new() { id = 2, value = 3.5f }], BGAssetKeys = ["Only"] };
        // Only id 2 is defined. Asking for -2 finds that entry and negates its value, 3.5 to -3.5,
        // whereas an id with no entry under either sign throws.
        Assert.Equal((-3.5f, 3.5f), (config.FindPosition(-2), config.FindPosition(2)));
        Assert.Throws<KeyNotFoundException>(() => config.FindPosition(1));
        // An index on either side of the one-element list gives null and does not throw.
        Assert.Equal((null, "Only", null), (config.GetBGAssetKey(-1), config.GetBGAssetKey(0), config.GetBGAssetKey(1)));
        Assert.Equal((0f, 1f), (config.GetHeroYOffset(4), config.GetHeroScale(4)));
    }

    private static void AssertExists(ZRNStoryCommandData command)
    {
        // The meaning of param01 depends on the command, so both are matched together. Commands
        // without a case here pass unchecked.
        switch (command.commandId, (Param)command.param01)
        {
            case (Id.Hero, Param.Show or Param.Load):
                Assert.True(Assets.Exists<SceneTemplate>(MasterManager.CostumeInfoMaster.GetCostumeInfo(command.param02, command.param03)!.ModelDataAsset));
                break;
            case (Id.Still, Param.Show):
                Assert.True(Assets.Exists<Sprite>(command.paramStr01), command.paramStr01);
                break;
            case (Id.SoundPlay, _):
                AssertCue(command.paramStr01, command.paramStr02);
                break;
            case (Id.Message, Param.Show):
                Assert.DoesNotContain("@", MasterManager.GetText(command.paramStr01), StringComparison.Ordinal);
                // The voice of a line is optional: an empty bank name means there is no cue to
                // look for.
                if (command.paramStr03.Length > 0)
                {
                    AssertCue(command.paramStr03, command.paramStr04);
                }

                break;
        }
    }

    /// <summary>
    /// Searches the text of the bank file. The closing quote is part of the search, so a cue
    /// "hello" is not satisfied by one named "hello2".
    /// </summary>
    private static void AssertCue(string bank, string cue) =>
        Assert.Contains($"<Cue name=\"{cue}\"", File.ReadAllText(Assets.FindFile(bank + SoundBank.FileEnding)!), StringComparison.Ordinal);

    /// <summary>On every branch: at most four heroes are loaded, and only a loaded hero who is off the stage is shown.</summary>
    private static void AssertStageFits(List<ZRNStoryCommandData> commands, int start, HashSet<int> shown, HashSet<int> loaded)
    {
        for (var i = start; i < commands.Count && commands[i].commandId != Id.End; i++)
        {
            var command = commands[i];
            // The set operations do the checking as well as the bookkeeping: Add is false for a
            // hero already in the set, Remove for one who is not. In Show, loaded is tested first,
            // so a hero who is not loaded never enters shown.
            var fits = (command.commandId, (Param)command.param01) switch
            {
                (Id.Hero, Param.Show) => loaded.Contains(command.param02) && shown.Add(command.param02),
                (Id.Hero, Param.Hide) => shown.Remove(command.param02),
                (Id.Hero, Param.Load) => loaded.Add(command.param02),
                (Id.Hero, Param.Unload) => loaded.Remove(command.param02),
                _ => true,
            };
            Assert.True(fits && loaded.Count <= 4, $"line {command.Line}");
            if (command is { commandId: Id.Choice, paramStr02: { Length: > 0 } branch })
            {
                // The branch gets copies of both sets, because the loop goes on afterwards with
                // the path on which this choice was not taken. Sharing the sets would let heroes
                // shown in one branch spoil the check of the other.
                AssertStageFits(commands, IndexOf(branch), [.. shown], [.. loaded]);
            }
            else if (command.commandId == Id.LabelJump)
            {
                // The loop's own i++ then steps past the label. The walk ends only because jumps
                // lead downwards; a label above the jump would send it round forever.
                i = IndexOf(command.paramStr01);
            }
        }

        int IndexOf(string label) => commands.FindIndex(command => command.commandId == Id.Label && command.paramStr01 == label);
    }
}
