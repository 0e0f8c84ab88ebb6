namespace Tempolane.Generator.Scenes;

/// <summary>What the generator keeps of one class between two runs: plain texts, so that an unchanged class costs nothing.</summary>
internal sealed record TypeModel(string Name, string Class, string Code, string File, int Line, string Problems);
