namespace Vay;

/// <summary>Whether the player has been through an introduction.</summary>
public sealed class TutorialModel
{
    private static readonly TutorialModel Known = new();

    public bool Passed { get; set; } = true;

    public static TutorialModel Get(int tutorialId) => Known;

    public static TutorialModel Get(TutorialID tutorialId) => Get((int)tutorialId);
}
