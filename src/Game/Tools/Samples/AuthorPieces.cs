/*
 * Drives a scene of small effects from a fixed beat of half a second. OnFirstFrame fills the
 * drop-down, sets up the blurred ground and builds a four-note melody in memory, so that OnUpdate
 * finds it ready to play. On each beat OnUpdate triggers the modifiers, and once a round it also
 * restarts the hidden pieces, the spark and the melody.
 */
using Midi;
using Tempolane.Engine;
using Vay.MusicSync;

namespace Vay;

/// <summary>Gives the scene "AuthorPieces" a beat, and shows again what hides itself.</summary>
public sealed class AuthorPieces : Component
{
    private const float BeatMilliseconds = 500;
    private const int BeatsARound = 4;

    [FromScene] private List<MusicSyncModifierBase> _modifiers = [];
    [FromScene] private List<SceneObject> _shownAgain = [];
    [FromScene] private NoteNormalEffectOutController _spark;
    [FromScene] private SceneObject _sparkStart;
    [FromScene] private SceneObject _sparkGoal;
    [FromScene] private MidiPlayer _melody;
    [FromScene] private ZRNUICameraGaussianBlur _ground;
    [FromScene] private Camera _groundEye;
    [FromScene] private Texture _groundPicture;
    private double _nextBeat;
    private int _beat;

    protected override void OnFirstFrame()
    {
        Object.GetInChildren<ZRNRichTextDropdown>()!.Options = [new DropDownOption { Text = "Left" }, new DropDownOption { Text = "Right" }];
        var track = new MidiData.MidiTrack();
        // One note starts on each beat and sounds for 0.9 of it: the second runs from 500 to 950
        // ms. The last ends at 1950 ms, just before the round of 2000 ms starts again.
        foreach (var (index, note) in ((byte[])[60, 64, 67, 72]).Index())
        {
            track.AddBlock(new MidiData.MidiBlock(index * BeatMilliseconds, (index + 0.9f) * BeatMilliseconds, note, Velocity: 100));
        }

        _ground.Setup(_groundPicture);
        _ground.UpdateBlur();
        _ground.AddCommandBuffer(_groundEye);
        _melody.MidiAsset = new MidiFile { Data = new MidiData { Tracks = [track] } };
    }

    protected override void OnUpdate()
    {
        if (GameTime.Now < _nextBeat)
        {
            return;
        }

        // Counted from now and not from the planned beat, so a slow frame delays the later beats
        // instead of bunching them up.
        _nextBeat = GameTime.Now + BeatMilliseconds / 1000;
        _modifiers.ForEach(static modifier => modifier.PlayOnBeatImpl());
        // The old value of _beat is tested, so a round starts on the very first beat and then on
        // every fourth, two seconds apart.
        if (_beat++ % BeatsARound == 0)
        {
            foreach (var piece in _shownAgain)
            {
                // Switching off first makes a piece start over even if it is still active.
                piece.SetActive(false);
                piece.SetActive(true);
            }

            _spark.Initialize(_sparkStart, _sparkGoal);
            _melody.Play();
        }
    }
}
