using System.Numerics;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>What a player who is always in time does for a chart, by seconds of the song.</summary>
public static class PerfectHands
{
    private const double PressSeconds = 0.04;
    private const double MashesPerSecond = 12;

    private static bool IsPlaying => SceneSystem.Instance.Alive()?.CurrentMainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing };

    /// <summary>Hits the notes of the song that is playing, through the input queue, until the result is disposed.</summary>
    /// <param name="late">By how many seconds every press on a key misses its time.</param>
    public static IDisposable HitNotes(bool usesKeys, double late = 0)
    {
        var tracks = SceneSystem.Instance!.CurrentMainScene!.Get<ChartPlayer>()!.TrackData!;
        var inputs = new Queue<(double Second, InputEvent Input)>(usesKeys ? OnKeys(tracks, _ => late) : OnMouse(tracks, Canvas.ScreenSize / 2));
        return Loop.Current.On(FrameStep.Input, () =>
        {
            var second = BeatSyncManager.Instance!.CurrentMusicTime.ExactSecond + GameTime.RealDelta;
            while (IsPlaying && inputs.TryPeek(out var next) && next.Second <= second)
            {
                Input.Add(inputs.Dequeue().Input with { Time = GameTime.RealNow - (second - next.Second) });
            }
        }, order: -500);
    }

    /// <param name="tracks">The notes.</param>
    /// <param name="late">By how many seconds a note's press misses its time, for hands that are not perfect at all; none for one that is left out.</param>
    public static List<(double Second, InputEvent Input)> OnKeys(List<TrackData> tracks, Func<NoteData, double?>? late = null)
    {
        var inputs = new List<(double Second, InputEvent Input)>();
        var (isLeft, holdsLeft, held) = (false, false, double.MinValue);
        foreach (var note in Notes(tracks))
        {
            // While one hand holds, the other one plays.
            var holds = note.second < held;
            if ((late == null ? 0 : late(note)) is not { } shift)
            {
                continue;
            }

            isLeft = note.InputType switch { InputType.Left => true, InputType.Right => false, _ when holds => !holdsLeft, _ => !isLeft };
            if (!holds)
            {
                (held, holdsLeft) = (note.EndSecond, isLeft);
            }

            var (tap, flick) = isLeft ? (Key.F, Key.E) : (Key.J, Key.U);
            switch (note.type)
            {
                case NoteData.Type.Flick:
                    Press(flick, note.second + shift, PressSeconds);
                    break;
                case NoteData.Type.Repeatedly:
                    foreach (var at in Mashes(note))
                    {
                        isLeft = !isLeft;
                        Press(isLeft ? Key.F : Key.J, at, PressSeconds);
                    }

                    break;
                default:
                    Press(tap, note.second + shift, note.IsRangeNote ? note.EndSecond - note.second - shift + 0.01 : PressSeconds);
                    if (note.type == NoteData.Type.HoldFlick)
                    {
                        Press(isLeft ? Key.U : Key.E, note.EndSecond, PressSeconds);
                    }

                    if (note.InputType == InputType.Both)
                    {
                        Press(isLeft ? Key.J : Key.F, note.second + shift, PressSeconds);
                    }

                    break;
            }
        }

        return [.. inputs.OrderBy(input => input.Second)];

        void Press(Key key, double second, double seconds)
        {
            inputs.Add((second, new InputEvent(InputKind.KeyDown, 0) { Key = key }));
            inputs.Add((second + seconds, new InputEvent(InputKind.KeyUp, 0) { Key = key }));
        }
    }

    /// <summary>For charts that never ask for two hands.</summary>
    public static List<(double Second, InputEvent Input)> OnMouse(List<TrackData> tracks, Vector2 place) =>
    [
        .. Notes(tracks).SelectMany(note => note.type switch
        {
            NoteData.Type.Repeatedly => Mashes(note).SelectMany(at => Touch(0, at, at + PressSeconds, place)),
            NoteData.Type.Flick or NoteData.Type.HoldFlick => Touch(0, note.second, note.EndSecond + PressSeconds, place, flicksAt: note.EndSecond),
            _ => Touch(0, note.second, note.EndSecond + PressSeconds, place),
        }),
    ];

    /// <summary>One press of a finger; finger 0 is the mouse.</summary>
    public static List<(double Second, InputEvent Input)> Touch(int finger, double down, double up, Vector2 place, double flicksAt = double.MaxValue)
    {
        var inputs = new List<(double, InputEvent)> { (down, Event(InputKind.PointerDown, place)) };
        for (var step = 1; step <= 6 && flicksAt < up; step++)
        {
            inputs.Add((flicksAt + (step * 0.003), Event(InputKind.PointerMove, place + new Vector2(step * 12, 0))));
        }

        inputs.Add((up, Event(InputKind.PointerUp, place)));
        return inputs;

        InputEvent Event(InputKind kind, Vector2 at) => new(kind, 0) { Finger = finger, Position = at };
    }

    private static IEnumerable<NoteData> Notes(List<TrackData> tracks) => tracks.SelectMany(track => track.notes).OrderBy(note => note.second);

    private static IEnumerable<double> Mashes(NoteData note)
    {
        for (double at = note.second; at < note.EndSecond; at += 1 / MashesPerSecond)
        {
            yield return at;
        }
    }
}
