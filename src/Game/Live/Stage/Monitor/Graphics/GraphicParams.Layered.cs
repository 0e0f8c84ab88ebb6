/*
 * Builds the tables that copy layered graphic records into their materials. Each SetupNameId
 * starts a table with Ground or Animated, which add rows for the whole record, and then lets
 * Layers or Part add the rows of each layer under its own prefix. The helpers in the base classes
 * hold rows that sibling families share and return the table they extend, so that a family can
 * chain its own rows. Setup copies no values: the rows run later, in Write, in the order in which
 * they were added.
 */
using Vay.BeatSync;
using static Vay.BeatSync.GraphicData;
using static Vay.BeatSync.GraphicData.GraphicData_Base;

namespace Vay.Ingame;

// The families that are made of layers between a background and a grid. A layer's own texture has its bare prefix as name.
public sealed partial class GraphicParams
{
    /// <summary>
    /// Written for a record with _AspectRatioCorrection on; with it off the property gets 1.
    /// </summary>
    private const float MonitorAspect = 2.71f;

    public abstract class LayeredParamBase : MaterialParamBase
    {
        /// <summary>
        /// Has to come first and only once in a SetupNameId, because Table clears the rows added
        /// before.
        /// </summary>
        private protected ParamTable<T> Ground<T>() where T : GraphicData_SubProp => Table<T>()
            .Texture("_BG", d => d._BG).Texture("_Grid", d => d._Grid)
            .Color("_GridColor", d => d._GridColor).Color("_GridAddColor", d => d._GridAddColor)
            .Color("_BGColor", d => d._BGColor).Color("_BGAddColor", d => d._BGAddColor)
            .Float("_Intensity", d => d._Intensity).Float("_AspectRatioCorrection", d => d._AspectRatioCorrection ? MonitorAspect : 1);

        private protected ParamTable<T> Animated<T>() where T : GraphicData_SubProp => Ground<T>().Vector("_AnimationType", d => d._AnimationType);

        private protected static ParamTable<T> Tiled<T>(ParamTable<T> layer) where T : TiledSet =>
            layer.Vector("_TilingOffset", l => l.TilingOffset).Color("_Color", l => l._Color).Color("_AddColor", l => l._AddColor);

        private protected static ParamTable<T> Generic<T>(ParamTable<T> layer) where T : GenericSet
        {
            // When returns a table of its own on the same row list, so the condition covers only
            // these two colours, and the rows added through layer below stay unconditional. With
            // another function the material keeps the colours it had.
            layer.When(l => l._Function == _Function.LoopScaling).Color("_StartColor", l => l._LoopScaling._StartColor).Color("_EndColor", l => l._LoopScaling._EndColor);
            return Tiled(layer).Vector("_Param01", l => l.Param01);
        }

        private protected static ParamTable<GenericMTSet> GenericWithTexture(ParamTable<GenericMTSet> layer)
        {
            // For Scroll and Rotator this row is skipped, and the material keeps its last
            // _Param02.
            layer.When(l => l._Function is _Function.Swing or _Function.Renban or _Function.LoopScaling).Vector("_Param02", l => l.Param02);
            // The empty name leaves the prefix alone: the texture of the second layer goes to _02.
            return Generic(layer).Texture("", l => l._Main);
        }
    }

    public abstract class MT_5_Base : LayeredParamBase
    {
        /// <summary>
        /// DrawnColor falls back to the default colour for a ScrollMTSet without a texture;
        /// _AddColor is written as it stands either way.
        /// </summary>
        private protected static ParamTable<T> Scroll<T>(ParamTable<T> layer) where T : ScrollSet => layer.Color("_Color", l => l.DrawnColor).Color("_AddColor", l => l._AddColor);
    }

    public sealed class MT_5 : MT_5_Base
    {
        /// <summary>
        /// Place and scroll go out as seven single floats a layer, such as _01_Tiling_X, whereas
        /// MT_5_2 sends packed vectors.
        /// </summary>
        public override void SetupNameId() => Animated<GraphicData_5>()
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Scroll(layer).Texture("", l => l._texture)
                .Float("_Tiling_X", l => l._Tiling_X).Float("_Tiling_Y", l => l._Tiling_Y).Float("_Offset_X", l => l._Offset_X).Float("_Offset_Y", l => l._Offset_Y)
                .Float("_Scroll_X", l => l._Scroll_X).Float("_Scroll_Y", l => l._Scroll_Y).Float("_Angle", l => l._Angle));
    }

    public sealed class MT_5_2 : MT_5_Base
    {
        public override void SetupNameId() => Animated<GraphicData_5_2>().Texture("_Main", d => d._Main).Vector("_Use", d => d.Use)
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Scroll(layer).Vector("_TilingOffset", l => l.TilingOffset)
                .Vector("_RowColumnFrameNoAngle", l => l.RowColumnFrameNoAngle).Vector("_ScrollMaskBorder", l => l.ScrollMaskBorder));
    }

    public abstract class MT_6_Base : LayeredParamBase
    {
        /// <summary>
        /// StartFrameEndFrameUseAngle is resolved at run time, so one row serves sets with and
        /// without a switch.
        /// </summary>
        private protected static ParamTable<T> Renban<T>(ParamTable<T> layer) where T : RenbanSet => layer
            .Color("_Color", l => l._color).Color("_AddColor", l => l._AddColor).Vector("_TilingOffset", l => l.TilingOffset)
            .Vector("_RowColumnSpeedDelay", l => l.RowColumnSpeedDelay).Vector("_StartFrameEndFrameUseAngle", l => l.StartFrameEndFrameUseAngle);
    }

    public sealed class MT_6 : MT_6_Base
    {
        public override void SetupNameId() => Animated<GraphicData_6>().Texture("_Main", d => d._Main)
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Renban(layer));
    }

    public sealed class MT_6_2 : MT_6_Base
    {
        public override void SetupNameId() => Animated<GraphicData_6_2>()
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Renban(layer).Texture("", l => l._Main));
    }

    public abstract class MT_7_Base : LayeredParamBase
    {
        private protected static ParamTable<T> Rotator<T>(ParamTable<T> layer) where T : RotatorSet => layer
            .Vector("_TilingOffset", l => l.TilingOffset).Vector("_PivotSpeedDelay", l => l.PivotSpeedDelay)
            .Color("_Color", l => l._Color).Color("_AddColor", l => l._AddColor);
    }

    public sealed class MT_7 : MT_7_Base
    {
        public override void SetupNameId() => Animated<GraphicData_7>().Texture("_Main", d => d._Main)
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Rotator(layer).Vector("_RowColumnFrameNoUse", l => l.RowColumnFrameNoUse));
    }

    public sealed class MT_7_2 : MT_7_Base
    {
        /// <summary>
        /// RotatorMTSet has no switch and no sheet cell, so the texture is the only row added to
        /// the shared ones.
        /// </summary>
        public override void SetupNameId() => Animated<GraphicData_7_2>()
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Rotator(layer).Texture("", l => l._Main));
    }

    public sealed class MT_8 : LayeredParamBase
    {
        /// <summary>
        /// The place in the array gives the prefix: the tenth entry becomes _10, so moving an entry
        /// sends its values to other properties. Starting from Ground leaves out _AnimationType.
        /// </summary>
        public override void SetupNameId() => Ground<GraphicData_8>().Texture("_Main", d => d._Main)
            .Float("_UseRandomOffset", d => d._UseRandomOffset ? 1 : 0).Float("_UseRandomFrameNo", d => d._UseRandomFrameNo ? 1 : 0)
            .Layers(
                [d => d._01, d => d._02, d => d._03, d => d._04, d => d._05, d => d._06, d => d._07, d => d._08, d => d._09, d => d._10],
                layer => Tiled(layer).Vector("_RowColumnFrameNoUse", l => l.RowColumnFrameNoUse).Vector("_SpeedScaleDelayAngle", l => l.SpeedScaleDelayAngle)
                    .Vector("_RandomRangeRandomRangeOffset", l => l.RandomRangeRandomRangeOffset));
    }

    public sealed class MT_9 : LayeredParamBase
    {
        public override void SetupNameId()
        {
            // These names have no layer prefix, though two of the values come from inside the
            // parts. Both parts must be present, since these rows read through them directly. Each
            // enum adds one keyword row for each member and one number row: 3 for _Sort, 6 for
            // _Function and 9 for _Form.
            var table = Ground<GraphicData_9>()
                .Enum("_Sort", d => d._Sort).Enum("_Function", d => d._01_Generic._Function).Enum("_Form", d => d._02_FerrisWheel._Form);
            GenericWithTexture(table.Part("_01", d => d._01_Generic));
            Tiled(table.Part("_02", d => d._02_FerrisWheel)).Texture("", l => l._Main).Vector("_RadiusSpeed", l => l.RadiusSpeed);
        }
    }

    public abstract class MT_10_Base : LayeredParamBase
    {
        /// <summary>
        /// For layer 1 the blend keywords begin with _01_Blend, while the number goes to
        /// _01_BlendMode.
        /// </summary>
        private protected static ParamTable<T> Modes<T>(ParamTable<T> layer) where T : GenericSet =>
            layer.Enum("_Function", l => l._Function).Enum("_BlendMode", l => l._BlendMode, keywordPrefix: "_Blend");
    }

    public sealed class MT_10 : MT_10_Base
    {
        /// <summary>
        /// _Param02 is written whatever the function, unlike in GenericWithTexture; only _Param03
        /// depends on it and keeps its value for Scroll, Rotator and Renban.
        /// </summary>
        public override void SetupNameId() => Animated<GraphicData_10>().Texture("_Main", d => d._Main).Vector("_Use", d => d._Use)
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Modes(Generic(layer)).Vector("_Param02", l => l.Param02)
                .When(l => l._Function is _Function.Swing or _Function.LoopScaling).Vector("_Param03", l => l.Param03));
    }

    public sealed class MT_10_2 : MT_10_Base
    {
        public override void SetupNameId() => Animated<GraphicData_10_2>()
            .Layers([d => d._01, d => d._02, d => d._03, d => d._04], layer => Modes(GenericWithTexture(layer)));
    }
}
