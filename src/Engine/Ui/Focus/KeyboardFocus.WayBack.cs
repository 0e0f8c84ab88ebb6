namespace Tempolane.Engine;

// The opposite arrow leads back over the controls that the focus came from, wherever the distances alone would lead.
public static partial class KeyboardFocus
{
    /// <summary>The last step of an arrow. Any other move of the focus forgets it.</summary>
    private static ArrowStep? _lastStep;

    private static void Step(List<SceneObject> targets, Key key)
    {
        var (from, last) = (_current!, _lastStep?.To == _current ? _lastStep : null);
        if (last?.Back == key && last.CanReturn)
        {
            MoveTo(last.From);
            _lastStep = last.Before;
            return;
        }

        StepAhead(targets, key);
        if (_current != from && Opposite(key) is { } back)
        {
            _lastStep = new ArrowStep(from, RowOf(from), _current!, back, last?.Back == back ? last : null);
        }
    }

    private static int? RowOf(SceneObject target) => target.GetInParents<ListScrollerCellView>()?.DataIndex;

    private static Key? Opposite(Key key) => key switch
    {
        Key.Left => Key.Right,
        Key.Right => Key.Left,
        Key.Up => Key.Down,
        Key.Down => Key.Up,
        _ => null,
    };

    private sealed record ArrowStep(SceneObject From, int? Row, SceneObject To, Key Back, ArrowStep? Before)
    {
        /// <summary>A list that has scrolled on may show another row in the same object.</summary>
        public bool CanReturn => FocusTargets.IsWithinReach(From) && RowOf(From) == Row;
    }
}
