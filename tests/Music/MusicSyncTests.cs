/*
 * Sends beats and tempo from the music clock to components built from short XML scenes and looks
 * at what they do. Beats are raised by hand through Event_OnBeat, so no song has to play. After a
 * scene is built a frame has to run before its modifiers listen. Signals, animation messages and
 * sound players are called directly.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.MusicSync;

namespace Tempolane.Tests.Music;

/// <summary>Hears which beats a modifier reacts on.</summary>
public sealed class BeatEar : MusicSyncModifierBase
{
    public List<int> Heard { get; } = [];

    /// <summary>
    /// The base class calls this for the beats that its reactBeatNum lets through, so the list
    /// shows the result of that choice.
    /// </summary>
    protected override void OnBeatImpl(int num) => Heard.Add(num);
}

public sealed class MusicSyncTests : MusicTests
{
    private readonly BeatSyncManager _clock;

    public MusicSyncTests() => _clock = Service<BeatSyncManager>();

    /// <summary>
    /// Beats count from 0, so every third one is 2, 5 and so on. The sign makes no difference, and
    /// 0 means no reaction at all.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 0, 1, 2, 3, 4, 5, 6 })]
    [InlineData(3, new[] { 2, 5 })]
    [InlineData(-2, new[] { 1, 3, 5 })]
    [InlineData(0, new int[0])]
    public void A_modifier_reacts_on_every_nth_beat_until_it_is_destroyed(int every, int[] beats)
    {
        var ear = Stage($"<Ear><BeatEar reactOnBeat='true' reactBeatNum='{every}'/></Ear>").Get<BeatEar>()!;
        Sounds.Step(0);
        for (var beat = 0; beat < 7; beat++)
        {
            _clock.Event_OnBeat?.Invoke(beat);
        }
        Assert.Equal(beats, ear.Heard);
        ear.Object.DestroyNow();
        // An event without handlers is null, which proves that the destroyed modifier has
        // unsubscribed.
        Assert.Null(_clock.Event_OnBeat);
    }

    [Fact]
    public void Marked_objects_pulse_in_size_and_colour()
    {
        var stage = Stage("""
            <Stage><MSColorScaleAnimator reactOnBeat="true" duration="1" ease="Linear" fromScale="1" toScale="3" fromColor="#000000" toColor="#FFFFFF" colorIntensity="2"/>
              <Lamp tag="OnsetReactive" scale="2 2 2"><MeshRenderer/></Lamp>
              <Wall><MeshRenderer/></Wall>
            </Stage>
            """);
        Sounds.Step(0);
        _clock.Event_OnBeat!(0);
        // Halfway from 1 to 3 the factor is 2, and on the lamp's own scale of 2 that makes 4. The
        // colour is halfway at 0.5, and the intensity of 2 brings it to 1. The wall lacks the tag
        // and stays as it is.
        Sounds.Step(0.5, frames: 2); // the first frame shows where it starts
        var lamp = stage.Find("Lamp")!;
        Assert.Equal(new Vector3(4), lamp.Transform.LocalScale);
        Assert.Equal(1f, lamp.Get<MeshRenderer>()!.Material!.GetColor("_Color").R, 3);
        Assert.Equal(Vector3.One, stage.Find("Wall")!.Transform.LocalScale);

        // What was heard while it was switched off is not made up for.
        Sounds.Step(1, frames: 2);
        stage.SetActive(false);
        _clock.Event_OnBeat!(0);
        stage.SetActive(true);
        // Sets a size that no pulse would leave alone, so a beat made up for after switching on
        // would show.
        lamp.Transform.LocalScale = Vector3.One;
        Sounds.Step(0.1, frames: 2);
        Assert.Equal(Vector3.One, lamp.Transform.LocalScale);
    }

    [Fact]
    public void Timelines_run_as_fast_as_the_song()
    {
        _clock.SetTempo(120, 4, 4);
        var stretcher = Stage("<Stage><TimelinePlayer/><PlayableDirectorStretcher/><MSPlayTimeline/></Stage>").Get<PlayableDirectorStretcher>()!;
        Sounds.Step(0.01);
        // The rate is the tempo divided by 112.5: 120 gives about 1.067 and 150 about 1.333. A
        // change of tempo takes effect with the next frame.
        Assert.Equal(120 / 112.5f, stretcher.PlayRate, 4);
        _clock.SetTempo(150, 4, 4);
        Sounds.Step(0.01);
        Assert.Equal(150 / 112.5f, stretcher.PlayRate, 4);
    }

    [Fact]
    public void Messages_and_sounds_reach_their_targets()
    {
        Load("B", "a", "b");
        var stage = Stage("<Stage><AnimEventDeliverer/><SoundPlayer cueList='a, b'/><PlaySoundCaller/><SignalDeliverer/></Stage>");
        var heard = new List<int>();
        var signals = stage.Get<SignalDeliverer>()!;
        signals.SetIntSignal(0, heard.Add);
        signals.SetIntSignal(3, heard.Add);
        signals.CallIntSignal_1(5);
        signals.CallIntSignal_2(6);
        // CallIntSignal_1 reaches slot 0. CallIntSignal_2 finds no handler in its slot and does
        // nothing, so 6 is not heard.
        Assert.Equal([5], heard);

        signals.SetCommonSignal(0, () => heard.Add(7));
        var events = stage.Get<AnimEventDeliverer>()!;
        // The message is the name of a method, which is called on another component of the same
        // object.
        events.SendMsg(nameof(SignalDeliverer.CallCommonSignal_1));
        Assert.Equal([5, 7], heard);

        var player = stage.Get<SoundPlayer>()!;
        player.PlaySound(1);
        // Cues count from 0, so 1 is "b", and 2 lies beyond the list and plays nothing.
        player.PlaySound(2);
        Assert.Equal(["b"], AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Name));
        Sounds.Step(0.1);
        player.StopSound();
        // The cue fades for 0.2 seconds after the stop, so 0.3 is enough for it to be gone.
        Sounds.Step(0.3);
        Assert.Empty(AudioSystem.Current.Playbacks);
    }

    /// <summary>
    /// Turns single quotes into double ones, so that scenes can be written in ordinary strings.
    /// Text in a scene can therefore not contain an apostrophe.
    /// </summary>
    private static SceneObject Stage(string xml) => SceneText.Template(xml.Replace('\'', '"')).Instantiate(null);
}
