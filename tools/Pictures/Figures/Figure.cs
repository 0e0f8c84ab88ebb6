namespace Tempolane.Pictures.Figures;

/// <summary>A whole hero. The middle of the head is the origin, the soles stand at 469.</summary>
internal static class Figure
{
    public static void Draw(Canvas canvas, Hero hero, Mood mood, Pose pose = Pose.Stand)
    {
        Hair.Behind(canvas, hero);
        Outfit.Draw(canvas, hero, pose);
        Face.Draw(canvas, hero, mood);
        Hair.Front(canvas, hero);
        Extras.Draw(canvas, hero);
    }
}
