/*
 * Drives the presenter's picture changes by moving one number between 0 and 1, either as the
 * wipe's range or as the canvas group's opacity. Each public fade goes through Start, which ends
 * the running fade, takes the first step at once and returns a task; OnUpdate takes the later
 * steps. The task ends when the fade is over, replaced, reset or destroyed, so its end alone does
 * not prove that the completion ran.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

public sealed partial class LiveScreenPresenter
{
    /// <summary>
    /// Runs one wipe or canvas fade at a time, on game time. Starting another ends the running one without its completion step.
    /// A fade of no time ends inside the call.
    /// </summary>
    public sealed class Transition : Component
    {
        [FromScene] private TransitionUI _transition;
        [FromScene] private AlphaGroup _group;

        /// <summary>A canvas fade-out pulls this group down too.</summary>
        [FromScene(Optional = true)] private AlphaGroup? _luminanceGroup;
        [FromScene(Optional = true)] private float _cutoutRange;

        private float _fadeStatTime;
        private float _endTime;
        private Run? _run;

        private enum Kind { WipeIn, WipeOut, CanvasIn, CanvasOut }

        public bool IsRunning => _run != null;

        public void Init() { }

        /// <summary>Wipes the front picture away: the range goes from 0 to 1.</summary>
        public Task FadeIn(float time, Action? completion = null) => Start(Kind.WipeIn, time, completion);

        public Task FadeOut(float time, Action? completion = null) => Start(Kind.WipeOut, time, completion);

        public Task CanvasFadeOut(float time, Action? completion) => Start(Kind.CanvasOut, time, completion);

        public Task CanvasFadeIn(float time, Action? completion) => Start(Kind.CanvasIn, time, completion);

        public void ResetTask()
        {
            // The fields are cleared before the task ends, because a waiter may resume inside
            // TrySetResult and start another fade.
            var cancelled = _run;
            (_run, _fadeStatTime) = (null, 0);
            cancelled?.Ended.TrySetResult();
        }

        protected override void OnFirstFrame()
        {
            // A fade begun before the first frame keeps its own values.
            if (_run == null)
            {
                _transition.Range = _cutoutRange;
                _group.Alpha = 1;
            }
        }

        protected override void OnUpdate()
        {
            // Start has already taken this frame's step, so a second one would count the same
            // delta twice.
            if (_run is { } run && run.StartFrame != GameTime.Frame)
            {
                Step(run);
            }
        }

        protected override void OnDestroy() => ResetTask();

        private Task Start(Kind kind, float time, Action? completion)
        {
            ResetTask();
            // Wipes need the whole canvas visible, even if they replace a half-done canvas fade.
            _group.Alpha = kind == Kind.CanvasIn ? 0 : 1;
            _endTime = time;
            var run = _run = new Run(kind, completion, GameTime.Frame, new TaskCompletionSource());
            Step(run);
            return run.Ended.Task;
        }

        private void Step(Run run)
        {
            _fadeStatTime += GameTime.Delta;
            // With time 0.5 and a delta of 0.125, the first step gives 0.25. The fourth gives 1
            // but is not yet over; the fifth, at 0.625, ends the fade.
            var isOver = _fadeStatTime > _endTime || _endTime <= 0;
            var done = isOver ? 1 : _fadeStatTime / _endTime;
            _cutoutRange = run.Kind is Kind.WipeIn or Kind.CanvasIn ? done : 1 - done;
            if (run.Kind is Kind.WipeIn or Kind.WipeOut)
            {
                _transition.Range = _cutoutRange;
            }
            else
            {
                _group.Alpha = _cutoutRange;
            }

            if (isOver)
            {
                // Cleared before the completion, which may start the next fade; clearing
                // afterwards would drop that new run.
                _run = null;
                run.Completion?.Invoke();
                run.Ended.TrySetResult();
            }
            else if (run.Kind == Kind.CanvasOut && _luminanceGroup != null)
            {
                // Min only lowers: at range 0.8 a group already at 0.3 stays there. The ending
                // step leaves the group alone.
                _luminanceGroup.Alpha = Math.Min(_luminanceGroup.Alpha, _cutoutRange);
            }
        }

        private sealed record Run(Kind Kind, Action? Completion, int StartFrame, TaskCompletionSource Ended);
    }
}
