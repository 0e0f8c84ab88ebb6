/*
 * Connects the filter bar, the streamer button and the practice and ranking toggles with the
 * wheel. BindToolbar runs once, from Initialize, since a second call would add the handlers again;
 * SetupToolbar runs with every SetupOnOpen and sets the toggles to what the mode allows. Practice
 * and ranking exclude each other, so each handler switches the other toggle off silently and then
 * applies that change itself.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

// The buttons and toggles around the wheel.
public sealed partial class ZRNSongSelectSceneController
{
    private const string ToggleSeCueId = "SE_SongSelect_Toggle";

    [FromScene] private SongFilterBar _filterBar;
    [FromScene] private SongTickets _tickets;
    [FromScene] private Toggle _practiceToggle;
    [FromScene] private Toggle _scoreRankingToggle;
    [FromScene] private UIButton _streamerModeButton;

    /// <summary>The ticket of the running collaboration event; 0 without one.</summary>
    public int CollaborationSongTicketItemId => _tickets.CollaborationSongTicketItemId;

    private static void OpenStreamerSetting() => SceneSystem.Instance!
        .LoadSubSceneAsync<Gpf.SceneBase>(SceneKeyDef.Config, new ZRNConfigSceneEntryParam { songSelectStreamer = true }, SceneSystem.Instance.CurrentMainScene)
        .Forget("Opening the settings");

    private void BindToolbar()
    {
        _filterBar.OnSettingChanged = OnSettingChanged;
        _streamerModeButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenStreamerSetting()).AddTo(this);
        _practiceToggle.Changed.Add(OnPracticeToggled);
        _scoreRankingToggle.Changed.Add(OnScoreRankingToggled);
    }

    private void SetupToolbar()
    {
        var hasRanking = _songs.CurrentScoreRankingEvent != null && _viewMode == ViewMode.Normal && !DebugSettingsAsset.IsOffline;
        _scoreRankingToggle.Object.SetActive(hasRanking);
        // A hidden toggle is also switched off, or the list built next would still be arranged for
        // the ranking.
        _scoreRankingToggle.SetSilently(hasRanking && _scoreRankingToggle.IsOn);
        _scroller.SetisScoreRankingToggle(_scoreRankingToggle.IsOn);
        _practiceToggle.Object.SetActive(!IsInIDRoom);

        // A live with a group is no practice, but the one after it is again.
        _practiceToggle.SetSilently(Context.IsPracticeChosen && _viewMode == ViewMode.Normal && !_scoreRankingToggle.IsOn);
        // Applies the toggle without ChoosePractice, which would overwrite the player's choice.
        // With practice chosen, an ID room shows it off while IsPracticeChosen stays true for the
        // next normal opening.
        OnChangedPracticeToggle(_practiceToggle.IsOn);
        _tickets.Setup(_songs.CurrentEvent);
    }

    private void OnSettingChanged()
    {
        UpdateSongListStatus();
        UpdateView();
    }

    private void OnPracticeToggled(bool isOn)
    {
        SoundManager.Instance.Alive()?.PlayByCueId(ToggleSeCueId);
        ChoosePractice(isOn);
        if (isOn && _scoreRankingToggle.IsOn)
        {
            // The ranking goes off before the list is rebuilt, because UpdateSongListStatus reads
            // this toggle.
            _scoreRankingToggle.SetSilently(false);
            OnChangedScoreRankingToggle(false);
        }
    }

    private void OnScoreRankingToggled(bool isOn)
    {
        SoundManager.Instance.Alive()?.PlayByCueId(ToggleSeCueId);
        OnChangedScoreRankingToggle(isOn);
        if (isOn && _practiceToggle.IsOn)
        {
            _practiceToggle.SetSilently(false);
            // Here the player has given up practice, so the stored choice is cleared too and does
            // not return at the next opening.
            ChoosePractice(false);
        }
    }

    private void ChoosePractice(bool isOn)
    {
        Context.IsPracticeChosen = isOn;
        OnChangedPracticeToggle(isOn);
    }

    private void OnChangedPracticeToggle(bool isOn)
    {
        _scroller.SetIsPractice(isOn);
        _songStage.SetIsPractice(isOn);
    }

    /// <summary>
    /// The new list can change the current song, so the header is updated before OnScrollStop plays
    /// the preview with its vocal.
    /// </summary>
    private void OnChangedScoreRankingToggle(bool isOn)
    {
        _scroller.SetisScoreRankingToggle(isOn);
        UpdateSongListStatus();
        UpdateView();
        OnScrollStop();
    }
}
