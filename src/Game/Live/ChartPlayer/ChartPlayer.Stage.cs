/*
 * Keeps what surrounds the notes in step with the song: its part, the heroes' voices, their
 * camera, the avatars' tension, the fade and the volume of notes that sound by themselves. Parts
 * and voices advance an index through a list in order of time and do not go back. Camera and fade
 * look through their windows anew on each call, so they follow the given second in either
 * direction.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>What the chart does on the stage and on the HUD as the song goes on.</summary>
public sealed partial class ChartPlayer
{
    private int _currentPartIndex;
    private int _playVoiceIndex;
    private bool _playableHeroVoiceByPlayerConfig = true;
    /// <summary>
    /// Starts as true so that a first call outside all windows counts as a change and switches the
    /// camera off.
    /// </summary>
    private bool _isScreenCharaCameraActive = true;
    private bool _upOrDownVariableNoteSEVolume = true;
    private float _currentVariableNoteSEVolume = 1;

    /// <summary>The part of the song that plays.</summary>
    public TempoCodeAsset.Part CurrentPart { get; private set; }

    private void UpdateMusicPart(float second)
    {
        // Takes one part per call; after a jump past several, it catches up over the following
        // calls.
        if (_currentPartIndex < _partDataList.Length && _partDataList[_currentPartIndex].second <= second)
        {
            CurrentPart = _partDataList[_currentPartIndex++].part;
        }
    }

    private void UpdatePlayVoice(float second)
    {
        var voices = PlayVoiceDatas;
        // Plays every voice that has come due, not just one. Without a list the comparison with
        // null is false and the loop does not run.
        for (; _playVoiceIndex < voices?.Count && voices[_playVoiceIndex].second <= second; _playVoiceIndex++)
        {
            var voice = voices[_playVoiceIndex];
            // The player's setting holds back only voices that are not mute; mute ones are still
            // handed on.
            if (!voice.mute && !_playableHeroVoiceByPlayerConfig)
            {
                continue;
            }

            var cue = CheckPlayChartVoice(voice, ScoreManager.Score, ScoreManager.CurrentJudgeSuccessRate);
            if (cue.Length > 0)
            {
                BgPlayer.Alive()?.PlayCharaVoiceWithLipSync(cue, voice.charaIndexes, voice.mute);
            }
        }
    }

    private void UpdateScreenCharaCamera(float second)
    {
        var isActive = false;
        var windows = ScreenCharaCameraSettings;
        for (var i = 0; i < windows?.Count && !isActive; i++)
        {
            // Both ends belong to the window, and the first one that fits ends the search.
            isActive = windows[i].startTime <= second && second <= windows[i].endTime;
        }

        if (isActive != _isScreenCharaCameraActive)
        {
            BgPlayer.Alive()?.SetScreenCharaCameraActive(isActive);
            _isScreenCharaCameraActive = isActive;
        }
    }

    /// <summary>How well the players do, at their avatars.</summary>
    private void UpdateTension(float second)
    {
        var context = VolatileContext.Instance;
        if (_uiController == null || context.IsIngameTutorial)
        {
            return;
        }

        if (context.IsReplayMode)
        {
            for (var i = 0; i < _uiController.AvatarCount; i++)
            {
                _uiController.SetAvatarTension(i, _replayManager?.GetTensionNearSecond(second, i) ?? 0);
            }
        }
        else if (context.isSoloMode || context.IsScoreRankingMode || DebugSettingsAsset.IsOffline)
        {
            var rate = ScoreManager.CurrentTotalJudgeSuccessRateUptoFever;
            _uiController.SetAvatarTension(0, rate);
            // Solo and ranking lives never enter this loop, so only offline play makes up the
            // others: each gets a random share of the player's own rate, drawn anew on each call.
            // A draw of 50 gives half.
            for (var other = 1; other < MostPlayers && !context.isSoloMode && !context.IsScoreRankingMode; other++)
            {
                _uiController.SetAvatarTension(other, rate * Chance.Shared.Next(100) / 100);
            }
        }
        else
        {
            foreach (var playerId in context.PlayerIds)
            {
                // A player missing from LivePlayers keeps the tension last shown.
                if (context.LivePlayers.TryGetValue(playerId, out var player))
                {
                    _uiController.SetAvatarTension(_uiController.GetTargetPlayerAvatarIndex(playerId), player.noteSuccessRate);
                }
            }

            // Tension is recorded only in this branch, where the other players are real.
            _replayManager?.RecordTension(second);
        }
    }

    /// <summary>Covers the screen with a colour where the chart wants it.</summary>
    private void UpdateFade(float second)
    {
        if (_uiController?.FadeImage.Alive() is not { } image)
        {
            return;
        }

        var fades = FadeSettings;
        for (var i = 0; i < fades?.Count; i++)
        {
            var fade = fades[i];
            // A fade that is over leaves its end colour, and the search goes on, so a later one in
            // the list can replace it. Before the first fade the image is not touched.
            if (fade.endTime < second)
            {
                image.Color = fade.endColor;
            }
            else if (fade.startTime <= second)
            {
                var length = fade.endTime - fade.startTime;
                // A fade from 10 to 12 is halfway at 11. One without length goes straight to its
                // end colour instead of dividing by zero.
                image.Color = Color.Lerp(fade.startColor, fade.endColor, length > 0 ? (second - fade.startTime) / length : 1);
                return;
            }
        }
    }

    /// <summary>Notes that sound by themselves fade while the player misses them.</summary>
    private void UpdateVariableNoteSEVolume()
    {
        if (NoteSEPlayMethod != NoteSEPlayMethod.AutoJust || IngameSettingsAsset.UseAsset is not { } settings)
        {
            return;
        }

        var duration = _upOrDownVariableNoteSEVolume ? settings.VariableNoteSEVolumeUpDuration : settings.VariableNoteSEVolumeDownDuration;
        // With a duration of 0.5 seconds, a frame of 0.1 moves the volume by 0.2; a duration of 0
        // makes the whole change at once.
        var step = duration == 0 ? 1 : GameTime.RealDelta / duration;
        _currentVariableNoteSEVolume = Math.Clamp(_currentVariableNoteSEVolume + (_upOrDownVariableNoteSEVolume ? step : -step), 0, 1);
        NoteSEController.UpdateVariableVolume(_currentVariableNoteSEVolume);
    }
}
