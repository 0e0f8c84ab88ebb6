/*
 * Describes the monitor's graphics as plain records, one for each family, with textures, colours,
 * an intensity and a number of layers. The first four families build directly on GraphicData_Base,
 * the later ones on GraphicData_SubProp, which adds the shared background and grid and makes each
 * family supply _AnimationType. Fields are simply set from outside, while the Vector4 properties
 * are worked out anew at each read. Where a vector speaks of layers, X belongs to the first layer
 * and W to the fourth.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.BeatSync;

// The parameter record of each family of graphics.
public sealed partial class GraphicData
{
    /// <summary>
    /// Only a starting value for _Intensity; a record that is given its own intensity replaces it.
    /// </summary>
    private const float PlainIntensity = 0.45f;

    public sealed class GraphicData_1 : GraphicData_Base
    {
        /// <summary>
        /// The layers start as new sets, so their fields can be filled without creating them first.
        /// </summary>
        public TextureColorSet _01 = new(), _02 = new(), _03 = new();
        public Color _BGColor;
        public float _Intensity = PlainIntensity;
    }

    public sealed class GraphicData_2 : GraphicData_Base
    {
        public Texture? _Texture1, _Texture2;
        public Color _TexColor1, _TexColor2;
        public float _Scale, _Speed, _Delay;
        public Texture? _Texture_BG;
        public Color _TexBGColor, _BGColor;
        public float _Intensity = PlainIntensity;
    }

    public sealed class GraphicData_3 : GraphicData_Base
    {
        public TextureColorSet _01 = new(), _02 = new(), _03 = new();
        public Texture? _Grid;
        public Color _GridColor;
        public Texture? _BG;
        public Color _BGColor;
        public float _Intensity = PlainIntensity;
    }

    public sealed class GraphicData_4 : GraphicData_Base
    {
        /// <summary>
        /// The length that Init gives to _TexColorSet. Code that counts on this many slots needs
        /// Init to have run.
        /// </summary>
        public const int SlotCount = 10;

        public Texture? _Tex_0105, _Tex_0610;
        /// <summary>
        /// Init builds a new array from this one, so call it after the slots are filled. Three
        /// slots stay at 0 to 2 and new ones fill 3 to 9; of twelve, the last two are dropped. A
        /// null slot is replaced as well, but the array itself must not be null.
        /// </summary>
        public ParamSet[] _TexColorSet = [];
        public Texture? _Tex_Front, _Texture_BG;
        public Color _BGColor, _BackColor;
        public float _Intensity = PlainIntensity;

        /// <summary>Cuts or fills the slots to exactly ten.</summary>
        public void Init() => _TexColorSet = [.. Enumerable.Range(0, SlotCount).Select(slot => _TexColorSet.ElementAtOrDefault(slot) ?? new ParamSet())];

        public sealed class ParamSet : Set
        {
            public Color _Color;
            public float _Offset_X, _Offset_Y, _Delay;
        }
    }

    /// <summary>What the layered families share: a background below the layers and a grid above them.</summary>
    public abstract class GraphicData_SubProp : GraphicData_Base
    {
        public Texture? _Grid;
        public Color _GridColor, _GridAddColor;
        public Texture? _BG;
        public Color _BGColor, _BGAddColor;
        public float _Intensity = PlainIntensity;

        /// <summary>Keeps the layers square on the wide monitor.</summary>
        public bool _AspectRatioCorrection;

        /// <summary>For each layer, 1 when it moves with the beat.</summary>
        public abstract Vector4 _AnimationType { get; }

        /// <summary>
        /// Each enum value becomes a number in the component of its layer. If only the second of
        /// four layers moves with the beat, Y is the only component that is 1.
        /// </summary>
        protected static Vector4 Pack(AnimType x, AnimType y, AnimType z, AnimType w) => new((int)x, (int)y, (int)z, (int)w);
    }

    public sealed class GraphicData_5 : GraphicData_SubProp
    {
        public ScrollMTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

        /// <summary>
        /// The first three layers report their own choice, while W is the constant Auto whatever
        /// _04 holds. The layers are read without a null check, so none of the three may be null.
        /// </summary>
        public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, AnimType.Auto);
    }

    public sealed class GraphicData_5_2 : GraphicData_SubProp
    {
        public Texture? _Main;
        public ScrollOTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

        public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, AnimType.Auto);

        /// <summary>
        /// Follows the layer order of _AnimationType, so the same component of both vectors speaks
        /// of the same layer. Reordering one means reordering the other.
        /// </summary>
        public Vector4 Use => new(Flag(_01._Use), Flag(_02._Use), Flag(_03._Use), Flag(_04._Use));
    }

    public sealed class GraphicData_6 : GraphicData_SubProp
    {
        public Texture? _Main;
        public RenbanOTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

        /// <summary>
        /// All four layers report their own choice here, unlike in GraphicData_5, where W is
        /// constant.
        /// </summary>
        public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, _04._AnimationType);
    }

    public sealed class GraphicData_6_2 : GraphicData_SubProp
    {
        public RenbanMTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

        public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, _04._AnimationType);
    }

    public sealed class GraphicData_7 : GraphicData_SubProp
    {
        public Texture? _Main;
        public RotatorOTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

        public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, _04._AnimationType);
    }

    public sealed class GraphicData_7_2 : GraphicData_SubProp
    {
        public RotatorMTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

        public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, _04._AnimationType);
    }

    public sealed class GraphicData_8 : GraphicData_SubProp
    {
        public Texture? _Main;
        public bool _UseRandomOffset, _UseRandomFrameNo;
        /// <summary>
        /// Ten separate fields instead of an array, so code that goes through the layers has to
        /// name each one.
        /// </summary>
        public SpawnSet _01 = new(), _02 = new(), _03 = new(), _04 = new(), _05 = new(), _06 = new(), _07 = new(), _08 = new(), _09 = new(), _10 = new();

        /// <summary>
        /// No layer is asked for its movement. The vector is constant, and its four components
        /// could not tell ten layers apart.
        /// </summary>
        public override Vector4 _AnimationType => Vector4.Zero;
    }

    public sealed class GraphicData_9 : GraphicData_SubProp
    {
        /// <summary>
        /// The field has the same name as its type; C# tells the two apart by context.
        /// </summary>
        public _Sort _Sort;
        public GenericMTSet _01_Generic = new();
        public FerrisWheelSet _02_FerrisWheel = new();

        /// <summary>
        /// The two layers are of different types but fill X and Y like any others. The constant 0
        /// is the one number that converts to an enum without a cast, which is why the unused
        /// components can be written so.
        /// </summary>
        public override Vector4 _AnimationType => Pack(_01_Generic._AnimationType, _02_FerrisWheel._AnimationType, 0, 0);

        /// <summary>
        /// What the four numbers mean depends on the function chosen in _01_Generic when they are
        /// read. The second layer has no such vectors here.
        /// </summary>
        public Vector4 _01_Param01 => _01_Generic.Param01;
        public Vector4 _01_Param02 => _01_Generic.Param02;
    }
}

/// <summary>
/// Declared beside GraphicData, so its base is written in full, while the layer sets are found by
/// their short names through inheritance. The vectors below change meaning with each layer's
/// _Function: with Swing, _01_Param03 carries angle and angle offset; with Scroll, it is zero.
/// </summary>
public sealed class GraphicData_10 : GraphicData.GraphicData_SubProp
{
    /// <summary>
    /// One texture serves all four layers, because GenericOTSet has none of its own.
    /// </summary>
    public Texture? _Main;
    public GenericOTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

    public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, _04._AnimationType);

    /// <summary>
    /// One component for each layer, in the order of _AnimationType. GraphicData_10_2 has no such
    /// vector, as its layer type declares no _Use.
    /// </summary>
    public Vector4 _Use => new(Flag(_01._Use), Flag(_02._Use), Flag(_03._Use), Flag(_04._Use));

    /// <summary>
    /// These properties only pass on the layer's values. They hold nothing, so a change to a layer
    /// shows at the next read.
    /// </summary>
    public Vector4 _01_Param01 => _01.Param01;
    public Vector4 _01_Param02 => _01.Param02;
    public Vector4 _01_Param03 => _01.Param03;
    public Vector4 _02_Param01 => _02.Param01;
    public Vector4 _02_Param02 => _02.Param02;
    public Vector4 _02_Param03 => _02.Param03;
    public Vector4 _03_Param01 => _03.Param01;
    public Vector4 _03_Param02 => _03.Param02;
    public Vector4 _03_Param03 => _03.Param03;
    public Vector4 _04_Param01 => _04.Param01;
    public Vector4 _04_Param02 => _04.Param02;
    public Vector4 _04_Param03 => _04.Param03;
}

/// <summary>
/// Two vectors for each layer are enough here, where GraphicData_10 needs three: GenericMTSet does
/// not spend its first vector on rows, columns and a frame, so pivot, speed and angle move up by
/// one.
/// </summary>
public sealed class GraphicData_10_2 : GraphicData.GraphicData_SubProp
{
    /// <summary>
    /// Each layer brings its own _Main texture, so this family declares no shared one.
    /// </summary>
    public GenericMTSet _01 = new(), _02 = new(), _03 = new(), _04 = new();

    public override Vector4 _AnimationType => Pack(_01._AnimationType, _02._AnimationType, _03._AnimationType, _04._AnimationType);

    public Vector4 _01_Param01 => _01.Param01;
    public Vector4 _01_Param02 => _01.Param02;
    public Vector4 _02_Param01 => _02.Param01;
    public Vector4 _02_Param02 => _02.Param02;
    public Vector4 _03_Param01 => _03.Param01;
    public Vector4 _03_Param02 => _03.Param02;
    public Vector4 _04_Param01 => _04.Param01;
    public Vector4 _04_Param02 => _04.Param02;
}
