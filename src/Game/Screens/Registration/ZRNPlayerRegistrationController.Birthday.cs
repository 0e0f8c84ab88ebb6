/*
 * Lets the player pick a month and a day, asks for confirmation, then stores the birthday and
 * leaves. The steps are chained by closing animations: a button only plays CloseState, and
 * OnSecondScreenClosed picks the next window when the animation ends. It looks at which root is
 * active and at _completed, so both must be right before an animation is started.
 */
using System.Globalization;
using PBAApiAvatarBirthdayReg;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The birthday: a selection, then a confirmation.
public sealed partial class ZRNPlayerRegistrationController
{
    /// <summary>
    /// Any leap year will do: it makes DaysInMonth give 29 days for February, so that 29 February
    /// can be chosen.
    /// </summary>
    private const int LeapYear = 1996;

    [FromScene] private SceneObject _birthdaySelectRoot;
    [FromScene] private Animator _birthdaySelectAnim;
    [FromScene] private DropDown _birthdayMonthDropdown;
    [FromScene] private DropDown _birthdayDayDropdown;
    [FromScene] private UIButton _birthdayDecideButton;
    [FromScene] private UIButton _birthdayCancelButton;
    [FromScene] private SceneObject _birthdayConfirmationRoot;
    [FromScene] private Animator _birthdayConfirmationAnim;
    [FromScene] private RichText _birthdayConfirmationText;
    [FromScene] private UIButton _birthdayConfirmationDecideButton;
    [FromScene] private UIButton _birthdayConfirmationCancelButton;

    /// <summary>
    /// The dropdown's index counts from 0, so index 0 is January.
    /// </summary>
    private int Month => _birthdayMonthDropdown.Value + 1;

    private int Day => _birthdayDayDropdown.Value + 1;

    /// <summary>
    /// Also the way back from an unfinished confirmation. The dropdowns aren't reset, so the
    /// earlier choice is still there.
    /// </summary>
    public void OpenBirthdaySelect()
    {
        _birthdayConfirmationRoot.SetActive(false);
        _birthdaySelectRoot.SetActive(true);
        _birthdaySelectAnim.Play(OpenState);
        Guard.Deactivate();
    }

    /// <summary>
    /// Only plays the animation. At its end _completed decides between leaving and returning to the
    /// selection.
    /// </summary>
    public void CloseScene() => _birthdayConfirmationAnim.Play(CloseState);

    private static List<DropDownOption> Numbers(int count) => [.. Enumerable.Range(1, count).Select(number => new DropDownOption { Text = number.ToString(CultureInfo.InvariantCulture) })];

    private void StartBirthday()
    {
        // This is the scene's own object, not the global guard behind the Guard property.
        _inputGuard.SetActive(true);
        _birthdayMonthDropdown.Options = Numbers(12);
        _birthdayMonthDropdown.Changed.Add(index => SetBirthdayDayDropdownOptions(index + 1));
        // The handler above runs only on a change, so the first list of days is filled here, for
        // January.
        SetBirthdayDayDropdownOptions(1);
        OnClick(_birthdayDecideButton, () => _birthdaySelectAnim.Play(CloseState), isGuarded: true);
        OnClick(_birthdayCancelButton, Leave);
        OnClick(_birthdayConfirmationDecideButton, () => PlayerBirthdayDecide(Month, Day).Forget("Registering the birthday"), isGuarded: true);
        OnClick(_birthdayConfirmationCancelButton, CloseScene, isGuarded: true);
        OpenBirthdaySelect();
    }

    private void SetBirthdayDayDropdownOptions(int month)
    {
        var days = DateTime.DaysInMonth(LeapYear, month);
        // Keeps the chosen day where the month has it, else takes the last one: from 31 January,
        // index 30 is clamped to 28 for February, which is day 29. It is read before the options
        // are replaced.
        var index = Math.Clamp(_birthdayDayDropdown.Value, 0, days - 1);
        _birthdayDayDropdown.Options = Numbers(days);
        _birthdayDayDropdown.Value = index;
        _birthdayDayDropdown.RefreshShownValue();
    }

    private void OpenBirthdayConfirmation()
    {
        _birthdaySelectRoot.SetActive(false);
        _birthdayConfirmationText.Text = TextFormat.Of("TXT_UI@CreateAccount_Desc12", Month, Day);
        _birthdayConfirmationRoot.SetActive(true);
        _birthdayConfirmationAnim.Play(OpenState);
        Guard.Deactivate();
    }

    private async Task PlayerBirthdayDecide(int month, int day)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            // Two digits each, so 5 March is stored as "03/05".
            ServerDataSave.UpdateBirthday(string.Create(CultureInfo.InvariantCulture, $"{month:D2}/{day:D2}"));
        }
        else if (await SendAPI_AvatarBirthdayReg(month, day))
        {
            SavedAccountInfoModel.SaveLocalData();
        }
        else
        {
            // _completed is still false here, so dismissing the error closes the confirmation and
            // brings the selection back.
            await ShowRequestErrorAsync(CloseScene);
            return;
        }

        PlayerInfoModel.Get().Profile.Avatar.SetBirthday(month, day);
        // Must be set before the closing animation ends, or the selection would open again.
        _completed = true;
        CloseScene();
    }

    private async Task<bool> SendAPI_AvatarBirthdayReg(int month, int day) =>
        (await GameHttp.I.Send(new PBAApiAvatarBirthdayRegReq { Month = month, Day = day }, cancellationToken: DestroyToken)).Succeeded;

    private void Leave()
    {
        // Lowered even if TryLeave then refuses, so that the screen stays usable.
        Guard.Deactivate();
        if (TryLeave(raiseGuard: false))
        {
            BackToPreviousScene(dontpop: true, changeInputGuard: false);
        }
    }
}
