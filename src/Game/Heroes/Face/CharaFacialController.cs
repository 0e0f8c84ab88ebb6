using Tempolane.Engine;

namespace Vay;

/// <summary>Shows expressions by playing states on the face and mouth layers of the hero's animator.</summary>
public partial class CharaFacialController : Component
{
    public const int FaceLayer = 1;
    public const int MouthLayer = 2;

    /// <summary>The hash of a row that has no state of its own on a layer.</summary>
    public const int NoClip = -1;

    private const int RowsPerPattern = 6;

    private static readonly (string? Face, string? Mouth)[] StateNames = [.. Enum.GetValues<FacialType>().Select(StatesOf)];
    private static readonly FacialClipPair[] InitialPairs = [.. StateNames.Select(names => new FacialClipPair(HashOf(names.Face), HashOf(names.Mouth)))];
    private static readonly int[] cheekParam = [ShaderProperty.Id("_ValCheek01"), ShaderProperty.Id("_ValCheek02"), ShaderProperty.Id("_ValCheek03")];

    // One table for each hero: the lip-sync rows depend on the model.
    private readonly FacialClipPair[] clipPairs = [.. InitialPairs];
    private readonly int offsetLipSyncPattern = (int)FacialType.FT_voice_A_Pattern1;
    private readonly int numOfLipSyncPattern = 5;
    [FromScene(Optional = true)] private HeroBlinkTable? _blinkTable;
    [FromScene(Optional = true)] private Material? _material;
    private Animator? _animator;

    /// <summary>The states of the face layer, the default first.</summary>
    public static IEnumerable<string> FaceNames => StateNames.Select(names => names.Face).OfType<string>();

    public IReadOnlyDictionary<int, Dictionary<string, bool>> blinkJudgeDict => _blinkTable?.ByHero ?? [];

    public void InitMaterial(Material? material) => _material = material;

    public void SetFace(FacialType type)
    {
        if (IsKnown(type))
        {
            Play(clipPairs[(int)type].faceClipHash, clipPairs[0].faceClipHash, FaceLayer);
        }
    }

    public void SetMouth(FacialType type)
    {
        if (IsKnown(type))
        {
            Play(clipPairs[(int)type].mouthClipHash, clipPairs[0].mouthClipHash, MouthLayer);
        }
    }

    public void SetFacialPair(FacialType type)
    {
        SetFace(type);
        SetMouth(type);
    }

    public int GetFaceClipHash(FacialType type) => IsKnown(type) ? clipPairs[(int)type].faceClipHash : NoClip;

    public void SetCheek(CheekType type, float rate)
    {
        if ((uint)type < cheekParam.Length)
        {
            _material?.SetFloat(cheekParam[(int)type], rate);
        }
    }

    /// <summary>Whether a hero may blink while this clip is on its face layer.</summary>
    public bool CanBlink(int heroId, string faceClip) => blinkJudgeDict.TryGetValue(heroId, out var row)
        && row[HeroBlinkTable.BlinkAct] && (faceClip == StateNames[0].Face || row.GetValueOrDefault(faceClip));

    /// <summary>Points the vowel rows of each pattern at the states that are named like its driver's shapes.</summary>
    public void SetupLipSyncPatternToFacialClipPair(IReadOnlyList<VayLipsShape>? shapes)
    {
        for (var i = 0; i < Math.Min(shapes?.Count ?? 0, numOfLipSyncPattern); i++)
        {
            foreach (var (vowel, shape) in shapes![i].VowelShapes.Take(LipAnalyzer.VowelCount).Index())
            {
                var state = shape.Replace("blend.", "").Replace("_Mouth", "_mouth");
                clipPairs[offsetLipSyncPattern + RowsPerPattern * i + vowel] = new FacialClipPair(NoClip, HashOf(state));
            }
        }
    }

    protected override void OnWake() => _animator = Get<Animator>();

    private static bool IsKnown(FacialType type) => (uint)type < InitialPairs.Length;

    private static int HashOf(string? state) => state == null ? NoClip : Animator.Hash(state);

    private static (string? Face, string? Mouth) StatesOf(FacialType type)
    {
        var state = "fc_" + type.ToString()["FT_".Length..].Split("_Pattern")[0];
        return type switch
        {
            FacialType.FT_halfeye or FacialType.FT_blink => (state, null),
            FacialType.FT_halfeye_serious01 => ("fc_halfeye_serious", null),
            FacialType.FT_blink_serious => ("fc_blink_serious_VAY", null),
            FacialType.FT_serious01_eyeblow => ("fc_blink_serious", null),
            _ when state.StartsWith("fc_voice_", StringComparison.Ordinal) => (null, state),
            >= FacialType.FT_voice_A_Pattern1 => (null, state + "_mouth"),
            _ => (state, state + "_mouth"),
        };
    }

    private void Play(int state, int fallback, int layer)
    {
        if (state != NoClip)
        {
            _animator?.SetLayerWeight(layer, 1);
        }

        _animator?.Play(state == NoClip ? fallback : state, layer);
    }

    /// <summary>The states of one expression, by the hashes of their names.</summary>
    public readonly record struct FacialClipPair(int faceClipHash, int mouthClipHash);
}
