/*
 * Ties the mission panel to this view, so that closing the panel also hides the backdrop and then
 * tells the owner through OnClosed.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the mission panel over a backdrop and hides with it.</summary>
public sealed class ResultMissionView : Component
{
    [FromScene] private ZRNMissionScreenController _missionWindow;
    [FromScene] private SceneObject _backGround;

    public Action? OnClosed { get; set; }

    public void CloseView()
    {
        Object.SetActive(false);
        OnClosed?.Invoke();
    }

    /// <summary>
    /// Hooked up on the first frame; the panel's close reaches CloseView only from then on.
    /// </summary>
    protected override void OnFirstFrame() => _missionWindow.OnClosed = CloseView;

    [Sample("ResultMissions")]
    private static async Task Sample(Preview preview)
    {
        var view = await preview.TemplateAsync<ResultMissionView>();
        view._backGround.SetActive(true);
        view._missionWindow.Initialize(null);
        view._missionWindow.Open();
    }
}
