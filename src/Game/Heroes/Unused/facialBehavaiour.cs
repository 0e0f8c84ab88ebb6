/*
 * Chooses one cell of the face texture each frame from the positions of the control objects.
 * OnUpdate tries them in order: an explicit cell in setFacial, then sayCheese, then the three
 * mouth sizes. With all of them at rest it runs BlinkOnce, again and again. An explicit choice
 * goes through _ChangeFace, which stops the blink first, and both paths write the cell through
 * ShowCell.
 */
using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>A face drawn from a texture atlas. Clips move control objects, and this picks the cell; at rest it blinks.</summary>
public sealed class facialBehavaiour : Component
{
    private static readonly int UOffset = ShaderProperty.Id("_FacialUOffset");
    private static readonly int VOffset = ShaderProperty.Id("_FacialVOffset");

    [FromScene(Optional = true)] public Transform? saySmall;
    [FromScene(Optional = true)] public Transform? sayMedium;
    [FromScene(Optional = true)] public Transform? sayLarge;
    [FromScene(Optional = true)] public Transform? sayCheese;
    [FromScene(Optional = true)] public Transform? setFacial;
    [FromScene(Optional = true)] public Renderer? SkinRenderer;
    [FromScene(Optional = true)] public float BlinkIn = 0.06f;
    [FromScene(Optional = true)] public float BlinkLoop = 0.16f;
    [FromScene(Optional = true)] public float BlinkOut = 0.06f;
    [FromScene(Optional = true)] public float BlinkInterval = 2;
    private Routine? Blink;

    /// <summary>Stops a blink and shows a cell, on every renderer that shares the material.</summary>
    public void _ChangeFace(int u, int v)
    {
        // A blink left running would overwrite the chosen cell at its next step. Clearing the
        // field lets OnUpdate start a new blink later.
        Blink?.Stop();
        Blink = null;
        ShowCell(u, v);
    }

    protected override void OnUpdate()
    {
        var (small, medium, large) = (HeightOf(saySmall), HeightOf(sayMedium), HeightOf(sayLarge));
        // Y carries u and Z carries v, both cut to whole numbers: Y 2.7 and Z 1 choose cell (2,
        // 1).
        if (setFacial?.LocalPosition is { } cell && (cell.Y > 0 || cell.Z > 0))
        {
            _ChangeFace((int)cell.Y, (int)cell.Z);
        }
        else if (HeightOf(sayCheese) > 0)
        {
            _ChangeFace(2, 0);
        }
        else if (small > 0 || medium > 0 || large > 0)
        {
            // If several sizes are raised, the smallest wins.
            _ChangeFace(1, small > 0 ? 6 : medium > 0 ? 5 : 4);
        }
        else if (small == 0 && medium == 0 && large == 0)
        {
            // Starts a blink only when none is running, although this is reached in every frame at
            // rest.
            Blink ??= StartRoutine(BlinkOnce());
        }
    }

    protected override void OnDisable() => _ChangeFace(0, 0);

    /// <summary>
    /// A control that is not set counts as being at rest.
    /// </summary>
    private static float HeightOf(Transform? control) => control?.LocalPosition.Y ?? 0;

    private IEnumerator BlinkOnce()
    {
        ShowCell(0, 0);
        // The random factor varies the pause: an interval of 2 waits between 1.6 and 2.4.
        yield return BlinkInterval * float.Lerp(0.8f, 1.2f, Chance.Shared.NextSingle());
        ShowCell(0, 1);
        yield return BlinkIn;
        ShowCell(0, 2);
        yield return BlinkLoop;
        ShowCell(0, 1);
        yield return BlinkOut;
        // Lets the next update at rest begin another round with a new random pause.
        Blink = null;
    }

    private void ShowCell(int u, int v)
    {
        // A skinned mesh with materials uses its first one. Without a renderer nothing is written.
        var material = SkinRenderer is SkinnedMesh { SharedMaterials: [var first, ..] } ? first : SkinRenderer?.SharedMaterial;
        material?.SetInt(UOffset, u);
        material?.SetInt(VOffset, v);
    }
}
