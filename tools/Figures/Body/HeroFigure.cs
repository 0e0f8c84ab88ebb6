namespace Tempolane.Figures;

/// <summary>One hero in one costume: bones, body, and a face with its shapes.</summary>
internal sealed class HeroFigure
{
    public HeroFigure(Hero hero, int costume)
    {
        (Hero, Costume) = (hero, costume);
        Skull.Add(Body, hero);
        new Clothes(Body, Skeleton, hero).Add();
        new Hairdo(Body, Skeleton, hero).Add();
        new Headgear(Body, Skeleton, hero).Add();
        var face = new FaceMesh(hero);
        Face = face.Build(new Look());
        Shapes = [.. Expressions.Shapes.Select(shape => (shape.Name, face.Build(shape.Look).Vertices.Zip(Face.Vertices, (bent, rest) => bent.Position - rest.Position).ToArray()))];
    }

    public Hero Hero { get; }

    public int Costume { get; }

    public Skeleton Skeleton { get; } = new();

    public Sculpt Body { get; } = new();

    public Sculpt Face { get; }

    public IReadOnlyList<(string Name, Vector3[] Moves)> Shapes { get; }

    public string Key => $"HeroModel_{Hero.Id:00}_{Costume}";

    public string BodyMaterial => Key + "_Body";

    public string FaceMaterial => $"HeroModel_{Hero.Id:00}_Face";

    public int Triangles => (Body.Indices.Count + Face.Indices.Count) / 3;
}
