/*
 * Plays the reveal of a draw, card by card. Initialize connects the buttons once; Play then walks
 * through RevealOrder and awaits PlayCard for each card it does not skip. The buttons merely set
 * _skipped and _next, and the running waits poll these flags. The waits use DestroyToken, so they
 * end with the component.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Reveals the cards of a draw one by one; a rare card is announced by a voiced cut-in.</summary>
public sealed class ZRNGachaPerformanceCard : Component
{
    private const double LongestPictureWait = 5;

    [FromScene] private UIButton _tapScreen;
    [FromScene] private UIButton _skipButton;
    [FromScene] private ZRNCardImageView _cardImage;
    [FromScene] private Animator _cardAnimation;
    [FromScene] private UITextPro _cardCount;
    [FromScene] private Animator _rareAnimation;
    [FromScene] private UITextPro _rareText;
    [FromScene] private SceneObject[] _effects = [];
    [FromScene] private UITextPro _cardName;
    [FromScene] private UIImage _rareImage;

    private bool _skipped;
    private bool _next;
    /// <summary>
    /// Kept for PlayRaritySound, which is called by an animation and is not told the card, so it is
    /// set before any animation starts.
    /// </summary>
    private int _currentCardRarity;

    /// <summary>Each card once with its number of copies, in the order of the draw; the card drawn last comes last.</summary>
    public static List<(CardModel Card, int Copies)> RevealOrder(CardModel[] cards) =>
        [.. cards.GroupBy(card => card.id).OrderBy(group => group.Key == cards[^1].id).Select(group => (group.First(), group.Count()))];

    public void Initialize()
    {
        // The button disables itself after a click; Play enables it again for the next card that
        // it shows.
        _skipButton.OnAcceptedClickAsObservable().Subscribe(_ => (_skipped, _skipButton.Interactable) = (true, false)).AddTo(this);
        _tapScreen.OnAcceptedClickAsObservable().Subscribe(_ => _next = true).AddTo(this);
    }

    public async Task Play(CardModel[] cards, int rareStarNum)
    {
        _skipButton.SetActive(true);
        await Wait.Frame(DestroyToken);
        // Forgets a skip left over from before this draw.
        _skipped = false;
        // Ids 1, 2, 1, 3, 2 are revealed as 1 with two copies, 3, then 2 with two copies.
        foreach (var (card, copies) in RevealOrder(cards))
        {
            // A skip passes over common cards up to the next rare one, which clears the flag and
            // plays in full. With a limit of 5 and stars 3, 3, 5, 3, a skip at the first card
            // leads to the 5, and the last 3 is shown again.
            if (_skipped && card.StarNum < rareStarNum)
            {
                continue;
            }

            (_skipped, _skipButton.Interactable) = (false, true);
            await PlayCard(card, copies, rareStarNum, GachaRules.IsNew(card, cards));
        }

        _skipButton.SetActive(false);
    }

    public async Task PlayCard(CardModel card, int copies, int rareStarNum, bool isNew)
    {
        _cardImage.SetCard(card, isThumbnail: false, ZRNCardImageView.FrameState.Large, useParticle: false, useNew: isNew);
        _cardCount.RichText.SetText(copies);
        _cardName.Text = card.CardName;
        _currentCardRarity = card.StarNum;
        if (card.StarNum >= rareStarNum)
        {
            await PlayCutInAsync(card.CurrentCardImageVoice);
        }

        // A picture that does not load delays the reveal by five seconds at most; taps and skips
        // do not shorten this wait.
        var deadline = GameTime.RealNow + LongestPictureWait;
        await Until(() => _cardImage.IsLoaded || GameTime.RealNow > deadline);
        _cardAnimation.Play(AnimHash.CardIn);
        // The star number is the index; a number past the end of the array gives no effect.
        _effects.ElementAtOrDefault(card.StarNum)?.SetActive(true);
        await Until(() => _skipped || IsAnimationEnd(_cardAnimation, AnimHash.CardIn));

        // Taps made while the card was turning in do not count, so the card stays until a new tap
        // or a skip.
        _next = false;
        await Until(() => _skipped || _next);
        _cardAnimation.Play(AnimHash.CardOut);
        // Not cut short by a skip, so that the next card does not start in the middle of this
        // movement.
        await Until(() => IsAnimationEnd(_cardAnimation, AnimHash.CardOut));
        Array.ForEach(_effects, effect => effect.SetActive(false));
    }

    /// <summary>Animation event: plays the cue at the shown card's star number, from a list with commas.</summary>
    public void PlayRaritySound(string cueIds)
    {
        // Counted from 0, so a three-star card takes the fourth entry; a list that is too short
        // plays nothing.
        if (cueIds.Split(',').ElementAtOrDefault(_currentCardRarity) is { } cue)
        {
            SoundManager.Instance!.PlayByCueId(cue);
        }
    }

    /// <summary>
    /// The hash check keeps the progress of another state from passing as the end of this one.
    /// </summary>
    private static bool IsAnimationEnd(Animator animator, int hash) => animator.State() is { NormalizedTime: >= 1 } state && state.Is(hash);

    private Task Until(Func<bool> condition) => Wait.Until(condition, DestroyToken);

    private async Task PlayCutInAsync(CardImageVoiceModel imageVoice)
    {
        var voice = SoundManager.Instance!.Play("V_Member_Gacha", imageVoice.MemberVoiceId);
        _rareText.TextId = imageVoice.GachaVoiceTextId;
        _rareImage.LoadHidden(imageVoice.CutInLeftImageAsset);
        _rareAnimation.Object.SetActive(true);
        await Wait.Frame(DestroyToken);
        _rareAnimation.Play(AnimHash.RareIn);
        _next = false;
        // Without a tap or a skip, both the voice and the animation must have ended. A null voice
        // counts as ended, so a missing sound does not block the reveal.
        await Until(() => _skipped || _next || (voice is not { IsPlayEnd: false } && IsAnimationEnd(_rareAnimation, AnimHash.RareIn)));

        voice?.Stop();
        _rareAnimation.Play(AnimHash.RareOut);
        await Until(() => IsAnimationEnd(_rareAnimation, AnimHash.RareOut));
        _rareAnimation.Object.SetActive(false);
    }

    private static class AnimHash
    {
        public static readonly int CardIn = Animator.Hash("PerformanceCardTurn_In");
        public static readonly int CardOut = Animator.Hash("PerformanceCardTurn_Out");
        public static readonly int RareIn = Animator.Hash("SuperRarePerformance");
        public static readonly int RareOut = Animator.Hash("SuperRarePerformance_Out");
    }
}
