/*
 * Gives a calendar day its label, its state switcher and its stamp, which plays on an animator
 * layer of its own; the stamp's sound is static so that ZRNLoginBonusViewBase can play it without
 * a day item.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One day in the calendar of a period bonus.</summary>
public sealed class ZRNLoginBonusDailyItem : RewardItem
{
    private const int StampLayer = 2;

    [FromScene] private UITextPro _day;
    [FromScene] private ActiveSwitcher _switcher;
    [FromScene] private Animator _animator;

    public UITextPro Day => _day;

    public ActiveSwitcher Switcher => _switcher;

    public Animator Animator => _animator;

    public void PlayStamp()
    {
        _animator.Play("Stamp", StampLayer);
        PlayStampSound();
    }

    internal static void PlayStampSound() => SoundManager.Instance?.PlayByCueId("SE_System_LoginBonusStamp");
}
