using Tempolane.Engine;

namespace VAY;

public enum TeamColor { Pink, Blue, Yellow, Wave }

/// <summary>The colours of the light grid.</summary>
public static class VAYColor
{
    public static readonly Color Pink = new(1, 0, 0.7294118f);
    public static readonly Color Blue = new(0.07058824f, 0.13333334f, 0.9955556f);
    public static readonly Color Yellow = new(0.9882353f, 1, 0);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Wave = new(0.24313726f, 0, 0.48235294f);

    /// <summary>Of a light that is out.</summary>
    public static readonly Color Defualt = new(0.019607844f, 0.019607844f, 0.019607844f);
}

/// <summary>A light on its way along a row of the grid.</summary>
public sealed class Note(TeamColor team)
{
    public TeamColor Team { get; } = team;

    public int Index { get; private set; } = -1;

    public int TeamIndex => Team is TeamColor.Blue or TeamColor.Yellow ? (int)Team : 0;

    public void Progress() => Index++;

    public void Restart() => Index = -1;
}
