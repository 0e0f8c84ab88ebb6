using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Music;

/// <summary>A song of the game with its own tempo, from its files to the beat that a person sees.</summary>
public sealed class GallerySongTests : IDisposable
{
    private readonly SceneObject _root;

    public GallerySongTests()
    {
        Loop.Reset();
        GameFiles.Add();
        _root = Assets.Get<SceneTemplate>("GallerySong")!.Instantiate(null);
    }

    public void Dispose()
    {
        Loop.Reset();
    }

    [Fact]
    public void The_beat_is_counted_while_the_song_is_heard()
    {
        var song = _root.Get<GallerySong>()!;
        var count = _root.Find("Count")!.Get<RichText>()!;
        song.PlayOrPause();
        RunFrames.Until(() => BeatSyncManager.Instance!.CurrentMusicTime.Beat > 0, "the song", seconds: 0.001);

        Run(4.2);
        Assert.Equal("3.1", count.Text); // the ninth beat of 116 a minute
        song.PlayOrPause();
        Run(3);
        Assert.Equal("3.1", count.Text);
        song.PlayOrPause();
        Run(0.6);
        Assert.Equal("3.2", count.Text);
    }

    private static void Run(double seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
        {
            Loop.Current.RunFrame();
        }
    }
}
