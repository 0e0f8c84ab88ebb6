/*
 * Runs the page of player cards with its buttons for following or liking everybody. SetPlayerData
 * fills the cards and should come before SetFollowGoodAllButton, because the common buttons are
 * enabled from what the cards still allow. Requests from single cards and from the common buttons
 * all go through SendAsync to OnSendFavo or OnSendFollow, which the owner supplies. Close and
 * ApplyEffect end the page after different delays, and OnClosed follows once it is hidden.
 */
using R3;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>The result's page on which the players of a live like and follow each other.</summary>
public sealed class ResultSendingFavo : Component
{
    private const double CloseSeconds = 0.5;
    private const double EffectSeconds = 2;

    [FromScene] private ResultSendFavoritePlayerInfo[] _playerInfos;
    [FromScene] private UIButton _followAll;
    [FromScene] private UIButton _goodAll;
    [FromScene] private UITextPro _headline;

    /// <summary>
    /// Shared by Close and ApplyEffect: the first call fixes the delay, and later ones are ignored.
    /// </summary>
    private bool isClose;

    /// <summary>Whoever is not followed by this can't be, or not now; their own cards still offer it.</summary>
    private bool _hasFollowedAll;

    /// <summary>Acts on some players, and answers those for whom it succeeded.</summary>
    public delegate Task<List<long>?> Sender(List<long> playerIds);

    public Sender? OnSendFavo { get; set; }

    public Sender? OnSendFollow { get; set; }

    public Action? OnClosed { get; set; }

    public void Open() => Object.SetActive(true);

    public void SetPlayerData()
    {
        foreach (var (place, card) in _playerInfos.Index())
        {
            // A card's index in the array is the player's place in the live room; an empty place
            // hides its card.
            var player = LiveRoomPlayers.AtPlace(place);
            card.Object.SetActive(player != null);
            if (player != null)
            {
                var labels = VolatileContext.Instance.ResultInfo?.PlayerFavoLabelInfoList.FirstOrDefault(info => info.PlayerId == player.PlayerId)?.FavoLabelInfoList;
                card.SetPlayerData(player.PlayerName, labels, player.PlayerId, player.LivePlayerType == PBCommon.LivePlayerType.NpcDummy);
            }
        }

        // Says why nothing can be pressed but the next page.
        _headline.TextId = _playerInfos.Count(card => card.Object.ActiveSelf) > 1 ? "TXT_UI@Result_LikeTitle" : "TXT_UI@Result_PlayedAlone";
    }

    public void SetFollowGoodAllButton()
    {
        UpdateFollowGoodAllButton();
        _followAll.SetActive(!AutoLiveManager.IsAutoLivePlaying);
        _goodAll.SetActive(!AutoLiveManager.IsAutoLivePlaying);
    }

    /// <summary>
    /// Also called by each card after a like or follow, so a common button goes dead once its last
    /// candidate is gone.
    /// </summary>
    public void UpdateFollowGoodAllButton()
    {
        _followAll.Interactable = !_hasFollowedAll && _playerInfos.Any(card => card.CanBeFollowed);
        _goodAll.Interactable = _playerInfos.Any(card => card.CanBeLiked);
    }

    public async Task FollowAll()
    {
        // Set before sending, so the button is disabled while the request runs and stays so
        // afterwards, even if some follows failed.
        _hasFollowedAll = true;
        UpdateFollowGoodAllButton();
        var followed = await SendAsync(OnSendFollow, [.. _playerInfos.Where(card => card.CanBeFollowed).Select(card => card.PlayerID)]);
        if (this.IsAlive())
        {
            // Only the ids in the answer are marked. If 3 were sent and 2 came back, the third
            // card keeps its working follow button.
            Array.ForEach(Array.FindAll(_playerInfos, card => followed.Contains(card.PlayerID)), card => card.SetFollowStatus(isBilaterallyFollow: false, isFollow: true));
            UpdateFollowGoodAllButton();
        }
    }

    public Task GoodAll()
    {
        SoundManager.Instance.Alive()?.PlayByCueId(ResultSendFavoritePlayerInfo.LikeCue);
        // Collected before the cards are marked, since SetFavoStatus(true) turns CanBeLiked false
        // and a later query would find nobody to send.
        var cards = Array.FindAll(_playerInfos, card => card.CanBeLiked);
        Array.ForEach(cards, card => card.SetFavoStatus(true));
        UpdateFollowGoodAllButton();
        return SendAsync(OnSendFavo, [.. cards.Select(card => card.PlayerID)]);
    }

    public void Close() => CloseAfter(CloseSeconds);

    public void ApplyEffect() => CloseAfter(EffectSeconds);

    protected override void OnWake()
    {
        _followAll.OnAcceptedClickAsObservable().Subscribe(_ => FollowAll().Forget("Following everybody")).AddTo(this);
        _goodAll.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => GoodAll().Forget("Liking everybody")).AddTo(this);
        foreach (var card in _playerInfos)
        {
            // A single card sends a list of one, and succeeds only if its own id is in the answer.
            card.OnSelectFavo = async id => (await SendAsync(OnSendFavo, [id])).Contains(id);
            card.OnSelectFollow = async id => (await SendAsync(OnSendFollow, [id])).Contains(id);
            card.OnUpdateFollowGoodAll = UpdateFollowGoodAllButton;
        }
    }

    /// <summary>
    /// A missing callback and a null answer both become an empty list, so callers can search the
    /// result without a null check and read it as "nobody succeeded".
    /// </summary>
    private static async Task<List<long>> SendAsync(Sender? send, List<long> playerIds) => send == null ? [] : await send(playerIds) ?? [];

    private void CloseAfter(double seconds)
    {
        if (!isClose)
        {
            isClose = true;
            After(seconds, OnCloseAnimationEnd);
        }
    }

    private void OnCloseAnimationEnd()
    {
        Object.SetActive(false);
        OnClosed?.Invoke();
    }
}
