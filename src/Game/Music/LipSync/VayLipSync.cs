using Tempolane.Engine;

namespace Vay;

/// <summary>Lets a model's own mouth follow what its player plays.</summary>
public sealed class VayLipSync : LipShape
{
    private LipAnalyzer? _analyzer;

    /// <summary>There from the first frame on; what it plays ends with the model.</summary>
    public AudioPlayer? Player { get; private set; }

    protected override void OnFirstFrame()
    {
        Player = new AudioPlayer(AudioSystem.Current);
        _analyzer = new LipAnalyzer(Player);
    }

    // After the animator, whose mouth states hold the vowels at 0.
    protected override void OnLateUpdate()
    {
        if (_analyzer != null)
        {
            _analyzer.Update();
            Morph?.Apply(_analyzer.VowelWeights);
        }
    }

    protected override void OnDestroy() => Player?.Dispose();
}
