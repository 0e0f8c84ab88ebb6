/*
 * Converts each motion file into a binary model beside it, then builds the animator, the chains
 * and the hero figures. The motions come first because the animator and the chains need the parsed
 * clips; with "motions" the run ends before them. The first malformed motion file ends the run
 * with code 1, leaving earlier output in place.
 */
using System.Globalization;
using Tempolane.Figures;

// Writes the heroes' models, materials, templates, animator and motions:
// dotnet run --project tools/Figures -- assets [motions]
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is not ([_] or [_, "motions"]))
{
    Console.Error.WriteLine("Usage: Figures ASSET_FOLDER [motions]");
    return 1;
}

var models = Path.Combine(args[0], "models");
var motions = new Dictionary<string, List<Motion>>();
foreach (var path in Directory.EnumerateFiles(models, "*.motion", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
{
    try
    {
        // Keyed by bare file name, so of two equal names in different folders the later replaces
        // the earlier.
        var clips = motions[Path.GetFileNameWithoutExtension(path)] = MotionReader.Read(path);
        GltfWriter.WriteMotions(Path.ChangeExtension(path, ".glb"), clips);
        Console.WriteLine($"{Path.GetFileName(path)}: {clips.Count} clips");
    }
    catch (FormatException fault)
    {
        Console.Error.WriteLine(fault.Message);
        return 1;
    }
}

if (args.Length > 1)
{
    return 0;
}

HeroAnimatorFile.Write(models, motions[HeroAnimatorFile.MotionFile]);
HeroChains.Write(args[0], motions[HeroAnimatorFile.MotionFile]);
var heroes = Hero.All.SelectMany(hero => Costumes.Ids.Select(costume => new HeroFigure(Costumes.Dress(hero, costume), costume)));
foreach (var figure in heroes.Append(HeroFigure.Mascot()))
{
    HeroFiles.Write(Directory.CreateDirectory(Path.Combine(models, "heroes")).FullName, figure);
    Console.WriteLine($"{figure.Key} {figure.Hero.Name}: {figure.Triangles} triangles");
}

return 0;
