namespace Tempolane.Engine;

// The opposite arrow leads back over the controls that the focus came from, wherever the distances alone would lead.
public static partial class KeyboardFocus
{
    private static void Step(List<SceneObject> targets, Key key)
    {
        var (from, last) = (_current!, Places[^1].LastStep);
        if (last?.Back == key && last.CanReturn)
        {
            MoveTo(last.From);
            Places[^1].LastStep = last.Before;
            return;
        }

        StepAhead(targets, key);
        if (_current != from && Opposite(key) is { } back)
        {
            Places[^1].LastStep = new ArrowStep(from, RowOf(from), back, last?.Back == back ? last : null);
        }
    }

    private static Key? Opposite(Key key) => key switch
    {
        Key.Left => Key.Right,
        Key.Right => Key.Left,
        Key.Up => Key.Down,
        Key.Down => Key.Up,
        _ => null,
    };

    private sealed record ArrowStep(SceneObject From, int? Row, Key Back, ArrowStep? Before)
    {
        /// <summary>A list that has scrolled on may show another row in the same object.</summary>
        public bool CanReturn => FocusTargets.IsWithinReach(From) && RowOf(From) == Row;
    }
}
