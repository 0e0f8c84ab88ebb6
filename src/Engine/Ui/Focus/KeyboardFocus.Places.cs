using System.Numerics;

namespace Tempolane.Engine;

// The focus stays until its control vanishes or a new main control can be pressed. Each set of controls within reach remembers where it was.
public static partial class KeyboardFocus
{
    /// <summary>Where the focus is, and below that, where it will be when what covers them closes.</summary>
    private static readonly List<Place> Places = [];

    /// <summary>New main controls. Each takes the focus as soon as it can be pressed, also from a control that stays.</summary>
    internal static readonly List<DefaultFocus> Arriving = [];

    /// <summary>Where code wants the focus: a list that it opens may not be within reach yet.</summary>
    private static SceneObject? _wanted;

    /// <summary>Has the focus while the one that the player left it on is gone.</summary>
    private static SceneObject? _heir;
    private static int _stamp;

    internal static int NextStamp() => ++_stamp;

    /// <summary>A screen's places end with its canvases, so that none keeps it in memory.</summary>
    internal static void OnCanvasDestroyed()
    {
        Places.RemoveAll(static place => !place.IsAlive);
        (_current, _heir, _wanted, _aim) = (_current.Alive(), _heir.Alive(), _wanted.Alive(), _aim.Alive());
    }

    /// <summary>Moves the focus from code, without making it visible.</summary>
    public static void Set(SceneObject target)
    {
        Enter(target, NextStamp(), []);
        _wanted = target;
    }

    private static bool HasArrival => FocusTargets.IsWithinReach(_wanted) || Arriving.Exists(static mark => FocusTargets.IsWithinReach(mark.Object));

    /// <summary>True while the focus can stay where it is.</summary>
    private static bool IsSettled()
    {
        if (Places is [.., { IsThere: true } place])
        {
            (_current, _heir) = (place.Focused, null);
            return true;
        }

        return _heir != null && FocusTargets.IsWithinReach(_heir);
    }

    /// <summary>Before a key acts on the focus, remembers what lies around it. It may be gone afterwards.</summary>
    private static void Notice(List<SceneObject> targets)
    {
        if (_heir != null)
        {
            MoveTo(_heir);
        }

        if (_current != null)
        {
            Places[^1].Notice(targets);
        }
    }

    /// <summary>
    /// A main control that is newer than what the player focused last; else where they left, or what lies nearest to it now;
    /// else the only thing there is to press.
    /// </summary>
    private static void Settle()
    {
        if (!HasArrival && IsSettled())
        {
            return;
        }

        var targets = FocusTargets.All();
        var main = FindMain(targets);
        var left = Places.FindLast(place => place.IsThere) ?? Places.FindLast(place => place.IsOpen);
        Arriving.RemoveAll(mark => targets.Contains(mark.Object));
        (_current, _heir) = (null, null);
        if (FocusTargets.IsWithinReach(_wanted))
        {
            Enter(_wanted!, NextStamp(), targets);
            _wanted = null;
        }
        else if (main != null && left?.Keeps(main) != true)
        {
            Enter(main.Object, main.Stamp, targets);
        }
        else if (left != null)
        {
            ReturnTo(left);
            if (left.IsThere)
            {
                _current = left.Focused;
                left.Notice(targets);
            }
            else
            {
                _current = _heir = left.FindHeir(targets);
            }
        }
        else if (targets.FindAll(target => !FocusTargets.IsCover(target)) is var controls && (controls.Count == 1 ? controls[0] : controls.Count == 0 ? targets.LastOrDefault() : null) is { } only)
        {
            Enter(only, 0, targets);
        }
    }

    private static DefaultFocus? FindMain(IEnumerable<SceneObject> targets) => targets.Select(static target => target.Get<DefaultFocus>())
        .Where(static mark => mark is { IsActiveAndEnabled: true } && FocusTargets.IsWithinReach(mark.Object)).MaxBy(static mark => (mark!.Priority, mark.Stamp));

    private static void Enter(SceneObject target, int stamp, List<SceneObject> targets)
    {
        if (Places.FindLast(place => place.Knows(target)) is { } known)
        {
            ReturnTo(known);
        }
        else
        {
            Places.Add(new Place(Places.FindLast(static place => place.IsOpen)));
        }

        Places[^1].Focus(target, stamp);
        if (targets.Count > 0)
        {
            Places[^1].Notice(targets);
        }

        (_current, _heir) = (target, null);
    }

    private static void ReturnTo(Place place)
    {
        while (Places[^1] != place)
        {
            Places.RemoveAt(Places.Count - 1);
        }
    }

    private static string? ScreenOf(SceneObject? target) => target.Alive()?.GetInParents<ISharedControls>()?.Screen;

    private static int? RowOf(SceneObject target) => target.GetInParents<ListScrollerCellView>()?.DataIndex;

    /// <summary>Controls that belong together, as those of a screen or a dialog: all that could be pressed while one of them had the focus.</summary>
    /// <param name="around">What has come up leaves this place open, so its controls are no news here either.</param>
    private sealed class Place(Place? around)
    {
        private readonly HashSet<SceneObject> _controls = [.. around?._controls ?? []];
        private string? _screen;
        private int? _row;
        private Area _box;

        public SceneObject Focused { get; private set; } = null!;

        public int Stamp { get; private set; }

        /// <summary>The arrows that led here, for the way back.</summary>
        public ArrowStep? LastStep { get; set; }

        /// <summary>The arrows go on from what was clicked. Enter, and an arrow that the main control takes for itself, is meant for that one.</summary>
        public SceneObject? Clicked { get; private set; }

        /// <summary>Shared controls are there on other screens too, and a row's object may show another row.</summary>
        public bool IsThere => FocusTargets.IsWithinReach(Focused) && (ScreenOf(Focused) ?? _screen) == _screen && RowOf(Focused) == _row;

        /// <summary>Code set the focus here, and nobody has seen it yet.</summary>
        public bool IsNew { get; private set; } = true;

        /// <summary>Something of it can still be pressed.</summary>
        public bool IsOpen => _controls.Any(static control => ScreenOf(control) == null && !FocusTargets.IsCover(control) && FocusTargets.IsWithinReach(control));

        public bool IsAlive => _controls.Append(Focused).Any(static control => control.IsAlive() && ScreenOf(control) == null);

        public bool Knows(SceneObject target) => (Focused == target || _controls.Contains(target)) && (ScreenOf(target) ?? _screen) == _screen;

        /// <summary>Whoever comes back finds the focus where they left, and code that set it before it could be seen knew of the main control.</summary>
        public bool Keeps(DefaultFocus main) => IsNew || Stamp >= main.Stamp || Knows(main.Object);

        public void Focus(SceneObject target, int stamp)
        {
            (Focused, Stamp, LastStep, Clicked) = (target, stamp, null, null);
            (_row, _screen, _box) = (RowOf(target), ScreenOf(target) ?? _screen, FocusTargets.Box(FocusTargets.FigureOf(target).Rect));
        }

        public void Click(SceneObject clicked)
        {
            Focus(FindMain(_controls)?.Object ?? Focused, NextStamp());
            Clicked = clicked;
        }

        /// <summary>Remembers what lies around the focus, as it may be gone after the next key.</summary>
        public void Notice(List<SceneObject> targets)
        {
            IsNew = false;
            _controls.RemoveWhere(static control => !control.IsAlive());
            _controls.UnionWith(targets);
            _screen = targets.Select(ScreenOf).FirstOrDefault(static screen => screen != null) ?? _screen;
            _box = FocusTargets.Box(FocusTargets.FigureOf(Focused).Rect);
        }

        /// <summary>What lies nearest to where the focus was. Not the header, which belongs to no screen.</summary>
        public SceneObject? FindHeir(List<SceneObject> targets)
        {
            var from = PreferRight(_box);
            return targets.Where(static target => ScreenOf(target) == null && !FocusTargets.IsCover(target)).MinBy(target =>
            {
                var box = SeenBox(target);
                var way = Vector2.Abs(box.Center - from.Center);
                return Vector2.Max(way - (box.Size + from.Size) / 2, Vector2.Zero).Length() + 0.01f * way.Length();
            });
        }
    }
}
