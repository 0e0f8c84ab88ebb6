/*
 * Times two animation loads one after the other: 500 animators put at a new point of one clip,
 * then a timeline player moved on by a sixtieth of a second per step. Both go through Median,
 * whose action makes the change and then runs a frame of the shared loop. Measure is an iterator,
 * so the second load is built only once the caller asks for its figure.
 */
using Tempolane.Engine;

namespace Tempolane.Benchmarks;

/// <summary>The animation step of a busy frame: 500 objects that are posed anew every frame, and a stage's timeline.</summary>
internal sealed class AnimationTime : IFigure
{
    private const int Frames = 1000;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        Loop.Reset();
        var clip = new AnimationClip
        {
            Name = "Move",
            Length = 1,
            Tracks =
            [
                new CurveTrack { Value = "Position", Keys = "0:0,0,0 0.5:1,5,2:OutQuad 1:0,9,3:InQuad" },
                new CurveTrack { Value = "Scale", Keys = "0:0.5 0.2:1.1:OutCubic 1:1" },
                new CurveTrack { Target = "Ring", Value = "Scale", Keys = "0:3 1:1" },
                new CurveTrack { Target = "Ring", Value = "Rotation.Z", Keys = "0:0 1:180" },
            ],
        };
        var animators = Enumerable.Range(0, 500).Select(_ => Make(clip)).ToList();
        var move = Animator.Hash("Move");
        // The time wraps and stays below the clip's length of 1: step 90 gives 90 % 60 / 60f =
        // 0.5, the middle key of the position.
        yield return ("animators_500_ms", Median(i => animators.ForEach(animator => animator.PlayAt(move, i % 60 / 60f))));
        // The animators go before the timeline is built, so that its frames don't carry them too.
        animators.ForEach(animator => animator.Object.DestroyNow());

        var player = new SceneObject("Stage").Add<TimelinePlayer>();
        player.Asset = new TimelineAsset { Tracks = [.. Enumerable.Range(0, 40).Select(i => Track(i, clip))] };
        foreach (var track in player.Asset.Tracks)
        {
            player.Bind(track, Make(null).Object);
        }

        player.Play();
        yield return ("timeline_40_tracks_ms", Median(i => player.Time = i / 60.0));
    }

    private static Animator Make(AnimationClip? clip)
    {
        var one = SceneObject.Create("Note", rect: false);
        SceneObject.Create("Ring", rect: false).Transform.SetParent(one.Transform);
        var animator = one.Add<Animator>();
        animator.States = clip == null ? [] : [clip];
        one.Awaken();
        return animator;
    }

    /// <summary>
    /// Neighbouring clips overlap by 0.1 s, as one starts every 0.5 s and lasts 0.6 s. Track 3 is
    /// shifted by 0.03 s, so its second clip starts at 0.53.
    /// </summary>
    private static AnimationTrack Track(int number, AnimationClip clip) => new()
    {
        Name = $"Track {number}",
        Clips = [.. Enumerable.Range(0, 200).Select(i => new AnimationTrackClip { Start = i * 0.5 + number * 0.01, Duration = 0.6, Animation = clip })],
    };

    private static double Median(Action<int> before) => Milliseconds.Median(Frames, i =>
    {
        before(i);
        Loop.Current.RunFrame();
    });
}
