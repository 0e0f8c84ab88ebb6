using Tempolane.Engine;

namespace Vay;

/// <summary>Plays a hero's voice and lets the mouths of all bound models follow it.</summary>
public sealed class VayLipsShape : LipShape
{
    private const float LeastVowel = 0.1f;
    private const int HeroesOnStage = 5;

    /// <summary>Has room from the start, as heroes call out in the midst of a song.</summary>
    private readonly HashSet<VayLipsShape> _bindingTargets = new(HeroesOnStage);
    private readonly float[] tempValues = new float[LipAnalyzer.VowelCount];

    [FromScene(Optional = true)] private float silenceThreshold = -40;

    /// <summary>Set by the owner while a voice is to move the mouth.</summary>
    public bool _lipFlg;

    /// <summary>A label of the owner's.</summary>
    public string _lopGrupName = "";

    /// <summary>The player of the voices; there from the first frame on.</summary>
    public AudioPlayer? Player { get; private set; }

    public LipAnalyzer? LipAnalyzer { get; private set; }

    public bool IsPlaying => Player?.Latest?.Status == PlaybackStatus.Playing;

    /// <summary>Decibels below which the voice counts as silent.</summary>
    public float SilenceThreshold
    {
        get => silenceThreshold;
        set
        {
            silenceThreshold = value;
            if (LipAnalyzer != null)
            {
                LipAnalyzer.SilenceThreshold = value;
            }
        }
    }

    /// <summary>Shows the strongest vowel alone, and fully.</summary>
    [FromScene(Optional = true)] public bool IsUseOnlyMaxValue { get; set; } = true;

    /// <summary>Lets another model's mouth follow this voice, until the voice ends.</summary>
    public void AddToBindingTarget(VayLipsShape target) => _bindingTargets.Add(target);

    /// <summary>Lets the own model's mouth follow the voice that plays now.</summary>
    public void BindToSelf()
    {
        AddToBindingTarget(this);
        _lipFlg = true;
    }

    public void ClearBindingTargets() => _bindingTargets.Clear();

    /// <summary>Keeps only the strongest weight and makes it 1; all become 0 when none is strong enough.</summary>
    /// <returns>Whether one was strong enough.</returns>
    internal static bool ChooseStrongest(Span<float> vowels, bool alone)
    {
        var strongest = -1;
        for (var i = 0; i < vowels.Length; i++)
        {
            if (vowels[i] > (strongest < 0 ? LeastVowel : vowels[strongest]))
            {
                strongest = i;
            }
        }
        if (alone)
        {
            vowels.Clear();
            if (strongest >= 0)
            {
                vowels[strongest] = 1;
            }
        }
        return strongest >= 0;
    }

    protected override void OnFirstFrame()
    {
        Player = new AudioPlayer(AudioSystem.Current);
        LipAnalyzer = new LipAnalyzer(Player) { SilenceThreshold = silenceThreshold };
        _lipFlg = false;
    }

    protected override void OnLateUpdate()
    {
        if (Player == null || LipAnalyzer == null || !_lipFlg)
        {
            return;
        }
        if (Player.Latest is not { Status: PlaybackStatus.Preparing or PlaybackStatus.Playing })
        {
            ClearBindingTargets();
            return;
        }
        LipAnalyzer.Update();
        UpdateParameters(LipAnalyzer);
        foreach (var target in _bindingTargets)
        {
            if (target.IsAlive() && target.Morph is { } morph)
            {
                Show(morph);
            }
        }
    }

    protected override void OnDestroy() => Player?.Dispose();

    private void Show(MeshMorph morph)
    {
        if (ShapeType == BlendShapeType.WidthHeight)
        {
            morph.Apply(LipAnalyzer!.Mouth);
            return;
        }
        LipAnalyzer!.VowelWeights.CopyTo(tempValues);
        if (ChooseStrongest(tempValues, IsUseOnlyMaxValue))
        {
            morph.Reset(morph.MouthShapes);
        }
        morph.Apply(tempValues);
    }
}
