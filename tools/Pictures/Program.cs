using Tempolane.Pictures;
using Tempolane.Pictures.Scenes;

// Draws every picture of the game: dotnet run --project tools/Pictures -- assets/images/world [sheet.png [beginnings of names]]
IEnumerable<(string Name, Canvas Picture)> pictures = [.. Heroes.All(), .. Cards.All(), .. Jackets.All(), .. Badges.All(), .. Items.All()];
Directory.CreateDirectory(args[0]);
foreach (var (name, picture) in pictures)
    File.WriteAllText(Path.Combine(args[0], name + ".svg"), picture.ToString());
Console.WriteLine($"{pictures.Count()} pictures");
if (args.Length > 1)
    Sheet.Save(args[1], pictures.Where(entry => args.Length < 3 || args[2..].Any(entry.Name.StartsWith)));
