/*
 * Runs the promotion panel on two clocks: the scene's list of card changes and the video that
 * restarts it. Setup sorts the list, shows the first entry at once and starts PlayVideoAsync,
 * which attaches the video's start and loop events before it loads. Each of these events makes
 * SetCardsDelay start one wait per entry, and each wait ends in SetCards. The entry shown last is
 * kept in _shownCards, so that showing it again leaves its cards standing. The waits and the
 * loading end with the panel through DestroyToken.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A gacha's promotion panel: logo, end date, and featured cards that change in step with the video.</summary>
public sealed class ZRNGachaPromoContentView : Component
{
    private const int MarkedStarNum = 5;

    [FromScene] private string _logoSprite = "";
    [FromScene] private UIImage _logoImage;
    [FromScene(Optional = true)] private List<CardChangeInfo> _cardChangeInfos = [];
    [FromScene] private List<ZRNCardImageView> _cardViews = [];
    [FromScene] private SceneObject _endDateTimeObject;
    [FromScene] private UITextPro _endDateTimeText;
    [FromScene(Optional = true)] private UITextPro? _cardText1;
    [FromScene(Optional = true)] private UITextPro? _cardText2;

    private CardChangeInfo? _shownCards;

    public enum CardTextMode { Text1, Text2 }

    public void Setup(GachaModel model, ZRNGachaPromoVideo promoVideo, SceneObject videoLoadingObject)
    {
        _cardChangeInfos = [.. _cardChangeInfos.OrderBy(info => info.changeTime)];
        // Without entries a new one stands in: it has no cards, so all card views go off, and its
        // default text mode shows the first text.
        SetCards(_cardChangeInfos.FirstOrDefault() ?? new CardChangeInfo());
        _logoImage.LoadHidden(_logoSprite);
        _endDateTimeObject.SetActive(model.IsLimitedTime());
        if (model.IsLimitedTime())
        {
            _endDateTimeText.Text = GachaRules.EndDateText(model);
        }

        PlayVideoAsync(model.VideoUrl, promoVideo, videoLoadingObject).Forget(Object.Path);
    }

    /// <summary>
    /// Sorts for itself, so the result does not depend on Setup having run. Entries at 0 are
    /// included; the caller filters them out.
    /// </summary>
    public List<int> GetCardChangeTimeList() => [.. _cardChangeInfos.Select(info => info.changeTime).Order()];

    public void RefreshGetCardInfos() => _cardViews.FindAll(view => view.Object.ActiveSelf).ForEach(ShowGetMark);

    public void SetCards(CardChangeInfo info)
    {
        // SetCardViews compares with the entry shown before, so _shownCards may change only after
        // it.
        SetCardViews(info);
        SetCardText(info);
        _shownCards = info;
    }

    public void OnVideoStarted() => SetCardsDelay();

    public void OnVideoLoopPointReached() => SetCardsDelay();

    private static void ShowGetMark(ZRNCardImageView view)
    {
        // Needs the view's CardId, so SetCard must have run first. Cards with another star number
        // get the icon switched off and no lookup.
        var isMarked = CardModel.Get(view.CardId).StarNum == MarkedStarNum;
        view.ShowGetIcon(isMarked);
        if (isMarked)
        {
            view.SetGetCard(view.CardId);
        }
    }

    private async Task PlayVideoAsync(string url, ZRNGachaPromoVideo video, SceneObject loadingObject)
    {
        if (url.Length > 0)
        {
            // With all times at 0 the cards never change, and the video's events are left alone.
            if (_cardChangeInfos.Exists(info => info.changeTime > 0))
            {
                // Removing before adding keeps a second Setup on the same video from running the
                // handlers twice.
                video.OnVideoStarted -= OnVideoStarted;
                video.OnVideoStarted += OnVideoStarted;
                video.OnVideoLoopPointReached -= OnVideoLoopPointReached;
                video.OnVideoLoopPointReached += OnVideoLoopPointReached;
            }

            await video.LoadAndPlayVideoAsync(url, DestroyToken);
        }

        // Once this panel is gone, the sign belongs to the next one.
        if (this.IsAlive())
        {
            loadingObject.SetActive(false);
        }
    }

    /// <summary>
    /// The waits run side by side and all count from the same event: entries at 0, 5000 and 10000
    /// show at once, after 5 seconds and after 10 seconds.
    /// </summary>
    private void SetCardsDelay() => _cardChangeInfos.ForEach(info => SetCardsLaterAsync(info).Forget(Object.Path));

    private async Task SetCardsLaterAsync(CardChangeInfo info)
    {
        if (info.changeTime > 0)
        {
            await Wait.Milliseconds(info.changeTime, DestroyToken);
        }

        SetCards(info);
    }

    private void SetCardViews(CardChangeInfo info)
    {
        foreach (var (index, view) in _cardViews.Index())
        {
            // Switching a view off and on replays its entrance.
            view.Object.SetActive(info == _shownCards && index < info.cardInfos.Count);
            // With three views and a new entry of two cards, views 0 and 1 go off and on again,
            // while view 2 finds no card and stays off.
            if (info.cardInfos.ElementAtOrDefault(index) is { } card)
            {
                view.Object.SetActive(true);
                view.SetCard(card.id, isThumbnail: true, ZRNCardImageView.FrameState.NoFrame, cardImageDisp: CardImageDisp.LimitBreakStep, imageVoiceLimitBreakStep: card.limitStep);
                ShowGetMark(view);
            }
        }
    }

    private void SetCardText(CardChangeInfo info)
    {
        _cardText1?.Object.SetActive(info.textMode == CardTextMode.Text1);
        _cardText2?.Object.SetActive(info.textMode == CardTextMode.Text2);
    }

    [SceneData]
    public sealed class CardChangeInfo
    {
        /// <summary>Milliseconds after the video starts or loops.</summary>
        public int changeTime;
        public List<CardInfo> cardInfos = [];
        public CardTextMode textMode;
    }

    [SceneData]
    public sealed class CardInfo
    {
        public int id;
        public int limitStep;
    }
}
