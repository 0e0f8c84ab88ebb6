namespace Tempolane.Songs.Sounds;

/// <summary>A short sound of sounds.txt: where it goes and what it is made of.</summary>
public sealed class SoundRecipe
{
    public required string Name { get; init; }
    public required string Category { get; set; }
    public double Room { get; set; }

    /// <summary>In decibels beside the other sounds; it becomes the volume of the cue.</summary>
    public double Gain { get; set; }

    public bool Loops { get; set; }

    /// <summary>What else the cue has, as the bank's file writes it.</summary>
    public List<(string Name, string Value)> CueWords { get; } = [];

    public List<string[]> Parts { get; } = [];
}

/// <summary>The sounds that the game loads together.</summary>
public sealed record SoundBankRecipe(string Name, string Category, List<SoundRecipe> Sounds);
