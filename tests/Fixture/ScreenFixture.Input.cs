using System.Numerics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests;

// Acting as the player: everything goes through the input queue, so whatever covers a control takes the press.
public abstract partial class ScreenFixture
{
    /// <summary>How long a player would wait for a control to come into reach.</summary>
    private const int MostFramesToReach = 240;

    private const double SecondsToSee = 0.7;

    /// <summary>Clicks the middle of an object. Fails when it is not shown or something covers it.</summary>
    protected void Tap(string path, SceneObject? within = null) => TapAt(Reach(path, within));

    protected void Tap(SceneObject target) => TapAt(Reach(target.Path, () => [target]));

    /// <summary>Clicks like <see cref="Tap(string, SceneObject?)"/>, but what comes next crosses what the click has started.</summary>
    protected ScriptedDriver TapInHaste(string path, SceneObject? within = null) => Player.Tap(Reach(path, within));

    /// <summary>Two taps with no pause between them.</summary>
    protected void TapTwice(string path)
    {
        var point = Reach(path, within: null);
        Player.Tap(point).Tap(point);
        Settle();
    }

    /// <summary>Clicks the control that bears this text, or the text of this id.</summary>
    protected void TapText(string textOrId)
    {
        var wanted = MasterManager.GetText(textOrId);
        TapAt(Reach(wanted, () => ShownUi.Texts(ShownUi.Objects()).Where(text => text.PlainText == wanted || text.Text == wanted)
            .Select(text => text.Object.GetInParents<Control>()?.Object).OfType<SceneObject>()));
    }

    /// <summary>Whether a click would reach the object now, and its control would act.</summary>
    protected static bool CanTap(string path, SceneObject? within = null) =>
        FindAll(path, within).Any(one => IsWithinReach(one) && one.GetInParents<Control>() is not { CanAct: false });

    protected void LongPress(string path, double seconds = 1, SceneObject? within = null)
    {
        Player.Press(Reach(path, within), seconds);
        Settle();
    }

    /// <summary>Presses keys, one after the other.</summary>
    protected void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            LookBefore(key);
            Player.Key(key);
            Settle();
        }
    }

    /// <summary>Tabs to the control of this name and presses Enter.</summary>
    protected void PressByKeys(string name)
    {
        TabKey.MoveTo(name, () => Press(Key.Tab));
        Press(Key.Return);
    }

    protected void HoldKey(Key key, double seconds)
    {
        LookBefore(key);
        Player.Hold(key, seconds);
        Settle();
    }

    protected void Back() => Press(Key.Escape);

    /// <summary>Types into the field that is being edited.</summary>
    protected void Type(string text)
    {
        Player.Type(text);
        Settle();
    }

    /// <summary>Clicks a field and replaces its text. Enter, or a click elsewhere, ends the editing.</summary>
    protected void Type(string path, string text)
    {
        Tap(path);
        Player.Key(Key.A, KeyModifiers.Control).Key(Key.Backspace);
        Type(text);
    }

    /// <summary>Turns the wheel over an object; negative turns scroll down.</summary>
    protected void Wheel(string path, float turns)
    {
        Player.Scroll(Middle(Find(path)), turns);
        Settle();
    }

    /// <summary>Drags from the middle of an object, by pixels of a 1280 x 720 window; y counts upwards.</summary>
    protected void Drag(string path, float x, float y, double seconds = 0.2)
    {
        var from = Reach(path, within: null);
        Player.Drag(from, from + new Vector2(x, y), seconds);
        Settle();
    }

    protected void Drag(string fromPath, string toPath, double seconds = 0.2)
    {
        Player.Drag(Reach(fromPath, within: null), Middle(Find(toPath)), seconds);
        Settle();
    }

    /// <summary>What has just come up takes no Enter that nobody can have meant for it.</summary>
    private void LookBefore(Key key) => Player.Seconds(key == Key.Return ? SecondsToSee : 0);

    private static Vector2 Middle(SceneObject target) => target.Rect.ToWorldPoint(new Vector3(target.Rect.Area.Center, 0)).AsVector2();

    private static bool IsWithinReach(SceneObject target)
    {
        // A label or an icon lets the press through to the control that it lies on.
        var receiver = target.GetInParents<Control>()?.Object ?? target;
        var hit = UiRay.Cast(Middle(target))?.Transform;
        while (hit != null && hit != receiver.Transform)
        {
            hit = hit.Parent;
        }

        return hit != null && new Area(0, 0, Canvas.ScreenSize.X, Canvas.ScreenSize.Y).Contains(Middle(target));
    }

    private void TapAt(Vector2 point)
    {
        Player.Tap(point);
        Settle();
    }

    private Vector2 Reach(string path, SceneObject? within) => Reach(path, () => FindAll(path, within));

    private Vector2 Reach(string what, Func<IEnumerable<SceneObject>> candidates)
    {
        for (var frame = 0; frame < MostFramesToReach; frame++)
        {
            var found = candidates().ToList();
            if (found.Find(IsWithinReach) is { } target)
            {
                return Middle(target);
            }

            if (found.Count > 0)
            {
                WheelTowards(found[0]);
            }

            Step();
        }

        throw Failure(candidates().FirstOrDefault() is { } covered
            ? $"\"{what}\" cannot be pressed: a click there hits {UiRay.Cast(Middle(covered))?.Path ?? "nothing"}"
            : $"No control \"{what}\" is shown");
    }

    /// <summary>One turn of the wheel, when the target lies outside the view of its scroll area.</summary>
    private void WheelTowards(SceneObject target)
    {
        if (target.GetInParents<ScrollArea>()?.View is { } view && UiRay.ToLocal(view, Middle(target)) is var point && !view.Area.Contains(point))
        {
            Player.Scroll(Middle(view.Object), point.Y < view.Area.Y || point.X >= view.Area.Right ? -1 : 1);
            Settle();
        }
    }
}
