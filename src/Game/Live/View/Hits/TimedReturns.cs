using System.Runtime.InteropServices;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Switches objects off after their time, without making anything for it.</summary>
internal sealed class TimedReturns
{
    private readonly List<(SceneObject Object, float Left)> _playing = new(64);

    public void Add(SceneObject played, float seconds) => _playing.Add((played, seconds));

    /// <summary>To be called once a frame.</summary>
    public void Step()
    {
        var playing = CollectionsMarshal.AsSpan(_playing);
        var kept = 0;
        foreach (var (played, left) in playing)
        {
            if (left > GameTime.Delta)
            {
                playing[kept++] = (played, left - GameTime.Delta);
            }
            else
            {
                played.SetActive(false);
            }
        }

        CollectionsMarshal.SetCount(_playing, kept);
    }
}
