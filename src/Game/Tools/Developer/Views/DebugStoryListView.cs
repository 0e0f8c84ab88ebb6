/*
 * Fills a list with one button for the sample story and one for each record of the story table,
 * and starts the chosen story. Each button keeps its own story id and passes it to Play, which
 * changes the main scene and then puts the debug screens away.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays any story of the table, or the sample story.</summary>
public sealed class DebugStoryListView : Component
{
    private const int SampleStoryId = 99999;

    [FromScene] private SceneObject _screen;
    [FromScene] private Transform _contentRoot;
    [FromScene] private UIButton _buttonOrig;

    public void Show() => _screen.SetActive(true);

    public void Close() => _screen.SetActive(false);

    protected override void OnFirstFrame()
    {
        AddButton(SampleStoryId, "Sample");
        // Without a loaded table the list holds just the sample.
        foreach (var story in MasterManager.StoryInfoMaster?.Records?.Values.AsEnumerable() ?? [])
        {
            AddButton(story.StoryInfoId, MasterManager.GetText(story.StoryNameTextId));
        }
    }

    private void AddButton(int storyId, string label)
    {
        var button = _buttonOrig.Copy(_contentRoot);
        // The copy is switched on explicitly, so the template itself may stay inactive in the
        // scene.
        button.SetActive(true);
        button.SetButtonText(label);
        button.OnAcceptedClickAsObservable().Subscribe(_ => Play(storyId)).AddTo(this);
    }

    private void Play(int storyId)
    {
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.StoryPlay, new ZRNStoryPlaySceneEntryParam { StoryInfoId = storyId }).Subscribe(_ =>
        {
            // Runs when the scene change reports back, so the list and the menu stay up until
            // then.
            Close();
            DeveloperTools.Menu?.Object.SetActive(false);
        }).AddTo(this);
    }
}
