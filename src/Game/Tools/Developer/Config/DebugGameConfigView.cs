/*
 * Fills a debug panel with cells, each bound to one property of the debug model. Opening the panel
 * clears the old cells, takes the current model from the player and calls Init, which derived
 * panels override to list their own settings. CreateList copies the cell template and gives its
 * presenter the stored value and a handler that writes changes back.
 */
using R3;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Edits the debug settings of the live. A step reaches the model at once; the save button only writes it to disk.</summary>
public class DebugGameConfigView : DebugPanelView
{
    [FromScene] private Button _saveButton;
    [FromScene] private Transform _listContainer;
    [FromScene] private DebugGameConfigCellView _cellTemplate;
    /// <summary>
    /// Holds the presenters of the current cells; emptied together with the container so that the
    /// two match.
    /// </summary>
    private readonly List<DebugGameConfigCellPresenterBase> _presenters = [];

    /// <summary>
    /// Null until the panel is opened with a player present, so use it only from Init on.
    /// </summary>
    protected DebugGameConfigModel Model { get; private set; } = null!;

    /// <summary>Builds the cells.</summary>
    protected virtual void Init()
    {
        CreateSwitch("インゲームDebugボタン表示", Model.ShowIngameDebugButton, OnValueChanged_ShowIngameDebugButton);
        CreateSwitch("ノーツ類表示", Model.ShowIngameNoteObjects, OnValueChanged_ShowIngameNoteObjects);
        CreateSwitch("インゲームアバター表示", Model.ShowIngameAvatars, OnValueChanged_ShowIngameAvatars);
        CreateSwitch("インゲームUI表示", Model.ShowIngameUI, OnValueChanged_ShowIngameUI);
        CreateSwitch("インゲーム背景演出有効", Model.EnableIngmaeStageDirection, OnValueChanged_EnableIngmaeStageDirection);
        CreateList<ChartPlayer.PlayMode, DebugGameConfigCellPresenter_ChartPlayMode>("インゲームプレイモード", Model.IngamePlayMode, OnValueChanged_IngamePlayMode);
        CreateList<int, DebugGameConfigCellPresenter_MagicaUpdateCount>("Cloth updates a second", Model.ClothUpdateCount, OnValueChanged_MagicaUpdateCount);
        CreateSwitch("インゲームFeverデバッグ発動", Model.EnableInagmeDebugFever, OnValueChanged_IngameDebugFever);
        CreateSwitch("圧縮コンテンツカタログ参照", Model.ContentCatalogDebug, OnValueChanged_ContentCatalogDebug);
    }

    /// <summary>
    /// Leaving out onPriorityChanged or onLevelChanged hides that widget in the cell.
    /// </summary>
    protected void CreateList<T, TPresenter>(
        string description, T value, Action<T> onValueChanged,
        bool isPriority = false, Action<bool>? onPriorityChanged = null, int levelDataIndex = 0, Action<int, int>? onLevelChanged = null)
        where TPresenter : DebugGameConfigCellPresenterGenericsBase<T>, new()
    {
        var presenter = new TPresenter();
        // An index outside the table gives level 0. Without onLevelChanged the presenter ignores
        // the level, so the default index 0 does no harm to plain cells.
        var level = Model.GraphicLevels.ElementAtOrDefault(levelDataIndex);
        // Init may call onLevelChanged before it returns, so the handler must be ready to write to
        // the model.
        presenter.Init(_cellTemplate.Copy(_listContainer), value, description, onValueChanged, isPriority, onPriorityChanged, level, levelDataIndex, onLevelChanged);
        _presenters.Add(presenter);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _saveButton.Clicked.Add(OnSaveButtonClicked);
    }

    /// <summary>The cells are built on every opening: the panel outlives restarts, which replace or reload the model.</summary>
    protected override void OnShowButtonClicked()
    {
        base.OnShowButtonClicked();
        // Without this, each opening would add a second set of cells below the first.
        _listContainer.DestroyChildren();
        _presenters.Clear();
        // With no player the panel still opens, but empty.
        if (PlayerController.Player?.DebugGameConfigUseCase.Model is { } model)
        {
            // Must come before Init, which reads each starting value from Model.
            Model = model;
            Init();
        }
    }

    private void CreateSwitch(string description, bool value, Action<bool> onValueChanged) => CreateList<bool, DebugGameConfigCellPresenter_Bool>(description, value, onValueChanged);

    private void OnSaveButtonClicked()
    {
        var player = PlayerController.Player;
        // Stays off until the save answers, so a second press cannot start another save meanwhile.
        _saveButton.Interactable = false;
        // The answer tells success from failure, and AddTo ends the subscription with this panel.
        player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.DebugGameConfigUseCase).Subscribe(isSaved =>
        {
            _saveButton.Interactable = true;
            Toast.Show(isSaved ? "Saved" : "The settings could not be saved");
        }).AddTo(this);
    }

    /// <summary>
    /// The handlers below only store the value. Presenters call them after a step, never while a
    /// cell is being built, so opening the panel leaves these properties as they were.
    /// </summary>
    private void OnValueChanged_ShowIngameDebugButton(bool value) => Model.ShowIngameDebugButton = value;
    private void OnValueChanged_ShowIngameNoteObjects(bool value) => Model.ShowIngameNoteObjects = value;
    private void OnValueChanged_ShowIngameAvatars(bool value) => Model.ShowIngameAvatars = value;
    private void OnValueChanged_ShowIngameUI(bool value) => Model.ShowIngameUI = value;
    private void OnValueChanged_EnableIngmaeStageDirection(bool value) => Model.EnableIngmaeStageDirection = value;
    private void OnValueChanged_IngamePlayMode(ChartPlayer.PlayMode value) => Model.IngamePlayMode = value;
    /// <summary>
    /// The cell's name differs from the property it edits, which is ClothUpdateCount.
    /// </summary>
    private void OnValueChanged_MagicaUpdateCount(int value) => Model.ClothUpdateCount = value;
    private void OnValueChanged_IngameDebugFever(bool value) => Model.EnableInagmeDebugFever = value;
    private void OnValueChanged_ContentCatalogDebug(bool value) => Model.ContentCatalogDebug = value;
}
