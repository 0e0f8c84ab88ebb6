/*
 * Holds the one view that hero tests work on: it is made from the "HeroView" template, filled by
 * Load and read through Hero, FaceState and Weight. These three need a loaded model.
 */
using Tempolane.Engine;
using Vay;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Tempolane.Tests.Heroes;

/// <summary>The running game with one hero view and nothing that drives it.</summary>
public abstract class HeroFixture : ScreenFixture
{
    protected Character3DModel View { get; private set; } = null!;

    protected CharacterControllerBase Hero => View.CharacterController!;

    protected string FaceState => Hero.Animator.State(CharaFacialController.FaceLayer).Name;

    protected void MakeView() => View = Assets.Get<SceneTemplate>("HeroView")!.Instantiate<Character3DModel>();

    protected void Load(int hero = 3, params SceneType[] sceneTypes)
    {
        // The view is made once, and a further Load puts another hero into the same one.
        if (View == null)
        {
            MakeView();
        }

        View!.Setup(hero, CostumeModel.DefaultCostumeId, false, sceneTypes);
        Xunit.Assert.True(Finish(View.LoadAsync()));
    }

    /// <summary>
    /// Takes the name without its prefix: "voice_A" reads the shape blend.fc_voice_A, where 100 is
    /// fully on.
    /// </summary>
    protected float Weight(string shape) => Hero.mesh!.GetWeight(Hero.mesh.FindShape("blend.fc_" + shape));
}
