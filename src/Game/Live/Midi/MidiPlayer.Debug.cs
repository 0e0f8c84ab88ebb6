/*
 * Shows the play time and the state of each track while a file plays and DisplayDebugUi is on.
 * OnLateUpdate switches the label on or off and, while it is shown, writes the text from Describe
 * anew.
 */
using System.Globalization;
using System.Text;
using Tempolane.Engine;

namespace Midi;

// A label in the corner of the window that says where the player is.
public sealed partial class MidiPlayer
{
    private const int DebugCanvasOrder = 1000;

    [FromScene(Optional = true)] public bool DisplayDebugUi;

    private RichText? _debugLabel;

    protected override void OnLateUpdate()
    {
        var isShown = DisplayDebugUi && IsPlaying;
        // The label is created only when first shown, so before that there is nothing to switch.
        _debugLabel?.Object.SetActive(isShown);
        if (isShown)
        {
            (_debugLabel ??= CreateDebugLabel()).Text = Describe();
        }
    }

    private string Describe()
    {
        var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"MIDI {_currentMidiFile?.Name} playing ({PlayTime:0.##}s)\n");
        foreach (var (number, progress) in ActiveTracks.Index())
        {
            // The index is -1 until a track's first block starts, which shows as a dash.
            var block = progress.CurrentBlockIndex < 0 ? "-" : progress.CurrentBlockIndex.ToString(CultureInfo.InvariantCulture);
            text.Append(CultureInfo.InvariantCulture, $"track {number} - current block: {block} ({progress.ActiveBlocks.Count} active blocks)\n");
        }

        return text.ToString();
    }

    private RichText CreateDebugLabel()
    {
        var overlay = Assets.Get<SceneTemplate>("MidiDebugLabel", this)!.Instantiate(Transform);
        overlay.Get<Canvas>()!.Order = DebugCanvasOrder;
        return overlay.GetInChildren<RichText>()!;
    }
}
