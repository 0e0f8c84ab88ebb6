/*
 * Hands out art spots by index, making a missing or destroyed one on demand, while Setup makes
 * those of a timeline in advance.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

/// <summary>Creates the art spots that the tracks of a lighting timeline name by index.</summary>
public sealed class ArtSpotWidgetController : Component
{
    private readonly Dictionary<int, ArtSpotWidget> widgetDic = [];

    [FromScene] private ArtSpotWidget basePrefab;

    public void Setup(TimelineAsset? timeline)
    {
        // Tracks with the indices 1 and 4 give five widgets, 0 to 4. The appended 0 yields one
        // widget for a timeline without such tracks; a null timeline yields none.
        var last = timeline?.Tracks.OfType<ArtSpotControlTrack>().Select(track => track.Index).Append(0).Max() ?? -1;
        for (var index = 0; index <= last; index++)
        {
            Widget(index);
        }
    }

    public ArtSpotWidget Widget(int index) => widgetDic.GetValueOrDefault(index).Alive() ?? (widgetDic[index] = Create());

    /// <summary>
    /// The action must not ask for an index that has no widget yet, as adding one during the loop
    /// throws.
    /// </summary>
    public void AllFunc(Action<ArtSpotWidget> action)
    {
        foreach (var widget in widgetDic.Values)
        {
            action(widget);
        }
    }

    public ArtSpotWidget Create()
    {
        var widget = basePrefab.Copy(Transform);
        widget.Initialize();
        return widget;
    }
}
