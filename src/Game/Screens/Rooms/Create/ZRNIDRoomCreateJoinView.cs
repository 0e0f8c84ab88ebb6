/*
 * Collects up to five digits from the pad or the keyboard and hands them on as one number. Both
 * ways of typing end in OnInputID, and each change of _inputIds is followed by Refresh, which
 * redraws the places and decides whether the join button can be used. Init must run first, since
 * it wires the keys and empties the places.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The number pad for a room's five digits. The keyboard's digits work too.</summary>
public sealed class ZRNIDRoomCreateJoinView : Component, IFocusKeys
{
    public const int IdDigits = 5;

    [FromScene] private RichText[] _ids;
    [FromScene] private UIButton _joinButton;
    [FromScene] private List<UIButton> _tenKey;
    [FromScene] private UIButton _clearButton;

    private readonly List<int> _inputIds = new(IdDigits);

    public Action<int>? OnClickJoinRoomButton { get; set; }

    /// <summary>
    /// Digits are joined from the left: 0, 4, 2, 1, 7 gives 4217. Leading zeros vanish, so the
    /// count of digits has to be checked apart from the number. No digits give 0.
    /// </summary>
    private int TeamNo => _inputIds.Aggregate(0, (number, digit) => 10 * number + digit);

    public void Init()
    {
        _joinButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickJoinRoom()).AddTo(this);
        _clearButton.OnAcceptedClickAsObservable().Subscribe(_ => ClearId()).AddTo(this);
        // A key's place in the scene's list is its digit, so the list must run from 0 to 9.
        foreach (var (digit, key) in _tenKey.Index())
        {
            key.CountsEveryPress = true;
            key.OnAcceptedClickAsObservable().Subscribe(_ => OnInputID(digit)).AddTo(this);
        }

        ClearId();
    }

    public void ClearId()
    {
        _inputIds.Clear();
        Refresh();
    }

    /// <summary>A sixth digit pushes the first one out.</summary>
    public void OnInputID(int digit)
    {
        if (_inputIds.Count == IdDigits)
        {
            _inputIds.RemoveAt(0);
        }

        _inputIds.Add(digit);
        Refresh();
    }

    public void OnClickJoinRoom() => OnClickJoinRoomButton?.Invoke(TeamNo);

    public bool OnFocusKey(Key key)
    {
        if (key is >= Key.D0 and <= Key.D9)
        {
            OnInputID((int)(key - Key.D0));
            if (_joinButton.Interactable)
            {
                KeyboardFocus.Set(_joinButton.Object);
            }
        }
        else if (key == Key.Backspace)
        {
            // Backspace empties the whole number, not just its last digit.
            ClearId();
        }

        return key is (>= Key.D0 and <= Key.D9) or Key.Backspace;
    }

    private void Refresh()
    {
        foreach (var (place, text) in _ids.Index())
        {
            text.Text = place < _inputIds.Count ? _inputIds[place].ToString(CultureInfo.InvariantCulture) : "";
        }

        _joinButton.Interactable = _inputIds.Count == IdDigits && TeamNo != TeamManager.InvalidIDTeamNo;
    }
}
