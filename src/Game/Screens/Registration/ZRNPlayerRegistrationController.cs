using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Registration in three modes: the terms with the first download, the name with the avatar, and the birthday.</summary>
public sealed partial class ZRNPlayerRegistrationController : UIMenuControllerBase
{
    private const string OpenState = "Open_L_PlayerRegistration";
    private const string CloseState = "Close";

    /// <summary>Over the header and the screen that asks, under the avatar editor.</summary>
    private const int OverlayOrder = 315;

    [FromScene] private Canvas _renderCanvas;
    [FromScene] private SceneObject _bGCanvas;
    [FromScene] private SceneObject _inputGuard;
    private ZRNPlayerRegistrationSceneEntryParam _entry = null!;
    private bool _completed;

    private static InputGuard Guard => GlobalCanvasManager.Instance!.InputGuard;

    public override void OnPressBackKey() => _ = EventSystemUtility.ClickIfUsable(_birthdayCancelButton) || EventSystemUtility.ClickIfUsable(_birthdayConfirmationCancelButton);

    /// <summary>The desktop has no push notices to ask about.</summary>
    public static Task pushConfirm() => Task.CompletedTask;

    /// <summary>Registers the platform's push token, where there is one.</summary>
    public static void SendAPI_PlayerNoticeTokenSet()
    {
        if (VolatileContext.Instance.pushToken is { Length: > 0 } token)
        {
            Network.GameHttp.I.Send(new PBAApiPlayerNoticeTokenSet.PBAApiPlayerNoticeTokenSetReq { IsEnable = true, NoticeToken = token }).Forget("Registering the push token");
        }
    }

    /// <summary>The base's start is left out: this screen is no place that a way back leads to.</summary>
    protected override void StartMe()
    {
        Guard.Deactivate();
        _entry = EntryParam as ZRNPlayerRegistrationSceneEntryParam ?? new();
        foreach (var animator in (Animator[])[_secondScreenAnim, _birthdaySelectAnim, _birthdayConfirmationAnim])
        {
            animator.Ended += state =>
            {
                if (state.Is(CloseState))
                {
                    OnSecondScreenClosed();
                }
            };
        }

        if (_entry is { CheckTOU: true, BirthdaySet: false })
        {
            StartTermsAsync().Forget("The terms of use");
            return;
        }

        _renderCanvas.Order = OverlayOrder;
        if (_entry.BirthdaySet)
        {
            StartBirthday();
        }
        else
        {
            StartName();
        }
    }

    [Sample("ZRNPlayerRegistration")]
    private static async Task Sample(Preview preview)
    {
        var step = preview.Get("step", "name");
        var entry = new ZRNPlayerRegistrationSceneEntryParam { CheckTOU = step == "terms", BirthdaySet = step == "birthday" };
        await (entry.CheckTOU ? preview.OverAsync<ZRNPlayerRegistrationController>(SceneSystem.Instance!.CurrentMainScene!, entry) : preview.OverHomeAsync<ZRNPlayerRegistrationController>(entry));
    }

    private void OnClick(UIButton button, Action action, bool isGuarded = false) => button.OnAcceptedClickAsObservable(isGuarded).Subscribe(_ => action()).AddTo(this);

    /// <summary>The end of any window's closing animation.</summary>
    private void OnSecondScreenClosed()
    {
        if (_second.ActiveSelf)
        {
            _second.SetActive(false);
        }
        else if (_birthdaySelectRoot.ActiveSelf)
        {
            OpenBirthdayConfirmation();
        }
        else if (_completed)
        {
            Leave();
        }
        else
        {
            OpenBirthdaySelect();
        }
    }

    /// <summary>The failure hook has told the reason already, and may have restarted the game.</summary>
    private async Task ShowRequestErrorAsync(Action onOk)
    {
        await Wait.Frame(DestroyToken);
        GameInstance.ShowErrorDialog(Object, category: 5, majorCode: 1, minorCode: 1, ["1"], onOk, onOk, okCloseDialog: true);
    }
}
