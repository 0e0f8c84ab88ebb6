/*
 * Hands each carousel item to the plain card cell and turns the scroll position into a still pose
 * of the scroll animation.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The carousel's cell: the plain row, placed along the strip by its animator.</summary>
public sealed class ZRNGachaCostumeCardFancyCell : WheelCell<ZRNGachaCostumeData, NoContext>
{
    private static readonly int ScrollHash = Animator.Hash("scroll");

    [FromScene] private Animator _animator;
    [FromScene] private ZRNGachaCostumeCardCell _card;

    private float _currentPosition;

    public override void UpdateContent(ZRNGachaCostumeData itemData) => _card.Setup(itemData.Model, itemData.Limit, itemData.Selected, itemData.TapAction, itemData.OnSelected);

    public override void UpdatePosition(float position)
    {
        _currentPosition = position;
        // An inactive animator is not played; OnEnable replays the stored position, and speed 0
        // holds the pose instead of letting it run on.
        if (_animator.IsActiveAndEnabled)
        {
            _animator.Play(ScrollHash, 0, position);
        }

        _animator.Speed = 0;
    }

    protected override void OnEnable() => UpdatePosition(_currentPosition);
}
