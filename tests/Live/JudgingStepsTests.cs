using System.Globalization;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

public sealed class JudgingStepsTests
{
    private const double Step = 1 / 240.0;

    /// <summary>Every judged moment in steps, with "h" where hands that hold are heard and "!" where an input is.</summary>
    private readonly List<string> _log = [];
    private readonly JudgingSteps _steps;

    public JudgingStepsTests() => _steps = new JudgingSteps(
        second => _log.Add((second / Step).ToString("0.#", CultureInfo.InvariantCulture)), () => _log[^1] += "h");

    /// <param name="frames">Where the song is in each frame, in steps.</param>
    /// <param name="inputs">Moments of inputs, in steps.</param>
    [Theory]
    [InlineData("6", "", "0h 1 2 3 4h 5 6")]
    [InlineData("1 1.2 3.9 6", "", "0h 1 2 3 4h 5 6")]

    // An input between two steps is judged at its own moment, one on a step with that step.
    [InlineData("6", "2.5 4", "0h 1 2 2.5! 2.5 3 4h! 5 6")]
    [InlineData("1 2.7 4 6", "2.5 4", "0h 1 2 2.5! 2.5 3 4h! 5 6")]
    [InlineData("6", "2.5 2.5", "0h 1 2 2.5! 2.5! 2.5 3 4h 5 6")]

    // The song was moved: back, and far ahead.
    [InlineData("5 2 3", "", "0h 1 2 3 4h 5 2 3")]
    [InlineData("1 2520 2521", "", "0h 1 2520h 2521")]
    public void Frames_only_decide_when_the_song_is_judged(string frames, string inputs, string judged)
    {
        Play(frames, inputs);
        Assert.Equal(judged, string.Join(' ', _log));
    }

    [Fact]
    public void A_long_hitch_is_judged_in_full_and_a_new_song_from_its_beginning()
    {
        Play("1 2400", "");
        Assert.Equal(2401, _log.Count);
        _log.Clear();
        _steps.Rewind();
        Play("1", "");
        Assert.Equal(["0h", "1"], _log);
    }

    /// <summary>Frames round the song's second, each in its own way.</summary>
    [Fact]
    public void An_input_has_its_second_whichever_frame_hears_of_it()
    {
        Assert.Single(((double[])[30, 60, 144, 240]).Select(framesPerSecond =>
        {
            var steps = new JudgingSteps(_ => { }, () => { });
            for (var frame = 1; ; frame++)
            {
                var now = frame / framesPerSecond;
                steps.Follow((float)now, now);
                if (now > 100.013)
                {
                    return steps.SecondAt(100.013);
                }

                steps.StepUpTo((float)now);
            }
        }).Distinct());
    }

    [Fact]
    public void After_a_pause_inputs_are_where_the_song_is_and_what_was_judged_stays_judged()
    {
        _steps.Follow(2, 2);
        _steps.Follow(2.02f, 7.02);
        Assert.Equal(2.015f, _steps.SecondAt(7.015), 1e-5);
        _steps.StepUpTo(2.02f);
        Assert.Equal([_steps.Second, 2.02f], [_steps.SecondAt(6), _steps.SecondAt(8)]);
    }

    private void Play(string frames, string inputs)
    {
        var waiting = new Queue<double>(Read(inputs));
        foreach (var frame in Read(frames))
        {
            var second = (float)(frame * Step);
            _steps.Follow(second, frame * Step);
            while (waiting.TryPeek(out var input) && input <= frame)
            {
                _steps.JudgeAround(_steps.SecondAt(waiting.Dequeue() * Step), () => _log[^1] += "!");
            }

            _steps.StepUpTo(second);
        }

        static IEnumerable<double> Read(string numbers) =>
            numbers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => double.Parse(number, CultureInfo.InvariantCulture));
    }
}
