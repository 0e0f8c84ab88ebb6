using System.Diagnostics;
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>
/// A scripted player: taps, drags, types, waits and takes pictures, frame by frame.
/// Places are pixels from the lower left corner, or names that <see cref="Locate"/> knows.
/// </summary>
public sealed class ScriptedDriver
{
    private const double FrameTime = 1.0 / 60;

    /// <summary>Finds the middle of something on the screen by its name; the user interface sets it.</summary>
    public static Func<string, Vector2?>? Locate { get; set; }

    /// <summary>Frames to wait after each action, so that the game can answer.</summary>
    public int Settle { get; set; } = 2;

    /// <summary>Lets a frame of so many seconds pass. Replace it where somebody else runs the loop.</summary>
    public Action<double> RunFrame { get; init; } = static seconds => Loop.Current.RunFrame(seconds);

    public ScriptedDriver Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            RunFrame(FrameTime);
        }

        return this;
    }

    public ScriptedDriver Seconds(double seconds) => Frames((int)Math.Ceiling(seconds / FrameTime));

    /// <summary>Runs frames until the condition holds; fails when it takes longer than the game may take.</summary>
    public ScriptedDriver Until(Func<bool> condition, string what, double seconds = 10)
    {
        // A busy machine may need longer for a file than for all these frames, so both clocks must have run out.
        var watch = Stopwatch.StartNew();
        for (var left = (int)(seconds / FrameTime); !condition(); left--)
        {
            if (left <= 0 && watch.Elapsed.TotalSeconds >= seconds)
            {
                throw new TimeoutException($"Waited {seconds} seconds in vain: {what}");
            }

            Frames(1);

            // Files and tasks of other threads need real time too, and undrawn frames take hardly any.
            Thread.Sleep(FrameDrawing.IsSuspended ? 1 : 0);
        }

        return this;
    }

    public ScriptedDriver Tap(Vector2 at, int finger = 0) => Down(at, finger).Frames(1).Up(at, finger).Frames(Settle);

    public ScriptedDriver Tap(string name) => Tap(Find(name));

    /// <summary>Keeps a finger down for a while.</summary>
    public ScriptedDriver Press(Vector2 at, double seconds, int finger = 0) => Down(at, finger).Seconds(seconds).Up(at, finger).Frames(Settle);

    public ScriptedDriver Press(string name, double seconds) => Press(Find(name), seconds);

    public ScriptedDriver Drag(Vector2 from, Vector2 to, double seconds = 0.2, int finger = 0)
    {
        Down(from, finger);
        var steps = Math.Max(1, (int)(seconds / FrameTime));
        for (var step = 1; step <= steps; step++)
        {
            Frames(1);
            Send(InputKind.PointerMove, Vector2.Lerp(from, to, (float)step / steps), finger);
        }

        return Frames(1).Up(to, finger).Frames(Settle);
    }

    public ScriptedDriver Scroll(Vector2 at, float turns)
    {
        Input.Add(new InputEvent(InputKind.Scroll, GameTime.RealNow) { Position = at, Scroll = new Vector2(0, turns) });
        return Frames(Settle);
    }

    public ScriptedDriver Down(Vector2 at, int finger = 0) => Send(InputKind.PointerDown, at, finger);

    public ScriptedDriver Up(Vector2 at, int finger = 0) => Send(InputKind.PointerUp, at, finger);

    /// <summary>Types finished text into whatever has the focus.</summary>
    public ScriptedDriver Type(string text)
    {
        Input.Add(new InputEvent(InputKind.Text, GameTime.RealNow) { Text = text });
        return Frames(Settle);
    }

    public ScriptedDriver Key(Key key, KeyModifiers modifiers = KeyModifiers.None) => Hold(key, FrameTime, modifiers);

    /// <summary>Keeps a key down for a while.</summary>
    public ScriptedDriver Hold(Key key, double seconds, KeyModifiers modifiers = KeyModifiers.None)
    {
        Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = key, Modifiers = modifiers });
        Seconds(seconds);
        Input.Add(new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = key, Modifiers = modifiers });
        return Frames(Settle);
    }

    public ScriptedDriver Back() => Key(Engine.Key.Escape);

    private static Vector2 Find(string name) =>
        Locate?.Invoke(name) ?? throw new KeyNotFoundException($"Nothing called \"{name}\" can be touched now");

    private ScriptedDriver Send(InputKind kind, Vector2 at, int finger)
    {
        Input.Add(new InputEvent(kind, GameTime.RealNow) { Finger = finger, Position = at });
        return this;
    }
}
