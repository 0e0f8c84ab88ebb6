/*
 * Drives a beat display from the beat event of BeatSyncManager. On the first frame it sets the
 * sprites, empties the gauges, hides the markers and only then subscribes; OnDestroy unsubscribes.
 * Each beat then sets how many markers are lit. The gauges do not follow the beat but are moved by
 * calls to SetActiveIcon, which fills a quarter through a short routine.
 */
using System.Collections;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay;

/// <summary>Four markers that light up one after another within a bar, and four gauges that fill in quarters.</summary>
public sealed class BeatViewManager : Component
{
    private const int Beats = 4;
    private const int FullStep = 17;
    private const float TickSeconds = 0.01f;
    private const float FillPerTick = 0.05f;

    [FromScene] public SceneObject[] beatViewer = [];
    [FromScene(Optional = true)] public Sprite[] beatMarker = [];
    [FromScene(Optional = true)] public Sprite[] beatIcon = [];

    /// <summary>The gauges: images that are filled by their share.</summary>
    [FromScene(Optional = true)] public Image[] beatMarkerShader = [];

    public void SetMarkerImage(int index)
    {
        foreach (var marker in beatViewer)
        {
            Show(marker.Get<Image>(), beatMarker);
        }

        foreach (var gauge in beatMarkerShader)
        {
            Show(gauge, beatIcon);
        }

        SetActiveIcon(0);

        // An index outside the array keeps the present sprite, so the sprite lists may be empty or
        // short.
        void Show(Image? image, Sprite[] sprites) => image?.Sprite = sprites.ElementAtOrDefault(index) ?? image.Sprite;
    }

    public void OnBeat(int beat)
    {
        // The length test also protects beatInit, which reads the first marker without checking. A
        // negative remainder, as for beat -1, is ignored.
        if (beatViewer.Length == 0 || GlobalData.Instance.isResultMode || beat % Beats < 0)
        {
            return;
        }

        // The first marker blinks when a bar begins.
        var shown = (beat % Beats) switch { 0 => Beats, 1 => 0, var count => count };
        ShowMarkers(shown);
        if (shown == 0)
        {
            After(TickSeconds, beatInit);
        }
    }

    public void beatInit() => beatViewer[0].SetActive(true);

    /// <param name="step">0 empties all gauges, 17 fills all; 1 to 16 each fill a quarter of one.</param>
    public void SetActiveIcon(int step)
    {
        if (step is < 0 or > FullStep)
        {
            return;
        }

        // Step 6 gives DivRem(5, 4), so gauge 1 and quarter 1. Step 17 gives gauge 4, which is
        // past the last of four gauges, so all are set full and no routine starts.
        var (gauge, quarter) = step == 0 ? (-1, 0) : Math.DivRem(step - 1, Beats);
        // Only a step that opens a gauge, or 0 or 17, sets all gauges; the other quarters leave
        // them as they are.
        for (var i = 0; quarter == 0 && i < beatMarkerShader.Length; i++)
        {
            beatMarkerShader[i].FillAmount = i < gauge ? 1 : 0;
        }

        if (beatMarkerShader.ElementAtOrDefault(gauge) is { } filled)
        {
            StartRoutine(Fill(filled, quarter));
        }
    }

    protected override void OnFirstFrame()
    {
        SetMarkerImage(0);
        ShowMarkers(0);
        BeatSyncManager.Instance.Alive()?.Event_OnBeat += OnBeat;
    }

    protected override void OnDestroy() => BeatSyncManager.Instance.Alive()?.Event_OnBeat -= OnBeat;

    private static IEnumerator Fill(Image gauge, int quarter)
    {
        // Starts from the quarter's own lower edge, not from the present fill: quarter 1 climbs
        // from 0.25 towards 0.5 in steps of 0.05.
        for (var share = quarter / (float)Beats; share <= (quarter + 1f) / Beats; share += FillPerTick)
        {
            gauge.FillAmount = share;
            yield return TickSeconds;
        }
    }

    private void ShowMarkers(int count)
    {
        for (var i = 0; i < beatViewer.Length; i++)
        {
            beatViewer[i].SetActive(i < count);
        }
    }
}
