using Tempolane.Engine;

namespace Vay;

public sealed partial class SoundManager
{
    private const string SystemBank = "SE_SYS";
    private const string HomeMusic = "BGM_Home";

    private static readonly string[] SystemCues =
    [
        "", "SE_System_OK", "SE_System_WindowClose", "SE_System_Tap", "SE_System_Cancel", "SE_System_SongSelected",
        "SE_System_Footer", "SE_System_Select", "SE_System_WindowOpen",
    ];

    private readonly List<PlaybackContext> _contexts = [];

    /// <summary>Starts a cue, or makes it ready; gives none when the bank is not loaded or has no such cue.</summary>
    /// <param name="selectorLabel">A selector of the cue and the label to choose by it.</param>
    /// <param name="aisacControlNameValue">A continuous control of the cue and its value.</param>
    public PlaybackContext? Play(
        string cueName, string bankName, bool loop = false, bool useAudioSync = false, bool prepares = false,
        (string Selector, string Label) selectorLabel = default, (string Name, float Value) aisacControlNameValue = default)
    {
        if (FindCue(cueName, bankName) is not { } cue)
        {
            return null;
        }
        var player = new AudioPlayer(AudioSystem.Current) { Loop = loop };
        if (!string.IsNullOrEmpty(selectorLabel.Selector) && !string.IsNullOrEmpty(selectorLabel.Label))
        {
            player.Select(selectorLabel.Selector, selectorLabel.Label);
        }
        if (!string.IsNullOrEmpty(aisacControlNameValue.Name))
        {
            player.SetControl(aisacControlNameValue.Name, aisacControlNameValue.Value);
        }
        if (cueName == HomeMusic && bankName == HomeMusic && GameInstance.Instance is { ReturnSongSelect: true, ShowSubScenes: false })
        {
            // The home screen only passes on to song select, whose previews must be heard.
            player.Volume = 0;
        }
        var context = new PlaybackContext(cue, player, useAudioSync, prepares);
        _contexts.Add(context);
        return context;
    }

    internal bool IsCuePlaying(string cueName) => _contexts.Exists(context => context.CueName == cueName && !context.IsPlayEnd);

    /// <summary>Plays a cue from whichever loaded bank holds it.</summary>
    public PlaybackContext? PlayByCueId(
        string cueId, bool loop = false, bool useAudioSync = false,
        (string Selector, string Label) selectorLabel = default, (string Name, float Value) aisacControlNameValue = default) =>
        _cueTable.TryGetValue(cueId, out var bank) ? Play(cueId, bank, loop, useAudioSync, false, selectorLabel, aisacControlNameValue) : null;

    /// <summary>Makes a cue ready: it counts as playing, but is silent until it is resumed from its preparation.</summary>
    public PlaybackContext? PrepareByCueId(
        string cueId, bool loop = false, bool useAudioSync = false,
        (string Selector, string Label) selectorLabel = default, (string Name, float Value) aisacControlNameValue = default) =>
        _cueTable.TryGetValue(cueId, out var bank) ? Play(cueId, bank, loop, useAudioSync, true, selectorLabel, aisacControlNameValue) : null;

    public PlaybackContext? Play(
        SystemSe se, bool loop = false, bool useAudioSync = false,
        (string Selector, string Label) selectorLabel = default, (string Name, float Value) aisacControlNameValue = default) =>
        se is > SystemSe.None and <= SystemSe.Open
            ? Play(SystemCues[(int)se], SystemBank, loop, useAudioSync, false, selectorLabel, aisacControlNameValue)
            : null;

    /// <summary>Plays on a player of the caller's, who alone looks after the playback.</summary>
    /// <returns>The playback's id, or none when the bank is not loaded or has no such cue.</returns>
    public uint? Play(string cueName, string bankName, AudioPlayer player, bool loop = false, bool useAudioSync = false)
    {
        if (FindCue(cueName, bankName) is not { } cue)
        {
            return null;
        }
        player.Loop |= loop;
        return player.Play(cue).Id;
    }

    public uint? PlayByCueId(string cueId, AudioPlayer player, bool loop = false, bool useAudioSync = false) =>
        _cueTable.TryGetValue(cueId, out var bank) ? Play(cueId, bank, player, loop, useAudioSync) : null;

    /// <summary>Stops and forgets every playback but those on the callers' own players.</summary>
    public void StopAll()
    {
        for (var i = _contexts.Count - 1; i >= 0; i--)
        {
            _contexts[i].StopUnlessRemoved();
        }
        _contexts.Clear();
    }

    private void ForgetEndedPlaybacks()
    {
        var kept = 0;
        for (var i = 0; i < _contexts.Count; i++)
        {
            var context = _contexts[i];
            if (context.IsPlayEnd)
            {
                context.StopUnlessRemoved();
            }
            else
            {
                _contexts[kept++] = context;
            }
        }
        _contexts.RemoveRange(kept, _contexts.Count - kept);
    }
}
