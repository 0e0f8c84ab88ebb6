using PBCommonDeck;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The options of the automatic deck: by power, luck or event points, or the deck that the preparation opened with.</summary>
public sealed partial class ZRNSongSelectSongDetailDeckAutoEdit : Component
{
    [FromScene] private Toggle _power;
    [FromScene] private Toggle _luck;
    [FromScene] private Toggle _lastTime;
    [FromScene] private UITextPro _lastTimeText;
    [FromScene] private Toggle _EventPt;

    private readonly CompositeDisposable _buttonOnClickDisposables = [];

    /// <summary>Shows the deck of last time as chosen, without running its option.</summary>
    /// <param name="isSuggested">The game has put that deck together: the song was not played before, or nobody knows with what.</param>
    public void Setup(bool isSuggested, Action<DeckRecommendType> recommend, Action useLastDeck)
    {
        _buttonOnClickDisposables.Clear();
        Bind(_power, () => recommend(DeckRecommendType.Score));
        Bind(_luck, () => recommend(DeckRecommendType.Luck));
        Bind(_EventPt, () => recommend(DeckRecommendType.Event));
        Bind(_lastTime, useLastDeck);
        _lastTimeText.TextId = isSuggested ? "TXT_UI@LivePrepare_Suggested" : "TXT_UI@LivePrepare_LastTime";
        _lastTime.Interactable = VolatileContext.Instance.PrevDeckCardIds.Count > 0;
        _luck.Object.SetActive(!DebugSettingsAsset.IsOffline);
        _EventPt.Object.SetActive(!DebugSettingsAsset.IsOffline && EventModel.GetCurrent() is { IsEmpty: false, Period: EventModel.PeriodType.Open });
    }

    /// <summary>The deck is none of theirs any more, so that each can be pressed again.</summary>
    public void ShowNone()
    {
        foreach (var toggle in new[] { _power, _luck, _lastTime, _EventPt })
        {
            toggle.SetSilently(false);
        }
    }

    protected override void OnDestroy() => _buttonOnClickDisposables.Dispose();

    private void Bind(Toggle toggle, Action chosen)
    {
        toggle.SetSilently(toggle == _lastTime);
        toggle.Changed.AsObservable().Where(isOn => isOn).Subscribe(_ => chosen()).AddTo(_buttonOnClickDisposables);
    }
}
