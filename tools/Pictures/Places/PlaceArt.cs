namespace Tempolane.Pictures.Places;

/// <summary>What a song's place is drawn of.</summary>
/// <param name="Name">The pictures are called "Skyline", "Pieces" and "Floor" with this behind it.</param>
/// <param name="Skyline">A quarter of the horizon, 1920 wide and 288 high. Its ends meet, the ground is at the bottom.</param>
/// <param name="Pieces">Two buildings, a lamp for the side of the street, and what hangs in the sky: each 384 wide and high, standing on the bottom.</param>
/// <param name="Floor">The ground from above, 256 wide and high. It repeats.</param>
internal sealed record PlaceArt(string Name, Action<PlaceBrush> Skyline, Action<PlaceBrush>[] Pieces, Action<Canvas> Floor)
{
    public const int Width = 1920, Height = 288, Piece = 384, Tile = 256;

    public IEnumerable<(string Name, Canvas Picture)> Draw()
    {
        var skyline = new Canvas(Width, Height * 2);
        var pieces = new Canvas(Piece * Pieces.Length, Piece * 2);
        foreach (var isLight in (bool[])[false, true])
        {
            Row(skyline, Height, () => Skyline(new PlaceBrush(skyline, isLight, 7)));
            Row(pieces, Piece, () =>
            {
                foreach (var (place, draw) in Pieces.Index())
                {
                    pieces.At(place * Piece, 0, 1, () => pieces.Inside($"M 0 0 H {Piece} V {Piece} H 0 Z", () => draw(new PlaceBrush(pieces, isLight, 20 + place))));
                }
            });

            void Row(Canvas canvas, int height, Action draw)
            {
                if (isLight)
                {
                    canvas.Box(0, height, canvas.Width, height, 0, canvas == skyline ? "#000000" : "none");
                }

                canvas.At(0, isLight ? height : 0, 1, () => canvas.Inside($"M 0 0 H {canvas.Width} V {height} H 0 Z", draw));
            }
        }

        var floor = new Canvas(Tile, Tile);
        Floor(floor);
        return [("Skyline" + Name, skyline), ("Pieces" + Name, pieces), ("Floor" + Name, floor)];
    }
}
