using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>The boot screen as a cover: the first screen is built behind its picture and appears out of it.</summary>
public sealed class BootUpTransition : Transition
{
    [FromScene] private AlphaGroup _picture;
    [FromScene(Optional = true)] private float _duration = 0.3f;

    public override IEnumerator Out()
    {
        Object.SetActive(true);
        _picture.Alpha = 1;
        yield break;
    }

    public override IEnumerator In()
    {
        IsDoing = true;
        for (var elapsed = 0f; IsDoing && elapsed < _duration; elapsed += GameTime.Delta)
        {
            _picture.Alpha = 1 - elapsed / _duration;
            yield return null;
        }

        Abort();
    }

    public override void Abort()
    {
        IsDoing = false;
        _picture.Alpha = 1;
        Object.SetActive(false);
    }
}
