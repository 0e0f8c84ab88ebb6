/*
 * Puts a whole hero together from back to front, with turns and limbs taken from the Stance of the
 * pose. Each arm is drawn in the one layer its Reach names: behind the body, over it, or over the
 * head.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>A whole hero. The middle of the head is the origin, the soles stand at 469.</summary>
internal static class Figure
{
    public static void Draw(Canvas canvas, Hero hero, Mood mood, Pose pose = Pose.Stand)
    {
        var stance = Stance.Of(hero, pose);
        // Back hair comes first because long styles hang down behind body and legs. It repeats the
        // lean and tilt used for the face below; both must stay alike, or the hair comes loose
        // from the head.
        canvas.Turn(0, 284, stance.Lean, () => canvas.Turn(0, 112, stance.Tilt, () => Hair.Behind(canvas, hero)));
        Limbs.Draw(canvas, hero, stance.LeftLeg, -1);
        Limbs.Draw(canvas, hero, stance.RightLeg, 1);
        canvas.Turn(0, 284, stance.Lean, () =>
        {
            Arms(Reach.Behind);
            Outfit.Neck(canvas, hero.Skin);
            Outfit.Body(canvas, hero);
            if (hero.HasSkirt)
            {
                Outfit.Skirt(canvas, hero);
            }

            Arms(Reach.Body);
            canvas.Turn(0, 112, stance.Tilt, () =>
            {
                Face.Draw(canvas, hero, mood);
                Hair.Front(canvas, hero);
                Hair.Shine(canvas, hero);
                Extras.Draw(canvas, hero);
            });
            Arms(Reach.Head);
        });

        void Arms(Reach reach)
        {
            foreach (var (arm, side) in ((Arm, int)[])[(stance.Left, -1), (stance.Right, 1)])
            {
                if (arm.Reach == reach)
                {
                    Limbs.Draw(canvas, hero, arm, side);
                }
            }
        }
    }
}
