using Tempolane.Engine;

namespace Vay;

/// <summary>A panel that confirms a grave step by holding a button.</summary>
public sealed class GuildConfirmation : Component
{
    private const float _executeSec = 5;

    [FromScene] private UIButton _cancelButton;
    [FromScene] private UIButton _executeButton;
    [FromScene] private Slider _progressBar;

    private Action? _onDone;

    public void Init(Action onDone)
    {
        _onDone = onDone;
        _cancelButton.WhenClicked(onDone);
    }

    protected override void OnUpdate()
    {
        var progress = _executeButton.IsPressed ? (float)_executeButton.HeldSeconds / _executeSec : 0;
        _progressBar.Object.SetActive(_executeButton.IsPressed && progress < 1);
        _progressBar.Value = progress;
        if (progress >= 1)
        {
            _onDone?.Invoke();
        }
    }
}
