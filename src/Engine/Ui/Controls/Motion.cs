namespace Tempolane.Engine;

/// <summary>A short movement of a control: stepped while it lasts, free when it rests.</summary>
internal abstract class Motion
{
    private static readonly List<Motion> Running = [];
    private bool _listed;

    public static void StepAll()
    {
        for (var i = Running.Count - 1; i >= 0; i--)
        {
            var motion = Running[i];
            if (!motion.Step(GameTime.RealDelta))
            {
                motion._listed = false;
                Running.RemoveAt(i);
            }
        }
    }

    protected void Start()
    {
        if (!_listed)
        {
            _listed = true;
            Running.Add(this);
        }
    }

    /// <summary>Returns whether it goes on.</summary>
    protected abstract bool Step(float seconds);
}
