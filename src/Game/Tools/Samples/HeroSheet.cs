/*
 * Lays out hero figures on a grid before an orthographic camera, as the preview arguments ask.
 * OnFirstFrame chooses between the group of ShowGroup and one row after another from ShowLooks or
 * ShowMotion. They all set up their figures through Place, which uses the same cell sizes as the
 * camera's framing, so a change of cell size moves both together.
 */
using System.Numerics;
using Tempolane.Engine;
using static Vay.CharaFacialController;

namespace Vay;

/// <summary>
/// Lines the heroes up beside their portraits, from three sides, in the second costume and in six expressions.
/// "from" and "count" choose the rows; "clip" shows a motion such as "HeroMotions/Wave" in ten steps instead, several with commas; "costume" dresses them, and "mic" adds the microphone.
/// "turn" shows all ten large, turned by these degrees, in a "costume" and with a "face".
/// With both, "who" shows one figure only, such as 1001, the mascot.
/// </summary>
public sealed class HeroSheet : Component
{
    /// <summary>
    /// The looks fill all of these: the portrait in column 0, four figures in 1 to 4 and the six
    /// faces in 5 to 10. Another face needs another column, or the camera cuts it off.
    /// </summary>
    private const int Columns = 11;
    private const float CellWidth = 1.35f;
    private const float CellHeight = 2.35f;

    private static readonly FacialType[] Faces = [FacialType.FT_smile01, FacialType.FT_smile02, FacialType.FT_06, FacialType.FT_05, FacialType.FT_07, FacialType.FT_09];

    [FromScene] private Camera _camera;

    protected override void OnFirstFrame()
    {
        if (ScenePreview.Arguments.ContainsKey("turn"))
        {
            ShowGroup();
            return;
        }

        var clips = ScenePreview.Arguments.GetValueOrDefault("clip")?.Split(',');
        var (first, rows) = (Number("from", 1), clips?.Length ?? Number("count", 10));
        // The size is half the visible height, and the tighter direction decides. Ten rows need
        // 23.5 in height; eleven columns are 14.85 wide, which at an aspect of 1.5 needs only 9.9,
        // so the size is 11.75.
        _camera.OrthographicSize = Math.Max(rows * CellHeight, Columns * CellWidth / _camera.Aspect) / 2;
        // Centres the columns, and looks half a cell above the middle of the row origins, since
        // each origin lies near the foot of its cell.
        _camera.Transform.LocalPosition = new Vector3((Columns - 1) * CellWidth / 2, CellHeight * (1 - rows / 2f) - 0.1f, -20);
        for (var row = 0; row < rows; row++)
        {
            // Numbers run from 1 to 10 and wrap, so "from" 9 gives 9, 10, 1. This holds for a
            // "from" of at least 1. "who" puts the same hero in each row.
            var hero = Number("who", (first + row - 1) % 10 + 1);
            if (clips == null)
            {
                ShowLooks(hero, row);
            }
            else
            {
                ShowMotion(hero, row, clips[row].Split('/'));
            }
        }
    }

    /// <summary>
    /// A missing argument and one that is no whole number both give the fallback.
    /// </summary>
    private static int Number(string name, int fallback) => int.TryParse(ScenePreview.Arguments.GetValueOrDefault(name), out var number) ? number : fallback;

    private void ShowGroup()
    {
        _camera.OrthographicSize = CellHeight;
        _camera.Transform.LocalPosition = new Vector3(2 * CellWidth, -0.1f, -20);
        for (var i = 0; i < 10; i++)
        {
            // Two rows of five: index 7 stands in row 1, column 2. The camera above is centred on
            // column 2 and sees exactly two cells in height.
            var figure = Place(Number("who", i + 1), Number("costume", 1), i / 5, i % 5, 180 + Number("turn", 0));
            figure.Get<CharaFacialController>()!.SetFacialPair((FacialType)Number("face", 0));
        }
    }

    private void ShowLooks(int hero, int row)
    {
        var portrait = new SceneObject("Portrait", Transform).Add<SpriteRenderer>();
        (portrait.Sprite, portrait.Pivot) = (Assets.Get<Sprite>($"HeroStanding_{hero:00}_L", this), new Vector2(0.5f, 0.046f));
        (portrait.PixelsPerUnit, portrait.Transform.LocalPosition) = (464, new Vector3(0, -row * CellHeight, 0));
        Place(hero, 1, row, 1, 180);
        Place(hero, 1, row, 2, 115);
        Place(hero, 1, row, 3, 20);
        Place(hero, 2, row, 4, 205);
        foreach (var (i, face) in Faces.Index())
        {
            // The faces are turned 12 degrees to either side of 180 by turns.
            Place(hero, 1, row, 5 + i, i % 2 == 0 ? 168 : 192).Get<CharaFacialController>()!.SetFacialPair(face);
        }
    }

    private void ShowMotion(int hero, int row, string[] key)
    {
        // The first part names the model and the last one the clip. A key without a slash uses the
        // same name for both.
        var clip = Assets.Get<Model>(key[0], this)?.Clip(key[^1]) ?? throw new ArgumentException($"There is no clip {string.Join('/', key)}");
        for (var step = 0; step < Columns; step++)
        {
            var animator = Place(hero, Number("costume", 1), row, step, 195).Get<Animator>()!;
            (animator.Controller, animator.Speed) = (AnimatorController.Of([clip]), 0);
            // Speed 0 holds the pose, so each figure stays at its own moment. Dividing by one less
            // than the columns includes both ends: eleven poses at 0, 0.1 and so on up to 1.
            animator.Play(clip.Name, normalizedTime: step / (Columns - 1f));
            // The var pattern matches whatever it is given and only names the first attach item;
            // the argument alone decides.
            if (ScenePreview.Arguments.ContainsKey("mic") && animator.Get<CharacterControllerBase>()!.AttachItems[0] is var item)
            {
                Assets.Get<SceneTemplate>(item.ItemName, this)!.Instantiate(item.AttachNode);
            }
        }
    }

    private SceneObject Place(int hero, int costume, int row, int column, float turn)
    {
        // The hero has two digits in the template's name and the costume is not padded: hero 3 in
        // costume 1 is HeroModel_03_1.
        var figure = Assets.Get<SceneTemplate>($"HeroModel_{hero:00}_{costume}", this)!.Instantiate(Transform);
        (figure.Transform.LocalPosition, figure.Transform.LocalAngles) = (new Vector3(column * CellWidth, -row * CellHeight, 0), new Vector3(0, turn, 0));
        return figure;
    }
}
