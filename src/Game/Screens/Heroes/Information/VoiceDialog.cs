/*
 * Lists a hero's voice lines by tab and plays the one that is pressed. Setup sorts the model's
 * lines into one list per tab by their scene type; the scroller then asks this dialog, as its
 * delegate, for the rows of the tab in _nowTab. The sound comes from the model's own voice, so the
 * model has to outlive the playing.
 */
using Tempolane.Engine;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

/// <summary>The lines that a hero speaks, in four tabs. They play on the voice of the hero's model.</summary>
public sealed partial class VoiceDialog : BaseDialog, IListScrollerDelegate
{
    private const int TabTypeMax = 4;

    [FromScene] private ZRNConfigSegmentedControl _tabs;
    [FromScene] private ListScroller _scroller;
    [FromScene] private HeroInformationVoiceListCell _voiceListCellPrefab;
    [FromScene] private SceneObject _noVoices;
    /// <summary>
    /// One list per tab, indexed by tab number. Setup adds to them without clearing, so call it
    /// once per dialog.
    /// </summary>
    private readonly List<(string Name, string Cue)>[] _isShowList = [.. Enumerable.Range(0, TabTypeMax).Select(_ => new List<(string, string)>())];
    private int _nowTab;
    private CharacterVoice? _voice;

    public void Setup(Character3DModel Model)
    {
        _voice = Model.CharacterVoice;
        // Not awaited: the list appears while the voice may still be loading.
        if (_voice is { IsLoaded: false })
        {
            _voice.Load(DestroyToken).Forget("Loading a hero's voice");
        }

        // A model without a hero or voice pattern gives no lines, and the tabs then show the sign
        // for no voices.
        foreach (var (scene, lines) in Model.HeroModel?.VoicePattern?.OrderBy(pair => pair.Key).ToList() ?? [])
        {
            var name = MasterManager.GetText($"TXT_UI@Voice_{scene}");
            // A scene with three lines lists them as name 1 to name 3; a single line has no
            // number.
            _isShowList[TabOf(scene)].AddRange(lines.Select((line, index) => (lines.Count > 1 ? $"{name} {index + 1}" : name, line.VoiceCue)));
        }

        // Set before ShowTab, whose reload asks the delegate for its cells.
        _scroller.Delegate = this;
        ZRNConfigUiUtil.InitializeSegmentedControl(_tabs, 0, ShowTab);
        ShowTab(0);
    }

    public int GetNumberOfCells(ListScroller scroller) => _isShowList[_nowTab].Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _voiceListCellPrefab.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (HeroInformationVoiceListCell)scroller.GetCellView(_voiceListCellPrefab);
        var (name, cue) = _isShowList[_nowTab][dataIndex];
        cell.Setup(name, () => Play(cue));
        return cell;
    }

    /// <summary>Meeting, rewards, result, events.</summary>
    private static int TabOf(SceneType scene) => scene switch
    {
        SceneType.DairyLogin or SceneType.TapReaction or SceneType.HeroWait or SceneType.CostumeChange or SceneType.CalledAsSub => 0,
        <= SceneType.Result_ScoreD => 2,
        >= SceneType.EventBeforeOpen => 3,
        _ => 1,
    };

    private void ShowTab(int tab)
    {
        // Changed before the reload, as the cell count and the cells are read from this tab.
        _nowTab = tab;
        _scroller.ReloadData();
        _noVoices.SetActive(_isShowList[tab].Count == 0);
    }

    private void Play(string cue)
    {
        // Stops the line being spoken so that two do not overlap. Without a living voice a press
        // does nothing.
        _voice.Alive()?.CurrentVoice?.Stop();
        _voice.Alive()?.PlayVoice(cue);
    }
}
