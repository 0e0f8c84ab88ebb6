/*
 * Gathers the cards whose skills count in a live and builds the skill objects that the rest of the
 * manager runs. Initialize empties all lists, collects the leaders and then the members, and turns
 * both into skills before it adds the player's own leader. Where the cards come from depends on
 * the live: the own deck, the room, the dummy players or a replay. The replay manager serves both
 * ways, giving the cards back in a replay and recording them otherwise.
 */
using Tempolane.Engine;
using Vay.Utils;
using CutInCardInfo = Vay.SkillCutInWidgetController.CutInCardInfo;

namespace Vay.Ingame;

public sealed partial class IngameSkillManager
{
    private readonly List<(int CardId, int Level)> _memberCards = [];
    private readonly List<(int CardId, int Level)> _allPlayerLeaderCards = [];
    /// <summary>
    /// Filled only from a network room or a replay; it stays empty in solo, offline and dummy
    /// lives.
    /// </summary>
    private readonly List<CutInCardInfo> _feverCutInCards = [];
    private LiveRoom _room = new();
    private IngameReplayManager? _replayManager;

    /// <summary>Takes the skills of the player's deck, and of the other players' leaders.</summary>
    public void Initialize(int songInfoId, LiveTerms terms, LiveRoom room, IngameUIControllerBase? uiController, IngameReplayManager? replayManager)
    {
        (_terms, _room, _uiController, _replayManager) = (terms, room, uiController, replayManager);
        _songInfo = MasterManager.SongInfoMaster.Records.GetValueOrDefault(songInfoId, SongInfoMasterRecord.Empty);
        // Everything is emptied first, as ReInitLeaderCard runs this again on the same object and
        // would otherwise double the skills.
        _memberCards.Clear();
        _allPlayerLeaderCards.Clear();
        _feverCutInCards.Clear();
        _normalSkills.Clear();
        _feverSkills.Clear();
        _myLeaderSkill = null;
        _skills.Clear();

        var deck = terms.Deck;
        // Has to come before FindOwnLeader, which in a replay searches the cut-in cards collected
        // here.
        CollectLeaderCards(deck);
        CollectMemberCards(deck);
        // A skill note's index points into this list. Empty places (ids below 1) are dropped and
        // later cards move up: 0, 501, 502 gives 501 the index 0. The image list below uses the
        // same filter, so both keep the same order.
        _normalSkills.AddRange(_memberCards.Where(card => card.CardId >= 1).Select(card => new IngameNormalSkill(SkillOf(card.CardId), card.Level)));
        _feverSkills.AddRange(_allPlayerLeaderCards.Where(card => card.CardId >= 1).Select(card => new IngameFeverSkill(SkillOf(card.CardId), card.Level)));
        _skills.AddRange([.. _normalSkills, .. _feverSkills]);
        var leader = FindOwnLeader(deck);
        // Without an own leader the other skills are still ready, but the UI gets neither images
        // nor skill display.
        if (leader < 1)
        {
            return;
        }

        // A separate object even if the same card is among the fever skills, so starting or
        // finishing one leaves the other's state alone.
        _myLeaderSkill = new IngameFeverSkill(SkillOf(leader), CardUtils.GetSkillLevel(leader));
        _skills.Add(_myLeaderSkill);
        uiController?.LoadSkillCutInImages(
            [.. _memberCards.Select(card => card.CardId).Where(id => id >= 1)], [.. _allPlayerLeaderCards.Select(card => card.CardId)], leader, _feverCutInCards);
        uiController?.InitializeActiveSkillDisplay(_normalSkills, _feverSkills, _myLeaderSkill);
    }

    /// <summary>Builds the skills again, for a room whose players have changed.</summary>
    public void ReInitLeaderCard() => Initialize(_songInfo.SongInfoId, _terms, _room, _uiController, _replayManager);

    /// <summary>Plays the cut-in of a random member.</summary>
    public void AnotherPlayerSkill() => _uiController?.PlaySkillCutIn(Chance.Shared.Next(DeckDataEntity.DeckSize - 1));

    private void CollectLeaderCards(IReadOnlyList<int> deck)
    {
        // Checked before the replay, so a solo replay takes its leader from the deck. An empty
        // deck yields card 0, which Initialize filters out.
        if (_terms.IsSolo || DebugSettingsAsset.IsOffline)
        {
            var leader = deck.ElementAtOrDefault(0);
            _allPlayerLeaderCards.Add((leader, CardUtils.GetSkillLevel(leader)));
            return;
        }

        if (_terms.IsReplay)
        {
            _allPlayerLeaderCards.AddRange(_replayManager?.GetAllPlayerLeaderCards() ?? []);
            _feverCutInCards.AddRange(_replayManager?.GetFeaverCutInData() ?? []);
            return;
        }

        if (ZrnNetworkManager.Instance.IsNetwork)
        {
            CollectLeaderCardsOfRoom();
        }
        else
        {
            // OfType drops the nulls that missing players leave behind.
            var leaders = (MatchingClientDummyManager.Instance?.PlayerList ?? []).Select(player => player?.cardInfo.FirstOrDefault());
            _allPlayerLeaderCards.AddRange(leaders.OfType<MatchingClientDummyManager.CardInfo>().Select(card => (card.CardId, card.CardLevel)));
        }

        // Reached only by lives with several players that are not replays, because the branches
        // above return early.
        _replayManager?.RecordAllPlayerLeaderCards(_allPlayerLeaderCards);
        _replayManager?.RecordFeverCutInData(_feverCutInCards);
    }

    private void CollectLeaderCardsOfRoom()
    {
        foreach (var playerId in _room.Places)
        {
            // Players who are missing or have no cards are skipped, so a position in the lists
            // need not match the place in the room.
            if (_room.Find(playerId)?.LivePlayerCardList.FirstOrDefault() is { } card)
            {
                _allPlayerLeaderCards.Add((card.CardInfoId, 1));
                // Image index 0 falls back to the limit break level: index 0 with level 3 shows
                // image 3, index 2 shows image 2.
                _feverCutInCards.Add(new CutInCardInfo
                {
                    playerId = playerId,
                    cardInfoId = card.CardInfoId,
                    limitBreakLevel = card.LimitBreakLevel,
                    CardImageIndex = card.Index == 0 ? card.LimitBreakLevel : card.Index,
                });
            }
        }
    }

    /// <summary>
    /// Skill notes name the members in an order that is mixed anew for each song, but neither by chance nor by the places in the
    /// deck: the same hands earn the same score with the same cards.
    /// </summary>
    private void CollectMemberCards(IReadOnlyList<int> deck)
    {
        // The recorded order is already mixed; sorting or shuffling it again would assign the
        // skill notes to other members.
        if (_terms.IsReplay)
        {
            _memberCards.AddRange(_replayManager?.GetMemberCardAfterShuffle() ?? []);
            return;
        }

        // The first card is the leader and is no member.
        _memberCards.AddRange(deck.Skip(1).Select(card => (card, CardUtils.GetSkillLevel(card))));
        _replayManager?.RecordMemberCardBeforeShuffle(_memberCards);
        // Sorting removes the influence of the deck's places: 5, 3, 9 and 9, 5, 3 both become 3,
        // 5, 9. The song id as seed then gives both the same mix.
        _memberCards.Sort(static (one, other) => one.CardId.CompareTo(other.CardId));
        new Random(_songInfo.SongInfoId).Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_memberCards));
        _replayManager?.RecordMemberCardAfterShuffle(_memberCards);
    }

    /// <summary>
    /// In a replay the recorded card of this player goes before the first card of the deck.
    /// </summary>
    private int FindOwnLeader(IReadOnlyList<int> deck) =>
        _terms.IsReplay && _feverCutInCards.Find(card => card.playerId == PlayerController.PlayerId) is { } own
            ? own.cardInfoId
            : deck.ElementAtOrDefault(0);

    private static int SkillOf(int cardId) => MasterManager.CardInfoMaster.Records.GetValueOrDefault(cardId, CardInfoMasterRecord.Empty).SkillId;
}
