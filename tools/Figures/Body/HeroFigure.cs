namespace Tempolane.Figures;

/// <summary>One hero in one costume: bones, body, and a face with its shapes.</summary>
internal sealed class HeroFigure
{
    public HeroFigure(Hero hero, int costume) : this(hero, costume, Atlas.Draw(hero))
    {
        Skull.Add(Body, hero);
        new Clothes(Body, Skeleton, hero).Add();
        new Hairdo(Body, Skeleton, hero).Add();
        new Headgear(Body, Skeleton, hero).Add();
    }

    private HeroFigure(Hero hero, int costume, Canvas texture)
    {
        (Hero, Costume, Texture) = (hero, costume, texture);
        var face = new FaceMesh(hero);
        Face = face.Build(new Look());
        Shapes = [.. Expressions.Shapes.Select(shape => (shape.Name, face.Build(shape.Look).Vertices.Zip(Face.Vertices, (bent, rest) => bent.Position - rest.Position).ToArray()))];
    }

    public Hero Hero { get; }

    public Canvas Texture { get; }

    /// <summary>Its place and size in hero screens, if not in the middle and as large as there is room.</summary>
    public string? Shown { get; private init; }

    public int Costume { get; }

    public Skeleton Skeleton { get; } = new();

    public Sculpt Body { get; } = new();

    public Sculpt Face { get; }

    public IReadOnlyList<(string Name, Vector3[] Moves)> Shapes { get; }

    public string Key => $"HeroModel_{Hero.Id:00}_{Costume}";

    public string BodyMaterial => Key + "_Body";

    public string FaceMaterial => $"HeroModel_{Hero.Id:00}_Face";

    /// <summary>A visitor too small to stand behind a hero, so it stands in front.</summary>
    public static HeroFigure Mascot()
    {
        var figure = new HeroFigure(LanternFox.Wick, 1, LanternFox.Draw()) { Shown = "position=\"0.15 0 1.4\" scale=\"0.54\"" };
        new LanternFox(figure.Body, figure.Skeleton).Add();
        return figure;
    }

    public int Triangles => (Body.Indices.Count + Face.Indices.Count) / 3;
}
