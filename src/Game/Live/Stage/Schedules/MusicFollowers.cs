namespace Vay.BeatSync;

/// <summary>A part of the stage that plays a schedule of its own as the music passes it.</summary>
internal interface IMusicFollower
{
    void UpdateByBeatSync(float musicSecond);

    /// <summary>The music has jumped. A schedule only looks forward, so it has to begin again.</summary>
    void Seek(float second);
}

/// <summary>Leads the parts of a stage through the song, and knows a jump of the music from a slow frame.</summary>
/// <param name="parts">In their order; a stage may lack any of them.</param>
/// <param name="onJump">Runs after all parts have heard of a jump.</param>
internal sealed class MusicFollowers(IEnumerable<IMusicFollower?> parts, Action onJump)
{
    private const float JumpSeconds = 1;

    /// <summary>The clock may correct itself backwards by this much without having jumped.</summary>
    private const float JitterSeconds = 0.05f;

    private readonly IMusicFollower[] _parts = [.. parts.OfType<IMusicFollower>()];
    private float _lastMusicSecond;

    public void MoveTo(float musicSecond)
    {
        if (musicSecond - _lastMusicSecond is > JumpSeconds or < -JitterSeconds && musicSecond >= 0)
        {
            foreach (var part in _parts)
            {
                part.Seek(musicSecond);
            }

            onJump();
        }

        _lastMusicSecond = musicSecond;
        foreach (var part in _parts)
        {
            part.UpdateByBeatSync(musicSecond);
        }
    }
}
