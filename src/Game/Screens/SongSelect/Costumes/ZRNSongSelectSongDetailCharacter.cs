using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>The portrait of one member.</summary>
public sealed partial class ZRNSongSelectSongDetailCharacter : Component
{
    private const int AnimatedChildren = 3;

    [FromScene] private UIImage _mainImage;
    [FromScene] private UIButton _button;
    [FromScene] private RichText _heroName;
    [FromScene(Optional = true)] private Animator? _animator;

    private int _heroId;

    public Action<int>? OnSelected { get; set; }

    /// <summary>For a screen that lets another hero stand in: gets the hero before and after.</summary>
    public Action<int, int>? OnHeroChanged { get; set; }

    public Action<int>? OnLongTapped { get; set; }

    /// <param name="isHerocange">Another hero stands in; the place still belongs to the stage's own.</param>
    public void SetCharacterId(int heroId, int costumeId, bool isHerocange)
    {
        Object.SetActive(costumeId != 0);
        if (costumeId == 0)
        {
            return;
        }

        _heroId = isHerocange ? _heroId : heroId;
        _heroName.Text = HeroModel.Get(heroId).HeroShortName;
        ApplyHeroParallelogramImage(_mainImage, heroId, costumeId);
    }

    protected override void OnWake() => _button.OnAcceptedClickAsObservable().Subscribe(_ => OnSelected?.Invoke(_heroId)).AddTo(this);

    /// <summary>Restarts the portrait's animation.</summary>
    protected override void OnPause(bool paused)
    {
        _animator?.Object.SetActive(false);
        _animator?.Object.SetActive(true);
    }

    /// <summary>A portrait that is hidden in mid-hop must not come back raised.</summary>
    protected override void OnDisable()
    {
        foreach (var child in Transform.Children.Take(AnimatedChildren).Where(child => child.LocalPosition.Y > 0))
        {
            child.LocalPosition = child.LocalPosition with { Y = 0 };
        }
    }
}
