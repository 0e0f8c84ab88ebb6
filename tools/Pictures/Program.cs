using Tempolane.Pictures;
using Tempolane.Pictures.Lettering;
using Tempolane.Pictures.Monitors;
using Tempolane.Pictures.Places;
using Tempolane.Pictures.Scenes;

// Draws the pictures of heroes, cards, songs and items into a folder, and those whose names begin as asked onto a sheet:
// dotnet run --project tools/Pictures -- assets/images [sheet.png [beginnings of names]]
// With "videos assets/videos" it writes the stage's video loops instead.
if (args is ["videos", var videos])
{
    Videos.Write(videos);
    return;
}

List<AvatarPart> parts = [.. AvatarParts.All(), .. AvatarHeroes.All(), .. AvatarOutfits.All()];
(string Folder, IEnumerable<(string Name, Canvas Picture)> Pictures)[] groups =
[
    ("heroes", Heroes.All()),
    ("cards", Cards.All(Path.Combine(args[0], "..", "tables", "CardInfoTable.csv"))),
    ("songs", Jackets.All()),
    ("story", Stories.All()),
    ("events", EventOpenings.All()),
    ("monitors", [.. MonitorPictures.All(), .. SongScreens.Pictures(), .. Seascapes.All()]),
    ("places", Places.All()),
    ("badges", Badges.All()),
    ("lettering", Words.All()),
    ("result", Celebration.All()),
    ("items", Items.All()),
    ("rewards", Rewards.All()),
    ("avatars", [.. AvatarParts.Pictures(), .. AvatarHeroes.Icons(), .. AvatarOutfits.Pictures(), .. parts.SelectMany(part => part.Pictures)]),
];
var drawn = new List<(string Name, Canvas Picture)>();
foreach (var (folder, pictures) in groups)
{
    var path = Directory.CreateDirectory(Path.Combine(args[0], folder)).FullName;
    foreach (var (name, picture) in pictures)
    {
        File.WriteAllText(Path.Combine(path, name + ".svg"), picture.ToString());
        drawn.Add((name, picture));
    }
}

// What avatars wear hangs on their bones by templates.
var templates = Directory.CreateDirectory(Path.Combine(args[0], "..", "templates", "avatars", "parts")).FullName;
foreach (var part in parts)
{
    File.WriteAllText(Path.Combine(templates, part.Name + ".template.xml"), part.Template);
}

foreach (var (name, text) in SongScreens.Looks())
{
    File.WriteAllText(Path.Combine(args[0], "..", "monitors", "looks", name + ".xml"), text);
}

Console.WriteLine($"{drawn.Count} pictures");
if (args.Length > 1)
{
    Sheet.Save(args[1], drawn.Where(entry => args.Length < 3 || args[2..].Any(entry.Name.StartsWith)));
}
