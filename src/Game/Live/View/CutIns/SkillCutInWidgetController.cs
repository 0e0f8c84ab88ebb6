/*
 * Prepares the cut-ins of a live and starts them on the widget when a skill begins. Initialize
 * looks up each card, loads its voice bank and requests its picture; a card can be shown only once
 * its picture has arrived in one of the two lists. Skills of members and of the leader are shown
 * at once, while the fever cards follow one another, driven by OnUpdate. All of them pass the same
 * check, so nothing is shown before Initialize, in the tutorial, or when the player has turned
 * cut-ins off.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Loads the pictures and voices of a live's cards ahead, and shows the card whose skill begins.</summary>
public class SkillCutInWidgetController : Component
{
    [FromScene(Optional = true)] private SkillCutInWidget? _cutIn_L;

    private readonly List<CardDataSet> _loadedData = [];
    private readonly List<CardDataSet> _loadedFeverData = [];
    private readonly HeldBanks _voices = new();
    private bool _playableCutIn = true;
    private bool _isInitialized;
    private int _leaderIndex;
    private int _feverCardCount;
    /// <summary>
    /// At this value no fever series is running, because it is never below the card count.
    /// </summary>
    private int _nextFeverCard = int.MaxValue;
    private double _nextFeverTime;

    /// <summary>The tutorial loads its cut-ins but shows none.</summary>
    [FromScene(Optional = true)] public bool _isTutorial { get; set; }

    /// <summary>Whoever watches a live can hide its display, and silence the cards with it.</summary>
    public bool MaySpeak { get; set; } = true;

    private bool _shouldPlayCutIn => _playableCutIn && _isInitialized && !_isTutorial;

    /// <summary>
    /// With cut-ins turned off this returns before anything is loaded.
    /// </summary>
    public void Initialize(List<int> memberCardIds, List<int> feverCardIds, int myLeaderSkillCardId, List<CutInCardInfo>? feverCutInCards)
    {
        _playableCutIn = ConfigDataModel.Get().CutIn;
        if (!_playableCutIn)
        {
            return;
        }

        (_leaderIndex, _feverCardCount) = (memberCardIds.Count, feverCardIds.Count);
        // The leader goes behind the members, so its index equals their count: with five members
        // they have 0 to 4 and the leader has 5.
        Prepare([.. memberCardIds, myLeaderSkillCardId], _loadedData, isAllLeader: false, null);
        Prepare(feverCardIds, _loadedFeverData, isAllLeader: true, feverCutInCards);
        _isInitialized = true;
    }

    /// <summary>Shows the member whose skill begins. A small deck has none for the last ones.</summary>
    public void PlaySkillCutIn(int skillIndex)
    {
        // Without this check, an index equal to the member count would show the leader's card
        // instead.
        if (skillIndex < _leaderIndex)
        {
            Play(skillIndex);
        }
    }

    public void PlayMyLeaderSkillCutIn() => Play(_leaderIndex);

    /// <summary>Shows the card of each player, one after another. Only the first one speaks.</summary>
    public void PlayFeverSkillCutIn()
    {
        if (_shouldPlayCutIn)
        {
            (_nextFeverCard, _nextFeverTime) = (0, GameTime.Now);
            // Shows the first card within this call instead of waiting for the next update.
            ShowDueFeverCards();
        }
    }

    protected override void OnUpdate() => ShowDueFeverCards();

    protected override void OnDestroy() => _voices.Release();

    private void Play(int index)
    {
        if (_shouldPlayCutIn)
        {
            // A card that has not loaded is found as null, and the widget then shows nothing.
            _cutIn_L?.PlayInAnimation(Find(_loadedData, index), 0, isFever: false, playVoice: MaySpeak);
        }
    }

    /// <summary>
    /// Searches by the stored index, because pictures may arrive in any order and missing cards
    /// leave gaps; the position in the list says nothing.
    /// </summary>
    private static CardDataSet? Find(List<CardDataSet> cards, int index)
    {
        foreach (var card in cards)
        {
            if (card.index == index)
            {
                return card;
            }
        }

        return null;
    }

    private void ShowDueFeverCards()
    {
        // Each due time builds on the last one: from 20 with an interval of 0.3 the cards come at
        // 20, 20.3 and 20.6, and a late frame catches up on several. A card that is missing still
        // uses up its turn. Without settings the interval is 0 and all come in one pass.
        for (; _nextFeverCard < _feverCardCount && GameTime.Now >= _nextFeverTime; _nextFeverCard++)
        {
            _cutIn_L?.PlayInAnimation(Find(_loadedFeverData, _nextFeverCard), _nextFeverCard, isFever: true, playVoice: MaySpeak && _nextFeverCard == 0);
            _nextFeverTime += IngameSettingsAsset.UseAsset?.FeverSkillCutinInterval ?? 0;
        }
    }

    private void Prepare(List<int> cardIds, List<CardDataSet> loaded, bool isAllLeader, List<CutInCardInfo>? feverCards)
    {
        loaded.Clear();
        foreach (var (index, cardId) in cardIds.Index())
        {
            if (!MasterManager.CardInfoMaster.Records.TryGetValue(cardId, out var record))
            {
                // The index still counts on, so the cards behind an unknown one keep their places.
                continue;
            }

            var card = CardModel.Get(record.Id);
            // The fever entries are matched to the cards by position, so they are used only when
            // both lists have the same length. Otherwise each card takes its current look.
            var feverCard = feverCards?.Count == cardIds.Count ? feverCards[index] : null;
            var look = feverCard == null ? card.CurrentCardImageVoice : card.GetCardImageVoiceModelMatchLimitBreakLevel(feverCard.CardImageIndex);
            // Only the first fever card speaks, but the bank of each own card is loaded; those of
            // other players are left out.
            if (feverCard == null || feverCard.playerId == PlayerController.PlayerId)
            {
                LoadBank(look.VoiceId);
            }

            // In the member list only the last entry is the leader's; in the fever list each card
            // counts as one.
            var wanted = new LoadCardSetData(
                feverCard == null ? look.CutInLeftImageAsset : look.FeverCutInImageAsset,
                MasterManager.SkillInfoMaster.GetSkillNameTextId(record.SkillId), look.VoiceId, index, isAllLeader || index == cardIds.Count - 1);
            // The loads run side by side and nobody waits for them, so Initialize returns before
            // the pictures are there.
            LoadPicture(wanted, loaded).Forget("Loading a cut-in");
        }
    }

    private async Task LoadPicture(LoadCardSetData wanted, List<CardDataSet> loaded)
    {
        // A picture that cannot be loaded leaves its card out of the list.
        if (await ResourceManager.RequestLoadAssetAsync<Sprite>(wanted.assetName, this) is { } picture)
        {
            FrameDrawing.Prepare(picture);
            loaded.Add(new(picture, wanted.cueSheet, wanted.skillNameTextId, wanted.index, wanted.isLeader));
        }
    }

    private void LoadBank(string bank)
    {
        // A look without a voice has an empty bank name, and there is nothing to load.
        if (bank.Length > 0)
        {
            _voices.Load(bank);
            SoundManager.Instance.Alive()?.PrefetchAsync(bank, SkillCutInWidget.LeaderCue, SkillCutInWidget.MemberCue).Forget("Decoding a cut-in's voice");
        }
    }

    /// <summary>What is requested for one card.</summary>
    public sealed record LoadCardSetData(string assetName, string skillNameTextId, string cueSheet, int index, bool isLeader);

    /// <summary>A card that is ready to be shown.</summary>
    public sealed record CardDataSet(Sprite loadedImage, string cueSheet, string skillNameTextId, int index, bool isLeader);

    /// <summary>A card to show at the fever, and whose it is.</summary>
    public sealed class CutInCardInfo
    {
        public long playerId;
        public int cardInfoId;
        public int limitBreakLevel;

        /// <summary>Which of the card's pictures and voices.</summary>
        public int CardImageIndex;
    }
}
