using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Flips the fever flag of the live settings, which no live reads. Its image shows while the flag is off.</summary>
public sealed class ToggleFeverModePresenter : Component
{
    [FromScene] private Button _toggleFeverModeButton;
    [FromScene(Optional = true)] private Graphic? _activeImage;

    protected override void OnFirstFrame()
    {
        _toggleFeverModeButton.Clicked.Add(OnButtonClicked);
        _activeImage?.Enabled = false;
    }

    private void OnButtonClicked()
    {
        if (IngameSettingsAsset.UseAsset is { } settings)
        {
            settings.FeverModeActive = !settings.FeverModeActive;
            _activeImage?.Enabled = !settings.FeverModeActive;
        }
    }
}

/// <summary>Hides and shows the UI layer of lives.</summary>
public sealed class ToggleIngameUIPresenter : Component
{
    [FromScene] private Button _toggleIngameUIButton;

    protected override void OnFirstFrame() => _toggleIngameUIButton.Clicked.Add(OnButtonClicked);

    private static void OnButtonClicked()
    {
        if (IngameSettingsAsset.UseAsset is { } settings)
        {
            settings.HideUILayer = !settings.HideUILayer;
        }
    }
}
