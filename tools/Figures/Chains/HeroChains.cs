/*
 * Turns scripted reactions into game data: one XML chain per hero and script, and one table row
 * for each condition listed with that script. Write makes two passes, first with Scripts for
 * Hero.All, then with MascotScripts for LanternFox.Wick. In each pass WriteTable collects the rows
 * that WriteChains adds and saves them once its heroes are done. Both passes share one chain
 * folder and one list of non-looping motions. A script only adds steps: WriteChains begins the
 * chain before it and ends it after.
 */
using Tempolane.Engine;

namespace Tempolane.Figures;

/// <summary>The scripted reactions of every hero and of the mascot, and the tables that tie them to the rows of ReactionConditionTable.</summary>
internal static class HeroChains
{
    /// <summary>By hero: the motion and face that go with the hero's own saying.</summary>
    private static readonly (string Motion, string Face)[] Signatures =
    [
        ("Fist", "unique01"), ("Think", "unique02"), ("Nod", "11"), ("Talk", "unique03"), ("Cheer", "smile02"),
        ("Fist", "unique04"), ("Bow", "smile02"), ("Think", "12"), ("Twirl", "06"), ("Fist", "unique07"),
    ];

    /// <summary>What the mascot does when a hero calls it; heroes count on the order.</summary>
    private static readonly (string Name, int[] Conditions, Func<Chain, Hero, Chain> Script)[] MascotScripts =
    [
        ("Hello", [2301], (chain, _) => chain.Pose("Wave").Eyes("smile01").Mouth("smile02").Voice("Login").At(1000).Face("smile02")),
        ("Spin", [2301], (chain, _) => chain.Pose("Twirl").Face("smile02").Voice("LevelUp").At(1200).Face("06").Blush(60)),
        ("Sniff", [2301], (chain, _) => chain.Pose("Surprise").Face("05").Voice("Tap").At(900).Eyes("12").Mouth("smile01").At(1600).Pose("Cheer").Face("unique01").Voice("Clear")),
    ];

    /// <summary>
    /// The order is part of the data, because WriteChains numbers rows straight through this list:
    /// Hello's six conditions get 1 to 6, Motto's four get 7 to 10, and an insertion shifts what
    /// follows. A condition may stand under several scripts, as 1502 does, and then has a row for
    /// each. Motto reads Signatures at Id - 1, so ids must lie between 1 and 10. Wick passes (Id -
    /// 1) % 3, so hero 5 passes 1, the place of Spin in MascotScripts.
    /// </summary>
    private static readonly (string Name, int[] Conditions, Func<Chain, Hero, Chain> Script)[] Scripts =
    [
        ("Hello", [1501, 1301, 1401, 1701, 1901, 2101], (chain, _) => chain.Pose("Wave").Face("smile01").Voice("Login").SayOwn("Hello").At(900).Face("smile02").At(1700).Face("smile01")),
        ("Motto", [1502, 1001, 1801, 2001], (chain, hero) => chain.Pose(Signatures[hero.Id - 1].Motion).Face("smile01").SayOwn("Motto").At(300).Face(Signatures[hero.Id - 1].Face).Voice("ScoreA")),
        ("Secret", [1502, 2201], (chain, _) => chain.Pose("Shy").Face("02").Blush(80).Voice("ScoreC").SayOwn("Secret").At(1300).Face("03").Blush(70, 2)),
        ("Tickled", [1502, 2001], (chain, _) => chain.Pose("Surprise").Face("05").Voice("Tap").Say("Tickled").At(750).Face("smile02").Blush(60)),
        ("Song", [1502], (chain, _) => chain.Microphone(true).Pose("Sing").Face("unique03").Say("Song").At(300).Voice("Wait").At(1700).Face("smile02").Voice("HighScore").At(2900).Microphone(false)),
        ("Visit", [1503], (chain, hero) => chain.Call(hero.Id % Hero.All.Count + 1).At(500).Face("05").Look(3).Say("Visit").At(1200).Face("smile02").Pose("Cheer").Voice("Clear").Look(1).At(2400).Look(0)),
        ("Late", [1504], (chain, _) => chain.Pose("Stretch").Face("unique02").Say("Late").At(700).Face("unique06").Voice("ScoreD").At(2100).Face("unique02")),
        ("Birthday", [30001], (chain, _) => chain.Pose("Cheer").Face("unique01").Blush(70).Voice("LevelUp").Say("Birthday").At(1200).Face("smile02")),
        ("Hum", [1601], (chain, _) => chain.Pose("Nod").Face("unique03").Voice("Wait")),
        ("Wonder", [1602], (chain, _) => chain.Look(6, 600).Face("12").At(1300).Look(8, 900).At(2800).Look(1).Face("smile01").At(3400).Look(0)),
        ("Stretch", [1603], (chain, _) => chain.Pose("Stretch").At(600).Face("unique06").At(2100).Face("unique03")),
        ("Spin", [1604], (chain, _) => chain.Pose("Twirl").Face("smile01").At(900).Face("smile02").At(1900).Face("06")),
        ("Cheer", [801, 1201, 2401, 20001], (chain, _) => chain.Pose("Cheer").Face("smile01").At(300).Face("unique01").Voice("LevelUp").Say("Cheer").At(1200).Face("smile02")),
        ("Costume", [901], (chain, _) => chain.Pose("Twirl").Face("smile02").Voice("Costume").At(1200).Face("06").Blush(60).Say("Costume")),
        ("Thanks", [1101], (chain, _) => chain.Pose("Bow").Face("smile01").Blush(60).Voice("Medal").Say("Thanks").At(500).Face("smile02")),
        ("Wick", [1502], (chain, hero) => chain.CallGuest(LanternFox.Wick.Id, (hero.Id - 1) % MascotScripts.Length).Sound("SE_Hero_Lantern").Eyes("05").Look(3, 300).At(600).Mouth("smile01").Say("Wick").At(1300).Face("smile02").Pose("Wave").Voice("Tap").At(2600).Eyes("smile01").Look(0)),
        ("Blossoms", [1511], (chain, _) => chain.Look(6, 700).Eyes("05").At(700).Mouth("smile01").SayOwn("Blossoms").Voice("Favo").At(1600).Look(1).Pose("Twirl").Face("smile02").At(2400).Look(0)),
        ("Summer", [1512], (chain, _) => chain.Pose("Cheer").Sound("SE_Hero_Fireworks").Face("unique01").Voice("HighScore").SayOwn("Summer").At(1100).Face("smile02")),
        ("Masks", [1513], (chain, _) => chain.Pose("Surprise").Eyes("08").Mouth("unique04").SayOwn("Masks").At(900).Eyes("06").Mouth("smile02").Voice("Tap")),
        ("Lights", [1514], (chain, _) => chain.Sound("SE_Hero_Bells").Look(4, 700).Eyes("unique02").Mouth("smile01").At(800).SayOwn("Lights").Voice("Medal").Look(1).At(1500).Pose("Bow").Face("smile02").Blush(60).At(2600).Look(0)),
        ("NewYear", [1515], (chain, _) => chain.Sound("SE_Hero_Bells").Pose("Bow").Face("smile01").At(1100).SayOwn("NewYear").Voice("Login").Eyes("smile02").Mouth("unique01")),
        ("Guest", [1605, 2301], (chain, _) => chain.Pose("Wave").Face("smile02").At(1500).Face("smile01")),
    ];

    /// <summary>
    /// The tables folder under assets must exist beforehand, since only the chain folder is created
    /// here. Files of the same name are overwritten and nothing is deleted.
    /// </summary>
    public static void Write(string assets, List<Motion> motions)
    {
        var folder = Directory.CreateDirectory(Path.Combine(assets, "models", "chains")).FullName;
        // The same filter as in HeroAnimatorFile.Write, which numbers reactions by their place in
        // the filtered list. FindAll keeps the order of the motions.
        var reactions = motions.FindAll(motion => !motion.Loops);
        WriteTable("ReactionInfoTable", Hero.All, Scripts);
        // Hello and Spin are names in both lists and the files share a folder, so the id in the
        // key has to keep them apart: Wick's id must differ from those in Hero.All.
        WriteTable("SubReactionInfoTable", [LanternFox.Wick], MascotScripts);

        void WriteTable(string name, IEnumerable<Hero> heroes, (string Name, int[] Conditions, Func<Chain, Hero, Chain> Script)[] scripts)
        {
            var table = new CsvTable("heroInfoId", "number", "conditionId", "facialDataAsset", "haveHeroId");
            foreach (var hero in heroes)
            {
                WriteChains(table, hero, scripts);
            }

            File.WriteAllText(Path.Combine(assets, "tables", name + ".csv"), table.ToString());
        }

        void WriteChains(CsvTable table, Hero hero, (string Name, int[] Conditions, Func<Chain, Hero, Chain> Script)[] scripts)
        {
            // Starts again for each hero but runs on across scripts, so hero and number together
            // identify a row.
            var number = 0;
            foreach (var (name, conditions, script) in scripts)
            {
                var key = $"HeroChain_{hero.Id:00}_{name}";
                // Written once per script, however many conditions it has; the rows below share it
                // through the key, such as HeroChain_03_Hello for hero 3.
                File.WriteAllText(Path.Combine(folder, key + ".xml"), $"{HeroFiles.Notice}\n{script(new Chain(hero, reactions).Begin(), hero).End()}\n".ReplaceLineEndings("\n"));
                foreach (var condition in conditions)
                {
                    // The last column repeats the formula by which the Visit script calls its
                    // hero, so change both together. It gives the next id and wraps from the last
                    // to 1, which needs ids that run from 1 to the count. Other scripts get 0. For
                    // hero 1, Visit becomes 1, 16, 1503, HeroChain_01_Visit, 2.
                    table.Add($"{hero.Id}", $"{++number}", $"{condition}", key, $"{(name == "Visit" ? hero.Id % Hero.All.Count + 1 : 0)}");
                }
            }
        }
    }
}
