/*
 * Handles the toggles of the difficulty panel and keeps the selected difficulty, record, levels
 * and icons in step. Follow serves plain toggles; FollowGroup serves VeryHard and Extra, which
 * also have a chart with sides, numbered one above the plain one. OnToggled and OnSidesToggled
 * both end in Choose, which stores the choice and refreshes the display. The remembered
 * _isUpDownNotesOn applies to both groups, so OnGroupToggled brings a group's two side toggles in
 * line with it and uses two flags to tell its own changes from the player's.
 */
using System.Globalization;
using Tempolane.Engine;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

// What happens when a toggle changes, by the player or by the panel itself.
public sealed partial class ZRNMatchingMenuDifficultySelect
{
    private const string TapCue = "SE_System_Tap";

    /// <summary>Set while the panel itself turns one of the toggles for sides; their own handlers clear them.</summary>
    private bool _upDownOnButtonInitialize;
    private bool _upDownOffButtonInitialize;

    private void Follow(Toggle toggle, Difficulty difficulty) => toggle.Changed.Add(isOn => OnToggled(toggle, isOn, difficulty));

    private void FollowGroup(Toggle toggle, UpDownModeSelect select, Difficulty plain)
    {
        toggle.Changed.Add(isOn => OnGroupToggled(toggle, isOn, select, plain).Forget("The choice of a difficulty"));

        // The panel opens on the last choice, where no press would change the toggle.
        toggle.PressedAgain.Add(() => select.UpDownNotesSelectRoot.SetActive(true));
        var notes = NoteSprites;
        select.NormalIcon.Sprite = notes.NormalTapNoteSprite;
        select.UpIconImage.Sprite = select.UpSelectIconImage.Sprite = notes.UpTapNoteSprite;
        select.DownIconImgae.Sprite = select.DownSelectIconImgae.Sprite = notes.DownTapNoteSprite;
        select.UpDownNotesSelectClose.Clicked.Add(() => select.UpDownNotesSelectRoot.SetActive(false));
        select.UpDownNotesOn.Changed.Add(isOn =>
        {
            // While the panel is being set up, its own toggling must not overwrite the remembered
            // choice.
            if (!_initializing)
            {
                _isUpDownNotesOn = isOn;
            }

            RefreshIcons();
            // Must come before OnSidesToggled, which clears the flag: otherwise the panel's own
            // change would look like a press and close the bubble.
            CloseAfterChoice(select);
            OnSidesToggled(select.UpDownNotesOn, isOn, ref _upDownOnButtonInitialize, plain + 1);
        });
        select.UpDownNotesOff.Changed.Add(isOn =>
        {
            CloseAfterChoice(select);
            OnSidesToggled(select.UpDownNotesOff, isOn, ref _upDownOffButtonInitialize, plain);
        });
    }

    private void CloseAfterChoice(UpDownModeSelect select)
    {
        if (!_upDownOnButtonInitialize && !_upDownOffButtonInitialize)
        {
            select.UpDownNotesSelectRoot.SetActive(false);
        }
    }

    private void OnToggled(Toggle toggle, bool isOn, Difficulty difficulty)
    {
        // A locked difficulty is neither animated nor chosen.
        if (IsLocked((int)difficulty))
        {
            return;
        }

        Animate(toggle, isOn);
        var hasSides = difficulty is Difficulty.VeryHard or Difficulty.Extra;
        if (isOn)
        {
            PlayTap();
            // With sides on, pressing VeryHard selects VeryHard + 1.
            Choose(hasSides && _isUpDownNotesOn ? difficulty + 1 : difficulty);
        }
        else if (hasSides)
        {
            // The group being left shows the level of its plain chart again.
            ShowLevel(GroupIndex(difficulty), difficulty);
        }
    }

    private async Task OnGroupToggled(Toggle toggle, bool isOn, UpDownModeSelect select, Difficulty plain)
    {
        OnToggled(toggle, isOn, plain);
        if (!isOn)
        {
            select.UpDownNotesSelectRoot.SetActive(false);
            return;
        }

        // Each flag is set only if the assignment below will really change its toggle. With sides
        // wanted, On off and Off on, both become true. A flag set without a change would have no
        // handler to clear it, and the wait below would not end.
        _upDownOnButtonInitialize = select.UpDownNotesOn.IsOn != _isUpDownNotesOn;
        _upDownOffButtonInitialize = select.UpDownNotesOff.IsOn == _isUpDownNotesOn;
        // Copied because the handler of UpDownNotesOn writes the field between the two
        // assignments.
        var isOnWanted = _isUpDownNotesOn;
        select.UpDownNotesOn.IsOn = isOnWanted;
        select.UpDownNotesOff.IsOn = !isOnWanted;
        if (_initializing)
        {
            return;
        }

        await Wait.Until(() => !_upDownOnButtonInitialize && !_upDownOffButtonInitialize, DestroyToken);
        // The toggle is read again, since another difficulty may have been pressed during the
        // wait.
        select.UpDownNotesSelectRoot.SetActive(toggle.IsOn);
    }

    private void OnSidesToggled(Toggle toggle, bool isOn, ref bool isOwnChange, Difficulty difficulty)
    {
        Animate(toggle, isOn);
        if (isOwnChange)
        {
            isOwnChange = false;
        }
        else
        {
            PlayTap();
        }

        var plain = Plain(difficulty);
        // During setup, the side toggles of one group must not take the selection from the other.
        // If Extra + 1 is selected, the toggles of VeryHard stop here because Extra differs from
        // VeryHard.
        if (!isOn || (_initializing && Plain(Context.SelectedDifficulty) != plain))
        {
            return;
        }

        // Goes by the remembered choice, not by the toggle that fired. When the player turns sides
        // off, the handler of UpDownNotesOn therefore has to store false before the one of
        // UpDownNotesOff gets here.
        Choose(_isUpDownNotesOn ? plain + 1 : plain);
    }

    private void Choose(Difficulty chosen)
    {
        var plain = Plain(chosen);
        Context.SelectedDifficulty = chosen;
        ShowRecord(chosen);
        RefreshIcons();
        // Levels are rewritten only for the groups with two charts; this relies on the easier
        // difficulties having lower numbers.
        if (plain >= Difficulty.VeryHard)
        {
            ShowLevel(GroupIndex(plain), chosen);
        }
    }

    private void RefreshIcons()
    {
        Refresh(_veryHardModeSelect, _veryHard);
        if (_isExtraMode)
        {
            Refresh(_extraModeSelect, _extra);
        }

        void Refresh(UpDownModeSelect select, Toggle toggle)
        {
            // Both icons depend on the toggle too, so a group that is not selected shows neither.
            select.UpDownIconRoot.SetActive(_isUpDownNotesOn && toggle.IsOn);
            select.NormalIcon.Object.SetActive(!_isUpDownNotesOn && toggle.IsOn);
        }
    }

    /// <summary>High score and best rank; of a chart with and without sides the better one, and the plain one when they are equal.</summary>
    private void ShowRecord(Difficulty difficulty)
    {
        var song = SongModel.Get(SongId);
        var plain = Plain(difficulty);
        var record = song.GetPlayData(plain);
        // With 900,000 plain and 950,000 with sides, the second record is taken whole, so the rank
        // belongs to the score rather than being the best of both.
        if (plain >= Difficulty.VeryHard && song.GetPlayData(plain + 1) is { } sided && sided.HighScore > record.HighScore)
        {
            record = sided;
        }

        // In score ranking mode only the number is replaced; the rank still comes from the song's
        // record.
        var score = Context.IsScoreRankingMode ? _scoreRankingHighScore : record.HighScore;
        _highScoreValueText.Text = score.ToString("N0", CultureInfo.InvariantCulture);
        _highScoreValueText.Object.SetActive(score > 0);
        _bestWord.SetActive(score > 0);
        _bestRankImage.Object.SetActive(false);
        // Stops a load begun for the previous difficulty, whose image could otherwise appear late.
        // A rank without a master record leaves the image hidden.
        _bestRankImage.CancelAndReleaseImage();
        if (MasterManager.ScoreRankMaster.Records.TryGetValue(record.BestRank, out var rank))
        {
            _bestRankImage.LoadImage(rank.ImageAssetDifficultySelect, () => _bestRankImage.Object.SetActive(true));
        }
    }

    private void ShowLevel(int index, Difficulty difficulty) => _songLevel[index].Text =
        MasterManager.SongInfoMaster.GetSongLevel(SongId, difficulty, Context.Is2DMode).ToString(CultureInfo.InvariantCulture);

    private void PlayTap()
    {
        // Toggles set by the panel during setup make no sound.
        if (!_initializing)
        {
            SoundManager.Instance.Alive()?.PlayByCueId(TapCue);
        }
    }

    private static void Animate(Toggle toggle, bool isOn) => toggle.Get<Animator>()?.SetTrigger(isOn ? "Selected" : "Normal");

    /// <summary>
    /// Index of the group's label in _songLevel. It expects a plain difficulty: Extra + 1 would
    /// give 3, the place of VeryHard.
    /// </summary>
    private static int GroupIndex(Difficulty plain) => plain == Difficulty.Extra ? 4 : 3;

    /// <summary>The chart without sides.</summary>
    private static Difficulty Plain(Difficulty difficulty) => difficulty.HasSides() ? difficulty - 1 : difficulty;

    /// <summary>The bubble in which sides are chosen, and the icons on the difficulty that tell the choice.</summary>
    [SceneData]
    public sealed class UpDownModeSelect
    {
        /// <summary>
        /// Opened by selecting the group or pressing it again; closed by a choice of sides, the
        /// close button or the group being turned off.
        /// </summary>
        [FromScene] public SceneObject UpDownNotesSelectRoot;
        [FromScene] public Toggle UpDownNotesOn;
        [FromScene] public Toggle UpDownNotesOff;
        [FromScene] public Button UpDownNotesSelectClose;
        [FromScene] public UIImage UpSelectIconImage;
        [FromScene] public UIImage DownSelectIconImgae;
        [FromScene] public SceneObject UpDownIconRoot;
        [FromScene] public UIImage UpIconImage;
        [FromScene] public UIImage DownIconImgae;
        [FromScene] public UIImage NormalIcon;
    }
}
