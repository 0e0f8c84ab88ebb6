/*
 * Fills a calendar from a period bonus: background, title, banner, last day and one row for each
 * day. UpdateViewState does it all after the base class has set up the main reward, and plays the
 * stamp on today's row.
 */
using PBCommonLogbo;
using Tempolane.Engine;

namespace Vay;

/// <summary>A bonus that runs over several days, shown as a calendar.</summary>
public sealed class ZRNLoginBonusPeriodView : ZRNLoginBonusViewBase<PeriodLoginBonusModel>
{
    [FromScene] private UIImage _bgImage;
    [FromScene] private ImageAspectRatioFitter _bgImageAspectRatioFitter;
    [FromScene] private UIImage _banner;
    [FromScene] private UITextPro _title;
    [FromScene] private MultipleText _period;
    [FromScene] private RewardItemsView _dailyItemsView;

    /// <summary>
    /// The order matters: states are computed as an offset from Today, and their numbers select the
    /// look in the switcher.
    /// </summary>
    private enum DayState { Received, Today, Tomorrow, Later }

    protected override void UpdateViewState()
    {
        base.UpdateViewState();
        var bonus = _loginBonus!;
        if (bonus.PeriodType == LogboSerialType.Comeback)
        {
            ShowHero();
        }

        ShowBackground(_bgImage, _bgImageAspectRatioFitter, bonus.BgImageAsset);
        _title.Text = bonus.Title;
        _banner.LoadBanner(bonus.Banner);
        // A bonus with OpenDay set runs that many days from FirstDt; with 0 it ends at EndDt.
        var end = bonus.OpenDay != 0 ? bonus.FirstDt.AddDays(bonus.OpenDay) : bonus.EndDt;
        _period.SetText(TextFormat.Of("TXT_UI@General_UntilFormat", ServerDateTime.ToLocalDateTimeString(end.ToUnixTimeSeconds(), MasterManager.GetText("TXT_UI@LoginBonus_PeriodFormat"))));
        foreach (var (index, (reward, row)) in bonus.DayRewards.Zip(_dailyItemsView.Items.Cast<ZRNLoginBonusDailyItem>()).Index())
        {
            // On day 3, index 1 gives -1 (Received), index 2 gives 0 (Today), index 3 gives 1
            // (Tomorrow), and index 6 gives 4, clamped to 2 (Later).
            var state = DayState.Today + Math.Clamp(index + 1 - bonus.Day, -1, 2);
            row.Setup(reward, isNewLine: true);
            row.Day.RichText.SetText(index + 1);
            row.Switcher.SwitchActive((int)state);
            if (state == DayState.Today)
            {
                row.PlayStamp();
            }
        }
    }
}
