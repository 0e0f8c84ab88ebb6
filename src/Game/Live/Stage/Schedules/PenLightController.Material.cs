/*
 * Maps slot numbers to shader property ids and writes the audience's colours, shares and tempo
 * through them. InitializeParameterNameIdList fills the name table from the shader, and
 * InitializeNameIds then picks the ids of each slot out of it, so they must run in that order and
 * before the setters are used. The setters turn a slot into an array position with PositionOf.
 */
using Tempolane.Engine;

namespace Vay.BeatSync;

// The properties of the audience material. It ignores the id -1 of a property that its shader lacks.
public sealed partial class PenLightController
{
    private const int _MaxPercentageIndex = 8;
    private static readonly string[] Ordinals = ["1st", "2nd", "3rd", "4th", "5th", "6th", "7th", "8th"];

    private readonly Dictionary<string, int> _shaderNameIdSet = [];
    private readonly int[] NameId_Percentage = new int[_MaxPercentageIndex];
    private readonly int[] NameId_Color = new int[_MaxPercentageIndex];
    private readonly int[] NameId_SubColor = new int[_MaxPercentageIndex];
    private int NameId_BPMValue = -1;

    public IReadOnlyCollection<string> MobShaderPramNames => _shaderNameIdSet.Keys;

    public void SetBPMValue(float value) => _mobMaterial.SetFloat(NameId_BPMValue, value);

    /// <summary>Slots count from 1.</summary>
    public void ChangePenlightColor(int slot, int colorIndex)
    {
        // A colour index without data leaves both colours of the slot as they were.
        if (GetPenLightColorByIndex(colorIndex) is { } colors)
        {
            _mobMaterial.SetColor(NameId_Color[PositionOf(slot)], colors.mainColor);
            _mobMaterial.SetColor(NameId_SubColor[PositionOf(slot)], colors.subColor);
        }
    }

    /// <summary>The last slot has no share: it takes what the others leave.</summary>
    public void ChangePenlightColorPercentage(int slot, float value)
    {
        if (slot < _MaxPercentageIndex)
        {
            _mobMaterial.SetFloat(NameId_Percentage[PositionOf(slot)], value);
        }
    }

    /// <summary>
    /// Clamps instead of failing: slot 1 gives 0, slot 8 gives 7, and slot 0 or 9 lands on the
    /// nearest end.
    /// </summary>
    private static int PositionOf(int slot) => Math.Clamp(slot - 1, 0, _MaxPercentageIndex - 1);

    private PenLightColorSetAsset.ColorIndexSet? GetPenLightColorByIndex(int colorIndex) => _colorIndexDataAsset.GetColorData(colorIndex);

    private int GetNameId(string name) => _shaderNameIdSet.GetValueOrDefault(name, -1);

    private void InitializeParameterNameIdList()
    {
        _shaderNameIdSet.Clear();
        foreach (var id in _mobMaterial.Shader.Properties)
        {
            _shaderNameIdSet[ShaderProperty.Name(id)] = id;
        }

        _mobMaterial.Reserve(_shaderNameIdSet.Count);
    }

    private void InitializeNameIds()
    {
        NameId_BPMValue = GetNameId("_BPMValue");
        foreach (var (i, ordinal) in Ordinals.Index())
        {
            // For i = 7 the test 8 < 8 fails. The 0 stored there is not read, because
            // ChangePenlightColorPercentage turns slot 8 away.
            NameId_Percentage[i] = i + 1 < _MaxPercentageIndex ? GetNameId($"_Color_{ordinal}_Percentage") : 0;
            (NameId_Color[i], NameId_SubColor[i]) = (GetNameId("_Color_" + ordinal), GetNameId("_SubColor_" + ordinal));
        }
    }
}
