/*
 * Sets up the difficulty toggles on the first frame and closes itself once a choice is final.
 * OnFirstFrame reads the song's saved data, connects the toggles, and lets SetDefaults hide the
 * locked charts and switch on the starting one. The current choice lives in the shared
 * VolatileContext, not in this component. Decide copies it from there into the local song data,
 * calls OnDecided and deactivates the object. The flag _isDecided ties these together: once it is
 * set, Decide and the arrow keys have no effect.
 */
using R3;
using Tempolane.Engine;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>
/// Lets the player choose the chart of the coming live. Every change counts at once, so that the live uses whatever is
/// chosen when the decision comes. The two hardest charts can be played with or without sides.
/// </summary>
public sealed partial class ZRNMatchingMenuDifficultySelect : Component, IFocusKeys
{
    [FromScene] private SceneObject _bestWord;
    [FromScene] private UITextPro _highScoreValueText;
    [FromScene] private UIImage _bestRankImage;
    [FromScene] private Toggle _easy;
    [FromScene] private Toggle _normal;
    [FromScene] private Toggle _hard;
    [FromScene] private Toggle _veryHard;
    [FromScene] private Toggle _extra;
    [FromScene] private Graphic _extraButtonBase;
    [FromScene] private List<SceneObject> _extraActiveObjectList;
    [FromScene] private SceneObject _extraDisabledObject;
    [FromScene] private UITextPro _extraDisabledText;
    [FromScene] private SceneObject _locked;
    [FromScene] private UIButton _decideButton;
    [FromScene] private UpDownModeSelect _veryHardModeSelect;
    [FromScene] private UpDownModeSelect _extraModeSelect;
    [FromScene] private NoteShapePatternDataAsset _notesShapeData;
    [FromScene] private List<UITextPro> _songLevel;

    /// <summary>
    /// Set by Decide, and also by OnFirstFrame when an auto live or watch mode leaves nothing to
    /// choose.
    /// </summary>
    private bool _isDecided;
    /// <summary>
    /// True from the reading of the saved data until SetDefaults is done, so that toggle changes
    /// made by the setup can be told from the player's own.
    /// </summary>
    private bool _initializing;
    private bool _isUpDownNotesOn = true;
    private bool _isExtraMode;
    /// <summary>
    /// Filled in score ranking mode, and 0 there when the player has no score for the song yet.
    /// </summary>
    private int _scoreRankingHighScore;

    /// <summary>The difficulty is decided.</summary>
    public Action? OnDecided { get; set; }

    /// <summary>
    /// Also true in auto live and watch mode, where nobody has pressed anything.
    /// </summary>
    public bool IsDifficultySelected => _isDecided;

    public NoteShapePatternDataAsset NotesShapeData => _notesShapeData;

    /// <summary>The notes as the player has chosen to see them.</summary>
    public NoteShapePatternDataAsset.NoteUISprites NoteSprites =>
        _notesShapeData.Chosen?.NoteUISprites ?? new();

    private static VolatileContext.Context Context => VolatileContext.Instance;

    private static int SongId => Context.SelectedSongInfoId;

    /// <summary>Decides once, by the button or by the time that ran out.</summary>
    public void Decide()
    {
        if (_isDecided)
        {
            return;
        }

        _isDecided = true;

        // Also for who gives the song up.
        var data = SongDataModel.Get().GetSongData(SongId);
        data.lastPlayDifficulty = Context.SelectedDifficulty;
        // Below VeryHard there is no choice of sides, so the saved preference is kept. Deciding
        // Hard after a VeryHard with sides leaves playsSides true, and OnFirstFrame offers sides
        // again next time. The comparison relies on the order of the Difficulty values.
        data.playsSides = Context.SelectedDifficulty < Difficulty.VeryHard ? data.playsSides : Context.IsLRNotesOn;
        SongDataModel.SaveLocalData();
        // Called after the data is saved and _isDecided is set, so a listener sees the finished
        // state and a second Decide from inside it returns at once.
        OnDecided?.Invoke();
        Object.SetActive(false);
    }

    /// <summary>A difficulty without a chart counts as locked.</summary>
    public bool IsLocked(int difficulty)
    {
        var chart = Context.Is2DMode
            ? MasterManager.SongChart2DMaster.TryGetRecord(SongId, (Difficulty)difficulty)
            : MasterManager.SongChartMaster.TryGetRecord(SongId, (Difficulty)difficulty);
        // A missing record, a null or empty chart asset and a set ChartLock all fail the pattern
        // and so count as locked. Charts for 2D and 3D come from separate tables, so the answer
        // can differ between the modes.
        return chart is not { ChartDataAsset.Length: > 0, ChartLock: false };
    }

    public void SetButtonEnable(bool isEnable) => _decideButton.Interactable = isEnable;

    public void DebugMatchingFinish() { }

    protected override void OnFirstFrame()
    {
        // Ends without calling OnDecided. A later Decide returns early as well, so nobody may wait
        // for that callback in these modes.
        if (AutoLiveManager.IsAutoLivePlaying || Context.IsWatchMode)
        {
            _isDecided = true;
            Object.SetActive(false);
            return;
        }

        if (Context.IsScoreRankingMode)
        {
            _scoreRankingHighScore = ScoreRankingEventModel.FindBest(SongId)?.Score ?? 0;
        }

        _initializing = true;
        var data = SongDataModel.Get().GetSongData(SongId);
        var last = data.lastPlayDifficulty;
        // Sides start switched on if either the last difficulty has them or the saved preference
        // asks for them.
        _isUpDownNotesOn = last.HasSides() || data.playsSides;
        // Extra needs all of these at once: a song with an extra mode, 2D, no score ranking, and
        // an unlocked chart. It must be known before SetDefaults, which uses it to choose between
        // the extra and the very hard toggle.
        _isExtraMode = SongModel.Get(SongId).IsExtraMode && Context is { Is2DMode: true, IsScoreRankingMode: false } && !IsLocked((int)Difficulty.Extra);
        Follow(_easy, Difficulty.Easy);
        Follow(_normal, Difficulty.Normal);
        Follow(_hard, Difficulty.Hard);
        FollowGroup(_veryHard, _veryHardModeSelect, Difficulty.VeryHard);
        if (_isExtraMode)
        {
            FollowGroup(_extra, _extraModeSelect, Difficulty.Extra);
        }
        else
        {
            HideExtra();
        }

        _decideButton.OnAcceptedClickAsObservable().Subscribe(_ => Decide()).AddTo(this);
        SetDefaults(last);
        _initializing = false;
    }

    /// <summary>Left and right choose the difficulty while the focus rests on the main button.</summary>
    public bool OnFocusKey(Key key)
    {
        if (_isDecided || key is not (Key.Left or Key.Right) || KeyboardFocus.Current != _decideButton.Object)
        {
            return false;
        }

        // The key counts as used even when Step finds no neighbour at the end of the row.
        Step(key == Key.Right ? 1 : -1);
        return true;
    }

    private void Step(int direction)
    {
        // Toggles that cannot act are left out, so a step jumps over them. With Easy, Normal and
        // VeryHard open and Normal on, the index is 1 and a step right gives 2, VeryHard. Another
        // step right asks for index 3, gets null and changes nothing, so the row does not wrap
        // round.
        var open = ((Toggle[])[_easy, _normal, _hard, _veryHard, _extra]).Where(toggle => toggle.CanAct).ToList();
        if (open.ElementAtOrDefault(open.FindIndex(toggle => toggle.IsOn) + direction) is { } next)
        {
            next.IsOn = true;
        }
    }

    private void HideExtra()
    {
        _extra.Interactable = false;
        _extraModeSelect.UpDownNotesSelectRoot.SetActive(false);
        _extraButtonBase.Alpha = 0;
        _extraDisabledObject.SetActive(true);
        // The hint to switch to 2D appears when the song has an extra mode but is being played in
        // 3D outside score ranking. The other cases, such as a locked extra chart in 2D, get the
        // plain text.
        _extraDisabledText.TextId = SongModel.Get(SongId).IsExtraMode && Context is { Is2DMode: false, IsScoreRankingMode: false } ? "TXT_UI@Matching_ExtraIn2D" : "TXT_UI@Matching_NoExtra";
        _extraActiveObjectList.ForEach(part => part.SetActive(false));
    }

    private void SetDefaults(Difficulty last)
    {
        (Toggle Toggle, Difficulty Difficulty)[] plain = [(_easy, Difficulty.Easy), (_normal, Difficulty.Normal), (_hard, Difficulty.Hard), (_veryHard, Difficulty.VeryHard)];
        foreach (var (toggle, difficulty) in plain)
        {
            // The active state set here serves below as the test for whether a chart can be
            // played.
            toggle.Object.SetActive(!IsLocked((int)difficulty));
        }

        _locked.SetActive(IsLocked((int)Difficulty.VeryHard));
        // The variants with sides share the toggle of their plain chart. Extra falls back to
        // VeryHard when it is not on offer, and any other value starts at Easy.
        var chosen = last switch
        {
            Difficulty.Normal => _normal,
            Difficulty.Hard => _hard,
            Difficulty.VeryHard or Difficulty.VeryHardPlus => _veryHard,
            Difficulty.Extra or Difficulty.ExtraPlus => _isExtraMode ? _extra : _veryHard,
            _ => _easy,
        };
        // If VeryHard was last but is locked now, the last active entry is taken, for example
        // Hard. With all four locked, LastOrDefault yields an empty pair, and the null toggle in
        // it leaves the choice as it was.
        if (!chosen.Object.ActiveSelf)
        {
            // What was played last cannot be played now: the hardest that can.
            chosen = plain.LastOrDefault(entry => entry.Toggle.Object.ActiveSelf).Toggle ?? chosen;
        }

        ShowLevel(0, Difficulty.Easy);
        ShowLevel(1, Difficulty.Normal);
        ShowLevel(2, Difficulty.Hard);
        ShowLevel(3, Difficulty.VeryHard);
        if (_isExtraMode)
        {
            ShowLevel(4, Difficulty.Extra);
        }

        // Shows the level with sides where they are chosen.
        chosen.IsOn = true;
        _veryHardModeSelect.UpDownNotesSelectRoot.SetActive(false);
        _extraModeSelect.UpDownNotesSelectRoot.SetActive(false);
        RefreshIcons();
    }
}
