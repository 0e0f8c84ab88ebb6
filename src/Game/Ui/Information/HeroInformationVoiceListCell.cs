using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One line of a hero's voice list; pressing it plays the line.</summary>
public sealed class HeroInformationVoiceListCell : ListScrollerCellView
{
    [FromScene] private UITextPro _name;
    [FromScene] private UIButton _playButton;
    private Action? _play;

    public void Setup(string name, Action play)
    {
        _name.Text = name;
        _play = play;
    }

    protected override void OnFirstFrame() => _playButton.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => _play?.Invoke()).AddTo(this);
}
