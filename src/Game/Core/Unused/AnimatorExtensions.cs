using System.Collections;
using Tempolane.Engine;

namespace Vay;

public static class AnimatorExtensions
{
    /// <summary>Plays a state and ends when it has run once, when another one took over, or when the animator is gone.</summary>
    public static async Task PlayAsync(this Animator animator, int hash, int layer = 0, CancellationToken breakToken = default)
    {
        if (breakToken.IsCancellationRequested)
        {
            return;
        }

        animator.Play(hash, layer);
        while (animator.IsAlive() && animator.Object.IsActive)
        {
            await Wait.Frame(breakToken);
            if (HasEnded(animator, hash, layer))
            {
                return;
            }
        }
    }

    /// <summary>The same as a routine.</summary>
    public static IEnumerator PlayFrameRoutine(this Animator animator, int hash, int layer = 0)
    {
        animator.Play(hash, layer);
        while (animator.IsAlive() && animator.Object.IsActive)
        {
            yield return null;
            if (HasEnded(animator, hash, layer))
            {
                yield break;
            }
        }
    }

    private static bool HasEnded(Animator animator, int hash, int layer)
    {
        var state = animator.State(layer);
        return state.NormalizedTime >= 1 || !state.Is(hash);
    }
}
