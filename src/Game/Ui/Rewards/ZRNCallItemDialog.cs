using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Lies on an item's icon and explains the item on a long press. A plain click goes to the control underneath;
/// where there is none, it explains the item too, as users of a mouse or keyboard expect.
/// </summary>
public sealed partial class ZRNCallItemDialog : Component
{
    [FromScene(Optional = true)] private UIImage? _itemIconImage;
    [FromScene] private UIButton _longPressButton;
    [FromScene] private ItemExplainDialog _itemExplainPrefab;
    [FromScene(Optional = true)] private Button? _underButton;
    [FromScene(Optional = true)] private Toggle? _underToggle;
    [FromScene(Optional = true)] private float _longPressSec = 0.5f;
    private UIToggle? _underToggleUi;
    private ItemExplainDialog? _dialog;
    private bool _isInited;

    /// <summary>The text id of the item's name; used where there is no <see cref="rewardModel"/>.</summary>
    [FromScene(Optional = true)] public string itemId = "";

    /// <summary>Fills {0} in the name.</summary>
    [FromScene(Optional = true)] public string changeValue = "";

    /// <summary>The explanation's text id, for a bundle whose picture shows only one of its items.</summary>
    public string explainId = "";

    /// <summary>Replace the bracketed spans of the explanation, in order.</summary>
    public List<string> changeTextList = [];

    public RewardModel? rewardModel;

    public void Init()
    {
        if (_isInited)
        {
            return;
        }

        _isInited = true;
        _underToggleUi = _underToggle?.Get<UIToggle>();

        // Inside another control the keyboard stops on that control only, so holding it explains the item too.
        var under = _underButton ?? (Control?)_underToggle;
        _longPressButton.Focusable = under == null;
        if (under?.Object.GetOrAdd<PressTimer>() is { } timer)
        {
            timer.HoldSeconds = _longPressSec;
            timer.Held.Subscribe(_ => OpenExplanation()).AddTo(this);
        }

        _longPressButton.OnAcceptedLongPressAsObservable(intervalSecond: _longPressSec).Subscribe(_ => OpenExplanation()).AddTo(this);
        _longPressButton.OnAcceptedClickAsObservable(playSE: false).Where(_ => !_dialog.IsAlive()).Subscribe(_ => PassClickOn()).AddTo(this);
    }

    internal static string FillBrackets(string text, IEnumerable<string> values)
    {
        foreach (var value in values)
        {
            var (open, close) = (text.IndexOf('['), text.IndexOf(']'));
            if (open >= 0 && close > open)
            {
                text = text[..open] + value + text[(close + 1)..];
            }
        }

        return text;
    }

    protected override void OnFirstFrame()
    {
        if (rewardModel == null && itemId.Length > 0)
        {
            Init();
        }
    }

    /// <summary>Texts are found by the picture's name. Costumes and avatar parts have many pictures and one text for their kind.</summary>
    private string TextIdFor(string? picture, string suffix)
    {
        var id = $"TXT_UI@{picture}_{suffix}";
        var kindId = $"TXT_UI@{(rewardModel == null ? null : Utils.RewardUtils.GetKindIcon(rewardModel.Type))}_{suffix}";
        return MasterManager.HasText(id) ? id : MasterManager.HasText(kindId) ? kindId : "";
    }

    private void PassClickOn()
    {
        if (_underButton.IsAlive())
        {
            EventSystemUtility.Click(_underButton);
        }
        else if (_underToggle.IsAlive())
        {
            _underToggle.IsOn = true;
            UIToggle.PlaySE(_underToggleUi, true);
        }
        else
        {
            UIButton.PlaySE(_longPressButton);
            OpenExplanation();
        }
    }

    private void OpenExplanation()
    {
        if (_itemIconImage == null || (rewardModel == null && itemId.Length == 0))
        {
            return;
        }

        // A label's badge hides the icon, whose sprite may then be that of an earlier reward.
        var picture = rewardModel != null ? AddressableNameParser.ParseImage(rewardModel.IconImageAsset).name : _itemIconImage.Sprite?.Name;
        var textId = explainId.Length > 0 ? explainId : TextIdFor(picture, "Explain");
        _dialog = NewDialogManager.I.OpenDialogOverlay(_itemExplainPrefab).SetDisableLifetimeParent(Object);
        _dialog.SetExplainById(textId);
        _dialog.SetEffectById(TextIdFor(picture, "Effect"));
        if (rewardModel != null)
        {
            _dialog.SetIconImage(rewardModel.IconImageAsset);
            _dialog.SetName(rewardModel.Name);
            return;
        }

        var name = MasterManager.GetText(itemId);
        _dialog.SetIconImageForSprite(_itemIconImage.Sprite);
        _dialog.SetName(changeValue.Length == 0 ? name : TextFormat.Fill(name, changeValue));
        if (changeTextList.Count > 0)
        {
            _dialog.SetExplain(FillBrackets(MasterManager.GetText(textId), changeTextList));
        }
    }
}
