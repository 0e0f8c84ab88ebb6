using PBCommonAutoLive;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays lives from stored replays, one after the other. It outlives scenes, since a run goes from live to result and back.</summary>
public sealed partial class AutoLiveManager : Component
{
    public const int Item_Stamina = BoostCover.RecoveryItemId;

    private bool _isPlaying;

    public static AutoLiveManager? Instance { get; private set; }

    /// <summary>True from the start of a run's first live to the run's end.</summary>
    public static bool IsAutoLivePlaying => Instance.Alive() is { _isPlaying: true };

    /// <summary>The player asked to stop after the current live.</summary>
    public bool IsAutoLiveCancel { get; private set; }

    /// <summary>The live shows its display, not only the run's progress.</summary>
    public bool IsAutoLiveUIVisible { get; set; } = true;

    public bool PlayFavoriteOnly { get; private set; }

    public int RequirePlayCount { get; private set; } = 1;

    public int UseBPOnce { get; private set; } = 1;

    public AutoLiveDetailEntity.AutoLiveDeckType DeckType { get; private set; }

    /// <summary>Items and money when the run started.</summary>
    public BoostCover AtStart { get; private set; }

    /// <summary>The number of the live being played, from 1.</summary>
    public int PlayCount { get; private set; }

    /// <summary>The run ends with this live anyway, so there is nothing to stop.</summary>
    public bool IsLastLive => PlayCount >= RequirePlayCount;

    /// <summary>The server's sum of the last run.</summary>
    public AutoLiveResultInfo? ResultInfo { get; private set; }

    public bool HasAutoLiveResult => ResultInfo is { IsAutoLiveResult: true };

    /// <summary>Items and money that the whole run would leave.</summary>
    public BoostCover AfterAutoLive => BoostCover.Held.After(RequirePlayCount * UseBPOnce, BoostCover.HeldPoints);

    public static SongModel[] GetFavoriteSongList() => [.. SongModel.GetAll().Values.Where(song => song.Favorite)];

    public static bool IsFavoriteAnySongPlayed() => GetFavoriteSongList().Any(song => song.IsAnyDifficultyPlayed());

    /// <summary>Why "favourites only" cannot be played, as a text id; none when it can.</summary>
    public static string? FavoriteProblem() =>
        IsFavoriteAnySongPlayed() ? null : GetFavoriteSongList().Length == 0 ? "TXT_UI@AutoLive_Pop07_Desc01" : "TXT_UI@AutoLive_Pop08_Desc01";

    public bool IsPlayableAutoLive() => SongModel.GetAll().Values.Any(song => song.IsAnyDifficultyPlayed());

    public bool IsPlayableByCurrentResource() => AfterAutoLive.IsCovered;

    public int GetBPAfterAutoLive() => Math.Max(0, BoostCover.HeldPoints - RequirePlayCount * UseBPOnce);

    public void SetAutoLiveConfig(bool isPlayFavoriteOnly, AutoLiveDetailEntity.AutoLiveDeckType deckType, int requirePlayCount, int useBPOnce) =>
        (PlayFavoriteOnly, DeckType, RequirePlayCount, UseBPOnce) = (isPlayFavoriteOnly, deckType, requirePlayCount, useBPOnce);

    public void ValidatePlayFavoriteOnlyFlag() => PlayFavoriteOnly &= IsFavoriteAnySongPlayed();

    public void SetAutoLiveCancelState(bool isCancel) => IsAutoLiveCancel = isCancel;

    public void SetAutoLiveResultInfo(AutoLiveResultInfo? resultInfo) => ResultInfo = resultInfo;

    public void FinishAutoLive() => _isPlaying = false;

    public void SendCommentAtMatching() => SendComment(phrase => phrase.IsAutoLiveStartChat);

    public void SendCommentAtResult() => SendComment(phrase => phrase.IsAutoLiveEndChat);

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            DestroyComponent();
            return;
        }

        Instance = this;
        Object.Keep();

        // However a run ends, by a restart too, the next live from the home is the player's own.
        Messages.Receive<Gpf.MainSceneChangedMessage>().Where(message => message.NextMainSceneKey == SceneKeyDef.HomeMenu).Subscribe(_ => FinishAutoLive()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }

    private static void SendComment(Func<ChatPhraseInfoMasterRecord, bool> isSuited)
    {
        var phrases = MasterManager.ChatPhraseInfoMaster.Records.Where(entry => entry.Value.ChatUseType == PBCommonChat.ChatUseType.Live && isSuited(entry.Value)).ToList();
        if (phrases.Count > 0 && AutoLiveDetailModel.Get().Comment)
        {
            SendCommentMessage(phrases[Chance.Shared.Next(phrases.Count)].Key);
        }
    }

    private static void SendCommentMessage(int chatPhraseInfoId) => Ingame.LiveRoomPlayers.SendPhrase(chatPhraseInfoId);
}
