/*
 * Cycles through a list of pictures with the same Transition that the live screen uses. Each
 * change puts the next picture behind, fades the front one away, then brings the front back at
 * once with the new sprite. RunAsync repeats the wipe until the component is destroyed.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Wipes from picture to picture by itself, to try patterns out.</summary>
public sealed class TransitionTest : Component
{
    [FromScene(Optional = true)] private bool _isAutoChange;
    [FromScene(Optional = true)] private float _firstChangeAfter = 15;
    [FromScene(Optional = true)] private float _imageCahangeSpan = 5;
    [FromScene(Optional = true)] private float _animationSpan = 0.5f;
    [FromScene] private Image _image;
    [FromScene] private Image _backimage;
    [FromScene] private Sprite[] _images = [];
    [FromScene] private LiveScreenPresenter.Transition _transition;
    [FromScene] private TransitionUI _transitionUI;

    private int _indexer;

    public void Fadeout()
    {
        ShowNextBehind();
        // FadeOut of no time sets the range back to 0 and calls Swap within one call, so the old
        // picture does not reappear.
        _transition.FadeIn(_animationSpan, () => _transition.FadeOut(0, Swap).Forget()).Forget();
    }

    public void DefalutFade()
    {
        ShowNextBehind();
        _transition.CanvasFadeOut(_animationSpan, () => _transition.CanvasFadeIn(0, Swap).Forget()).Forget();
    }

    protected override void OnFirstFrame()
    {
        if (_isAutoChange && _images.Length > 0)
        {
            RunAsync().Forget("The wipe demonstration");
        }
    }

    private async Task RunAsync()
    {
        // The wait starts before the load, so a load of 2 seconds still leaves the first change at
        // 15.
        var firstChange = Wait.Seconds(_firstChangeAfter, DestroyToken);
        _transitionUI.SetPaternSprite(await Assets.Load<Texture>("2", this));
        await firstChange;
        while (true)
        {
            Fadeout();
            // Counted from the wipe's start. A wipe longer than this span is cut short by the
            // next, and its Swap is skipped.
            await Wait.Seconds(_imageCahangeSpan, DestroyToken);
        }
    }

    /// <summary>
    /// Needs at least one picture, as the remainder by 0 throws. Three pictures come in the order
    /// 1, 2, 0.
    /// </summary>
    private void ShowNextBehind() => _backimage.Sprite = _images[_indexer = (_indexer + 1) % _images.Length];

    private void Swap() => _image.Sprite = _backimage.Sprite;
}
