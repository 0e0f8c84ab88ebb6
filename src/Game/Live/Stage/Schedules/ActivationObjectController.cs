/*
 * Turns numbered stage objects on when a schedule entry starts and off when it ends; the widget
 * translates each entry's index into an object. LoadAsync fetches the entries and then calls
 * Initialize, which rewinds the index and shows whatever is in CurrentList. OnGameStart reads the
 * same Schedule, so it hides nothing unless loading came first.
 */
using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Switches objects of the stage on and off by the song's schedule.</summary>
public sealed class ActivationObjectController : ScheduleController<ActivationData>
{
    [FromScene] private ActivationObjectWidget _activationObjectWidget;

    public ActivationObjectWidget ActivationObjectWidget => _activationObjectWidget;

    public void SetupForEditor(StageActiveObjectDataAsset asset) => (Schedule, CurrentIndex, isInitialized) = ([.. asset.activeDataList], 0, true);

    public void Initialize()
    {
        CurrentIndex = 0;
        CurrentList.ForEach(entry => Show(entry.objectIndex));
        isInitialized = true;
    }

    /// <summary>Hides the objects whose first entry comes later.</summary>
    public void OnGameStart()
    {
        foreach (var data in _activationObjectWidget.ObjectList.Where(data => !CheckStartActive(data.objectIndex)))
        {
            data.obj?.SetActive(false);
        }
    }

    /// <summary>
    /// An object without entries counts as active from the start, so OnGameStart leaves it as it
    /// is. With entries at 12 and 30 seconds the result is false; one more at 0 makes it true.
    /// </summary>
    public bool CheckStartActive(int index) =>
        Schedule?.FindAll(entry => entry.objectIndex == index) is not { Count: > 0 } entries || entries.Exists(entry => MathfUtils.Equal(entry.second, 0));

    public void Show(int index) => _activationObjectWidget.GetObject(index)?.SetActive(true);

    public void Hide(int index) => _activationObjectWidget.GetObject(index)?.SetActive(false);

    protected override async Task LoadAsync(string assetName)
    {
        Schedule = (await StageSchedule.LoadAsync<StageActiveObjectDataAsset>(assetName, this))?.activeDataList;
        Initialize();
    }

    protected override bool StartEntry(ActivationData entry)
    {
        Show(entry.objectIndex);
        return true;
    }

    protected override void EndEntry(ActivationData entry) => Hide(entry.objectIndex);
}
