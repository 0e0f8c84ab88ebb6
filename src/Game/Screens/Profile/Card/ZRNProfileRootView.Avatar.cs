/*
 * Opens the avatar editor and the birthday entry from the card and shows the outcome. Both load a
 * scene, step the profile's canvas back until that scene has closed, and do nothing if it did not
 * open. An edited avatar arrives through a callback set before the wait, while the birthday is
 * read again afterwards. SetOriginalAvatarController has to run beforehand if the avatar behind
 * the card is to change too.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

// The own card's ways into the avatar editor and the birthday entry.
public sealed partial class ZRNProfileRootView
{
    [FromScene] private SceneObject _birthdayInfo;
    [FromScene] private RichText _birthdayValue;

    private ZRNAvatarController? _originalAvatarController;
    private ZRNProfileController.OpenController _openController;

    public void SetOriginalAvatarController(ZRNProfileController.OpenController openController, int avatarIndex)
    {
        _openController = openController;
        var avatars = ZRNAvatarManager.Instance;
        // The opener decides where the index is looked up, and is kept because ShowEditedAvatar
        // needs it again.
        _originalAvatarController = openController == ZRNProfileController.OpenController.UI ? avatars.GetAvatarControllerForUI(avatarIndex) : avatars.GetAvatarController(avatarIndex);
    }

    private async Task EditAvatarAsync()
    {
        if (await SocialApi.OpenSceneAsync<ZRNAvatarEditSceneController>(SceneKeyDef.AvatarEdit, new ZRNAvatarEditSceneEntryParam { _isFirstEdit = false }) is not { } editor)
        {
            return;
        }

        // Null outside the home scene. The closing callback checks it again, since the avatar may
        // be gone by then.
        var walker = SceneUtils.TryGetHomeMenuScene(out var home) ? home.GetSelfHomeMenuAvatar() : null;
        walker?.SetWalkAnimationEnable(false);
        editor.OnEditedAndCloseScene = ShowEditedAvatar;
        editor.OnCloseScene = () => walker.Alive()?.SetWalkAnimationEnable(true);
        await ScreenLayer.StepBackUntilClosedAsync(Object.GetInParents<ZRNProfileController>()!.Get<Canvas>()!, editor);
    }

    private void ShowEditedAvatar(AvatarContext context)
    {
        // The avatar behind the card is redrawn only if it came from the UI lookup; the card's own
        // one below is redrawn in either case.
        if (_openController == ZRNProfileController.OpenController.UI)
        {
            _originalAvatarController.Alive()?.SetContext(context, loadFromPool: true);
        }

        var shown = ZRNAvatarManager.Instance.GetOrCreateAvatarControllerForSpecialUI(ZRNAvatarManager.SpSlot.ProfileCard);
        shown.SetWhite(cacheUnloadParts: true);
        shown.SetContext(context, loadFromPool: false);
    }

    private async Task EditBirthdayAsync()
    {
        var entry = new ZRNPlayerRegistrationSceneEntryParam { CheckTOU = false, BirthdaySet = true };
        if (await SocialApi.OpenSceneAsync<ZRNPlayerRegistrationController>(SceneKeyDef.ZRNPlayerRegistration, entry) is { } registration)
        {
            await ScreenLayer.StepBackUntilClosedAsync(Object.GetInParents<ZRNProfileController>()!.Get<Canvas>()!, registration);
            // Runs even if nothing was entered; a missing birthday becomes empty text, which
            // brings the button back.
            ResetBirthday();
        }
    }

    private void ResetBirthday() => SetBirthday(PlayerInfoModel.Get().Profile.Avatar.BirthDay ?? "");

    /// <summary>Shows a birthday of the form "12/31"; for any other text, the button that enters one.</summary>
    private void SetBirthday(string text)
    {
        // Both need a starting value, because the && chain below can stop before TryParse assigns
        // them.
        var (month, day) = (0, 0);
        // "12/31" gives 12 and 31, and further parts are ignored. Empty text splits into a single
        // part and "12/x" fails at the day, so both count as not set.
        var isSet = text.Split('/') is [var first, var second, ..]
            && int.TryParse(first, CultureInfo.InvariantCulture, out month) && int.TryParse(second, CultureInfo.InvariantCulture, out day);
        _birthdayEditButton.SetActive(!isSet);
        _birthdayInfo.SetActive(isSet);
        _birthdayValue.Text = TextFormat.Of("TXT_UI@CreateAccount_Month", month) + TextFormat.Of("TXT_UI@CreateAccount_Day", day);
    }
}
