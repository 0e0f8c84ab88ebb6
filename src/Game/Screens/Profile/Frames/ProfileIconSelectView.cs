/*
 * Provides the open and close handling that both icon selections inherit unchanged. Decide and
 * Close take the same path, so OnClosed does not tell its listener which of them was used.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The buttons and events of an icon selection. There are no icons to choose yet, and no screen opens one.</summary>
public abstract class ProfileIconSelectView : Component
{
    [FromScene] protected UIButton _decideButton;
    [FromScene] protected UIButton _cancelButton;
    [FromScene] protected UIButton _allCancelButton;

    public Action? OnClosed { get; set; }
    public Action? OnCloseAll { get; set; }

    public void Open()
    {
        Object.SetActive(true);
        SocialApi.GlobalGuard.Deactivate();
    }

    public void Decide() => OnCloseAnimationEnd();

    public void Close() => OnCloseAnimationEnd();

    public void OnCloseAnimationEnd()
    {
        // The listener runs while this panel is still active and before the guard is lowered.
        OnClosed?.Invoke();
        Object.SetActive(false);
        SocialApi.GlobalGuard.Deactivate();
    }

    protected override void OnWake()
    {
        _decideButton.WhenClicked(Decide, autoGuard: true);
        _cancelButton.WhenClicked(Close, autoGuard: true);
        // Only raises the event; hiding this panel is left to the listener.
        _allCancelButton.WhenClicked(() => OnCloseAll?.Invoke(), autoGuard: true);
    }
}

public sealed class ZRNProfileMainIconSelectView : ProfileIconSelectView;

public sealed class ZRNProfileFavoriteIconSelectView : ProfileIconSelectView;
