using Tempolane.Engine;

namespace Vay;

/// <summary>Voices that move the mouth. Each lip-sync pattern has a driver with a player of its own.</summary>
public partial class CharacterControllerBase
{
    [FromScene(Optional = true)] private int _lipNum;
    private VayLipsShape[] _vayLipsShapes = [];
    private SoundManager.PlaybackContext? _currentPlayback;

    /// <summary>One driver for each pattern; empty before the first frame.</summary>
    public IReadOnlyList<VayLipsShape> VayLipsShapes => _vayLipsShapes;

    /// <summary>The driver of the voices that name no pattern.</summary>
    public VayLipsShape? CurrentLipsShape => LipsShapeOf(_lipNum + 1);

    public void PlayVoiceWithLipSync(string cueId, bool mute) => PlayVoiceWithLipSync(cueId, null, mute);

    /// <summary>Plays on the current driver. Whose mouths follow is left to the caller.</summary>
    public void PlayVoiceWithLipSync(string cueId, string? bankName, bool mute)
    {
        if (_vayLipsShape != null)
        {
            if (CurrentLipsShape is { Player: { } player } driver)
            {
                driver.ClearBindingTargets();
                PlayOn(player, cueId, bankName, mute, startSeconds: 0);
            }
        }
        else if (!mute && SoundManager.Instance.Alive() is { } sounds)
        {
            _ = string.IsNullOrEmpty(bankName) ? sounds.PlayByCueId(cueId) : sounds.Play(cueId, bankName);
        }
    }

    /// <summary>Plays on the pattern's driver, moves this hero's mouth and remembers the playback.</summary>
    public void PlayVoiceWithLipSync(string cueId, string? bankName, bool mute, int lipSyncPattern)
    {
        if (_vayLipsShape == null)
        {
            PlayVoiceWithLipSync(cueId, bankName, mute);
            return;
        }

        if (LipsShapeOf(lipSyncPattern) is not { Player: { } player } driver)
        {
            return;
        }

        driver.ClearBindingTargets();
        if (PlayOn(player, cueId, bankName, mute, startSeconds: 0) is { } id)
        {
            driver.BindToSelf();
            _currentPlayback = new() { CueName = cueId, BankName = bankName ?? "", LipSyncPattern = lipSyncPattern, PlaybackId = id };
        }
    }

    public int GetIndexOfLipSync(int pattern) => pattern < 1 || (_vayLipsShapes.Length > 0 && pattern > _vayLipsShapes.Length) ? 0 : pattern - 1;

    public VayLipsShape? LipsShapeOf(int pattern) => _vayLipsShapes.Length == 0 ? _vayLipsShape : _vayLipsShapes[GetIndexOfLipSync(pattern)];

    /// <summary>Moves the running voice to another pattern's driver, from the moment it has reached.</summary>
    public void ChangeLipSync(bool mute, int lipSyncPattern)
    {
        if (_currentPlayback is not { } playback || playback.LipSyncPattern == lipSyncPattern || playback.GetTime() is not (>= 0 and var milliseconds))
        {
            return;
        }

        var (old, next) = (LipsShapeOf(playback.LipSyncPattern)!, LipsShapeOf(lipSyncPattern)!);
        if (old == next)
        {
            // Restarting on the same driver would only be heard as a stutter.
            playback.LipSyncPattern = lipSyncPattern;
            return;
        }

        if (next.Player == null || PlayOn(next.Player, playback.CueName, playback.BankName, mute, milliseconds / 1000.0) is not { } id)
        {
            return;
        }

        playback.CuePriority++;
        old._lipFlg = false;
        old.ClearBindingTargets();
        next.BindToSelf();
        playback.Stop();
        old.Player?.Reset();
        (playback.LipSyncPattern, playback.PlaybackId) = (lipSyncPattern, id);
    }

    public bool IsPlayingPlayback() => _currentPlayback?.GetTime() >= 0;

    public void DisposePlayback() => _currentPlayback = null;

    private static uint? PlayOn(AudioPlayer player, string cueId, string? bankName, bool mute, double startSeconds)
    {
        (player.Volume, player.StartTime) = (mute ? 0 : 1, startSeconds);
        var sounds = SoundManager.Instance.Alive();
        return string.IsNullOrEmpty(bankName) ? sounds?.PlayByCueId(cueId, player) : sounds?.Play(cueId, bankName, player);
    }
}
