using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Ten plates at once would be too small to read: the player's own stays, the visitors' appear one at a time,
/// and at once for the visitor that the pointer or the keyboard is on. One that would hide a face, meet the player's plate, slip under a control or leave the window has to wait.
/// </summary>
public sealed class HomePlates : Component
{
    [FromScene] private List<ZRNHomeMenuAvatar> _avatars;

    /// <summary>Where a visitor's plate would hide text or slip under a control.</summary>
    [FromScene] private List<RectTransform> _takenPlaces;
    [FromScene] private float _seconds = 5;

    private int _shown;
    private float _left;

    protected override void OnUpdate()
    {
        var pointed = _avatars.FindIndex(static avatar => avatar is { IsUsing: true, IsPointedAt: true });
        if (pointed >= 0)
        {
            (_shown, _left) = (pointed, _seconds);
        }
        else if ((_left -= GameTime.Delta) <= 0 || !CanShow(_shown))
        {
            _shown = Next();
            _left = _shown == ZRNHomeMenuController.SelfAvatarIndex ? 0.5f : _seconds;
        }

        for (var i = 0; i < _avatars.Count; i++)
        {
            _avatars[i].SetPlateShown(i == _shown || i == ZRNHomeMenuController.SelfAvatarIndex);
        }
    }

    /// <summary>The next visitor; the player when there is none.</summary>
    private int Next()
    {
        for (var step = 1; step < _avatars.Count; step++)
        {
            var i = (_shown + step) % _avatars.Count;
            if (i != ZRNHomeMenuController.SelfAvatarIndex && CanShow(i))
            {
                return i;
            }
        }

        return ZRNHomeMenuController.SelfAvatarIndex;
    }

    /// <summary>The player's own plate has its place.</summary>
    private bool CanShow(int index)
    {
        if (index == ZRNHomeMenuController.SelfAvatarIndex)
        {
            return true;
        }

        var avatar = _avatars[index];
        if (!avatar.IsUsing || !avatar.IsPlateWhole())
        {
            return false;
        }

        if (CommonUIManager.Instance.Alive()?.Communicate?.OpenPart is { } chat && avatar.PlateMeets(chat.Rect))
        {
            return false;
        }

        foreach (var place in _takenPlaces)
        {
            if (avatar.PlateMeets(place))
            {
                return false;
            }
        }

        foreach (var other in _avatars)
        {
            if (other.IsUsing && avatar.PlateHidesFaceOf(other))
            {
                return false;
            }
        }

        return true;
    }
}
