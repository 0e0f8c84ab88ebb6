using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Reminds the player that they have no copy of their data yet, and leads to making one.</summary>
public sealed class ZRNUserdataAttentionDialog : BaseDialog
{
    [FromScene] private UIButton _makeButton;

    public override void Init()
    {
        base.Init();
        PlayerInfoModel.Get().LastViewedUserdataAttentionDt = ServerDateTime.UtcNowSeconds;
        PlayerInfoModel.SaveLocalData();
        _makeButton.OnAcceptedClickAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ =>
            NewDialogManager.I.OpenUserdataCreateDialog(SceneSystem.Instance!.CurrentMainScene?.Object)?.OnCloseStart.Subscribe(_ => Close()).AddTo(this)).AddTo(this);
    }
}
