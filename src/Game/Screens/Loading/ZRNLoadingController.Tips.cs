/*
 * Rotates tips against a deadline, _nextTipAt, which UpdateTips compares with the game time.
 * ViewTips starts the one-time loading and requests the first tip; until then the deadline is
 * infinite and nothing rotates. TipsLoad goes on filling loadedTips while ChangeTips already shows
 * from it.
 */
using Tempolane.Engine;

namespace Vay;

// The tips that take turns during a download.
public sealed partial class ZRNLoadingController
{
    private const int LeastTips = 4;

    /// <summary>The tips whose pictures are ready, in shuffled order.</summary>
    private readonly List<(TipsMasterRecord Tip, Sprite? Image)> loadedTips = [];
    [FromScene] private SceneObject _tipsRoot;
    [FromScene] private TipsDialogPresenter _tipsPresenter;
    private int _changeTipsTimespan = 5000;
    private double _nextTipAt = double.PositiveInfinity;
    private int nowTips = -1;
    private bool loaded;
    private bool tipsNowLoading;
    private bool _isShowTips;

    public void ViewTips(bool forceActive)
    {
        if (_tipsPresenter.IsLoaTexture())
        {
            return;
        }

        _tipsRoot.SetActive(forceActive || !Entry.hideDownloadBar);
        _isShowTips |= forceActive;
        TipsLoad().Forget("Loading the tips");
        NextTip();
    }

    private void UpdateTips()
    {
        // A hidden root stops the rotation, but not the loading.
        if (!_tipsRoot.ActiveSelf)
        {
            return;
        }

        if (Input.Events.Any(static input => input.Kind == InputKind.PointerDown))
        {
            // A click shows the next tip, or stops the rotation for a player who has switched that off.
            _nextTipAt = ConfigDataModel.Get().ChangeFanArtTips ? 0 : double.PositiveInfinity;
        }

        if (GameTime.Now >= _nextTipAt)
        {
            NextTip();
        }
    }

    private void NextTip()
    {
        // Provisional, from the previous tip's duration: 5000 ms gives 5 seconds. ChangeTips sets
        // the real deadline once it has a tip.
        _nextTipAt = GameTime.Now + _changeTipsTimespan / 1000.0;
        ChangeTips().Forget("Showing a tip");
    }

    private async Task TipsLoad()
    {
        if (loaded)
        {
            return;
        }

        // Set before the first await, so repeated ViewTips calls do not load the tips twice.
        loaded = true;
        foreach (var tip in MasterManager.TipsMaster.Records.Shuffled())
        {
            await Wait.Frame(DestroyToken);
            loadedTips.Add((tip, tip.TipsImageAsset.Length == 0 ? null : await ResourceManager.RequestLoadAssetAsync<Sprite>(tip.TipsImageAsset, this)));
        }
    }

    private async Task ChangeTips()
    {
        // Requests made while a tip is being prepared are dropped, not queued.
        if (tipsNowLoading)
        {
            return;
        }

        tipsNowLoading = true;
        await Wait.Until(() => loadedTips.Count >= LeastTips, DestroyToken);
        // Starting from -1, the first index is 0. After index 3 comes 0 with four tips loaded, but
        // 4 if a fifth has arrived.
        nowTips = (nowTips + 1) % loadedTips.Count;
        var (tip, image) = loadedTips[nowTips];
        _changeTipsTimespan = tip.getDisplayTime();
        _nextTipAt = GameTime.Now + _changeTipsTimespan / 1000.0;
        await _tipsPresenter.SetWindow(tip.WindowSize, MasterManager.GetText(tip.TextId), tip.TipsImageAsset, image);
        tipsNowLoading = false;
    }
}
