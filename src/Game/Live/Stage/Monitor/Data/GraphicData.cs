/*
 * Holds a parameter record for each family of graphics, of which graphicType makes one count.
 * ScreenGraphicsHandler finds a material by graphicType and type_10_index, gets the record from
 * GetGraphic and lets the table from GraphicParams.Of write it. Those two switches must pair the
 * same types, since a table casts the record to its own type and throws on another.
 */
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>A procedural graphic of the main monitor: its type, which picks the shader, and one parameter record for each family.</summary>
public sealed partial class GraphicData : DeepCopyObject
{
    /// <summary>
    /// Starts as 0, which is no member of the enum; GetGraphic then returns null and no parameters
    /// are written.
    /// </summary>
    public GraphicType graphicType;

    /// <summary>Picks among several materials of one type.</summary>
    public int type_10_index;
    public GraphicData_1 mat1 = new();
    public GraphicData_2 mat2 = new();
    public GraphicData_3 mat3 = new();
    public GraphicData_4 mat4 = new();
    public GraphicData_5 mat5 = new();
    public GraphicData_5_2 mat5_2 = new();
    public GraphicData_6 mat6 = new();
    public GraphicData_6_2 mat6_2 = new();
    public GraphicData_7 mat7 = new();
    public GraphicData_7_2 mat7_2 = new();
    public GraphicData_8 mat8 = new();
    public GraphicData_9 mat9 = new();
    public GraphicData_10 mat10 = new();
    public GraphicData_10_2 mat10_2 = new();

    /// <summary>
    /// MaterialSet keeps the number, and SetUseMaterialNames appends the member's name to the
    /// prefix, so _1 leads to MT_MonitorGraphic_1. Renaming a member changes which material is
    /// loaded.
    /// </summary>
    public enum GraphicType
    {
        None = -1,
        _1 = 1,
        _2 = 2,
        _3 = 3,
        _4 = 4,
        _3_2 = 5,
        _5_Scroll = 6,
        _6_Renban_OneTex = 7,
        _7_Rotator = 8,
        _6_Renban_MultiTex = 9,
        _5_Scroll_OneTex = 10,
        _7_Rotator_MultiTex = 11,
        _10_Generic = 12,
        _8_Spawn = 13,
        _10_Generic_MultiTex = 14,
        _9_FerrisWheel = 15,
    }

    /// <summary>How a generic layer moves. Renban is a sequence of frames.</summary>
    public enum _Function { Scroll, Rotator, Swing, Renban, LoopScaling }

    /// <summary>
    /// The tables send this enum as a number through a bit cast to int, so the member order and the
    /// int base type must stay.
    /// </summary>
    public enum _Blend { AlphaBlend, Add }

    public enum _Sort { AscendingOrder, DescendingOrder }

    public enum _Form { Point, Line, Triangle, Square, Pentagon, Hexagon, Heptagon, Octagon }

    /// <summary>
    /// Type 12 with index 1 gives 13, also the number of _8_Spawn, so the sum alone does not
    /// identify a type.
    /// </summary>
    public int TypeIndex() => (int)graphicType + type_10_index;

    public GraphicData_Base? GetGraphic(GraphicType type) => type switch
    {
        GraphicType._1 => mat1,
        GraphicType._2 => mat2,
        GraphicType._3 or GraphicType._3_2 => mat3,
        GraphicType._4 => mat4,
        GraphicType._5_Scroll => mat5,
        GraphicType._5_Scroll_OneTex => mat5_2,
        GraphicType._6_Renban_OneTex => mat6,
        GraphicType._6_Renban_MultiTex => mat6_2,
        GraphicType._7_Rotator => mat7,
        GraphicType._7_Rotator_MultiTex => mat7_2,
        GraphicType._8_Spawn => mat8,
        GraphicType._9_FerrisWheel => mat9,
        GraphicType._10_Generic => mat10,
        GraphicType._10_Generic_MultiTex => mat10_2,
        _ => null,
    };

    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
}
