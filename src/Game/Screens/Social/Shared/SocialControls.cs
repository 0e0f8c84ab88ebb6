using PBCommonProfile;
using R3;
using Tempolane.Engine;

namespace Vay;

internal static class SocialControls
{
    /// <summary>Times further back than this are shown as a date.</summary>
    private const int PassedDaysLimit = 365;

    public static void WhenClicked(this UIButton button, Action action, bool autoGuard = false) =>
        button.OnAcceptedClickAsObservable(autoGuard).Subscribe(_ => action()).AddTo(button);

    public static void WhenClicked(this UIButton button, Func<Task> action, bool autoGuard = false) => button.WhenClicked(() => action().Forget(button.Name), autoGuard);

    public static string PassedTime(long unixSeconds) => ServerDateTime.GetPassedTimeString(unixSeconds, PassedDaysLimit);

    /// <summary>Shows the label of setting number i + 1 on widget i, and hides the widgets of empty slots.</summary>
    public static void ShowLabels(IReadOnlyList<ZRNProfileLabelItem> widgets, ProfileInfo profile)
    {
        for (var slot = 0; slot < widgets.Count; slot++)
        {
            var id = LabelInSlot(profile, slot);
            widgets[slot].Object.SetActive(id != 0);
            if (id != 0)
            {
                widgets[slot].Setup(id);
            }
        }
    }

    public static int LabelInSlot(ProfileInfo profile, int slot) =>
        profile.ProfileLabelSettingInfoList.FirstOrDefault(setting => setting.SettingNo == slot + 1)?.ProfileLabelInfoId ?? 0;
}
