using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Finds the next control in a direction, and scrolls lists to it.</summary>
public static partial class KeyboardFocus
{
    private const float RevealMargin = 12;
    private const int MostScrollSteps = 12;

    /// <summary>Where a key leads is a part of the same place, also a row that has just been scrolled into view.</summary>
    internal static void MoveTo(SceneObject target)
    {
        if (Places.Count == 0)
        {
            Places.Add(new Place(null));
        }

        Places[^1].Focus(target, NextStamp());
        (_current, _heir, _wanted) = (target, null, null);
        Reveal(target);
    }

    private static IEnumerable<SceneObject> InReadingOrder(List<SceneObject> targets) =>
        targets.OrderByDescending(target => MathF.Round(FocusTargets.Box(target.Rect).Center.Y / Canvas.ScreenSize.Y * 30)).ThenBy(target => FocusTargets.Box(target.Rect).X);

    /// <summary>Tab stays among what is in view, so that it also leads out of a long list.</summary>
    private static void Cycle(List<SceneObject> targets, int step)
    {
        var ordered = InReadingOrder(targets).Where(target => FocusTargets.TouchPoint(target) != null).ToList();
        if (ordered.Count > 0)
        {
            MoveTo(ordered[(Math.Max(ordered.IndexOf(_current!), step < 0 ? 0 : -1) + step + ordered.Count) % ordered.Count]);
        }
    }

    private static void StepAhead(List<SceneObject> targets, Key key)
    {
        var (current, direction) = (_current!, DirectionOf(key));
        var from = FocusTargets.Box(FocusTargets.FigureOf(current).Rect);
        var area = FocusTargets.ScrollAreaAbove(current);
        if (area != null && StepInside(area, ref from, direction, byPage: key is Key.PageUp or Key.PageDown))
        {
            return;
        }

        // Into a list, only the rows in view count.
        targets.RemoveAll(target => !FocusTargets.IsWithinReach(target) || FocusTargets.TouchPoint(target) == null);
        if (FocusTargets.IsCover(current))
        {
            Cycle(targets, 1);
        }
        else if ((NextOnWheel(targets, from, direction) ?? Nearest(targets, from, direction)) is { } next)
        {
            MoveTo(next);
        }
        else if (FocusTargets.IsFocusable(current))
        {
            Cycle(targets, key is Key.Up or Key.Left ? -1 : 1);
        }
    }

    /// <summary>A wheel keeps the arrows of its own axis, so the other two must lead through all of its controls, also those above one another.</summary>
    private static SceneObject? NextOnWheel(List<SceneObject> targets, Area from, Vector2 direction)
    {
        if (_current!.GetInParents<WheelScroller>() is not { } wheel || wheel.Vertical == (direction.Y != 0))
        {
            return null;
        }

        return targets.Where(target => target != wheel.Object && FocusTargets.IsWithin(target, wheel.Object) && Ahead(target) > 1).MinBy(Ahead);

        float Ahead(SceneObject target) => Vector2.Dot(FocusTargets.Box(target.Rect).Center - from.Center, direction);
    }

    /// <summary>A list creates only the rows in view, so it is scrolled until the next one exists.</summary>
    private static bool StepInside(ScrollArea area, ref Area from, Vector2 direction, bool byPage)
    {
        var view = FocusTargets.Box(area.View).Size;
        if (byPage && area.ScrollByPixels(direction * view * 0.9f) != Vector2.Zero)
        {
            var center = from.Center;
            if (Inside(area).MinBy(target => Vector2.DistanceSquared(FocusTargets.Box(target.Rect).Center, center)) is { } same)
            {
                MoveTo(same);
            }

            return true;
        }

        for (var i = 0; i < MostScrollSteps; i++)
        {
            if (Nearest(Inside(area), from, direction) is { } next)
            {
                MoveTo(next);
                return true;
            }

            var moved = area.ScrollByPixels(direction * Vector2.Min(from.Size, view) / 2);
            if (moved == Vector2.Zero)
            {
                return false;
            }

            from = new Area(from.X - moved.X, from.Y - moved.Y, from.Width, from.Height);
        }

        // A long stretch without controls: the view has moved on, and takes the next key too.
        return true;
    }

    private static List<SceneObject> Inside(ScrollArea area) => FocusTargets.All().FindAll(target => FocusTargets.IsWithin(target, area.Content!.Object));

    /// <summary>
    /// Left and right stay in the row. Up and down go to the next one, to what is nearest in it. From outside, a list is one large control.
    /// Last comes what lies under the present control, as a hero does under buttons.
    /// </summary>
    private static SceneObject? Nearest(List<SceneObject> targets, Area from, Vector2 direction)
    {
        from = PreferRight(from);
        var ahead = targets.FindAll(target => target != _current && IsAhead(target));
        var next = ahead.MinBy(target => (IsUnderneath(target), Distance(target)));

        // Its row is what begins before its middle: a tall figure also reaches rows further on.
        return next == null || direction.X != 0 ? next
            : ahead.Where(target => GapTo(target).Y <= GapTo(next).Y + SeenBox(next).Height / 2).MinBy(target => (IsUnderneath(target), GapTo(target).X, Distance(target)));

        bool IsAhead(SceneObject target)
        {
            var (here, there) = (ListAround(_current!, target) ?? from, ListAround(target, _current!) ?? SeenBox(target));
            return AreInRow(here, there) == (direction.X != 0) && Vector2.Dot(there.Center - here.Center, direction) > 1;
        }

        bool IsUnderneath(SceneObject target) => SeenBox(target).Contains(from.Center);

        Vector2 GapTo(SceneObject target) => Vector2.Max(Vector2.Abs(SeenBox(target).Center - from.Center) - (SeenBox(target).Size + from.Size) / 2, Vector2.Zero);

        // What lies aside is little further off, so that no row is passed over.
        float Distance(SceneObject target)
        {
            var (along, aside) = (Vector2.Abs(direction), Vector2.One - Vector2.Abs(direction));
            return Vector2.Dot(GapTo(target), along + 0.3f * aside) + 0.05f * Vector2.Dot(Vector2.Abs(SeenBox(target).Center - from.Center), aside);
        }
    }

    private static bool AreInRow(Area a, Area b) => MathF.Min(a.Top, b.Top) - MathF.Max(a.Y, b.Y) > 0.3f * MathF.Min(a.Height, b.Height);

    /// <summary>Of two that are equally near, the right one: there a dialog has its main button.</summary>
    private static Area PreferRight(Area from) => new(from.X + 1, from.Y, from.Width, from.Height);

    /// <summary>The largest list that holds the target and not the other one.</summary>
    private static Area? ListAround(SceneObject target, SceneObject other)
    {
        Area? list = null;
        for (var at = target.Transform.Parent; at != null && !FocusTargets.IsWithin(other, at.Object); at = at.Parent)
        {
            if (at is RectTransform rect && (at.Object.Get<ScrollArea>() != null || at.Object.Get<WheelScroller>() != null))
            {
                list = FocusTargets.Box(rect);
            }
        }

        return list;
    }

    /// <summary>Of a row that a list cuts off, only what is left of it; one that is to be scrolled into view counts where it lies.</summary>
    private static Area SeenBox(SceneObject target)
    {
        var figure = FocusTargets.FigureOf(target);
        return FocusTargets.VisibleBox(figure) is { Width: > 1, Height: > 1 } seen ? seen : FocusTargets.Box(figure.Rect);
    }

    private static void Reveal(SceneObject target)
    {
        for (var area = FocusTargets.ScrollAreaAbove(target); area != null; area = FocusTargets.ScrollAreaAbove(area.Object))
        {
            var (box, view) = (FocusTargets.Box(target.Rect), FocusTargets.Box(area.View));
            var way = box.Center - view.Center;
            var room = Vector2.Max((view.Size - box.Size) / 2 - new Vector2(RevealMargin), Vector2.Zero);
            area.ScrollByPixels(way - Vector2.Clamp(way, -room, room));
        }
    }
}
