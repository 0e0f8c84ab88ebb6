/*
 * Keeps the settings of single graphic layers and packs them, up to four numbers at a time, into
 * vectors. The base classes hold the place and colours that several kinds of layer share, and the
 * concrete sets add a sheet cell, a texture or a motion. The packing properties store nothing:
 * they are computed from the fields on each read, so a changed field counts at the next write. The
 * tables in GraphicParams send them to material properties, which makes the order of the
 * components part of the agreement with the shader.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

// The layers of the families, each with the vectors that its shader reads.
// OT sets show cells of the record's one sheet, MT sets have a texture of their own.
public sealed partial class GraphicData
{
    public abstract partial class GraphicData_Base : DeepCopyObject
    {
        /// <summary>Auto moves with the beat, Manual by the material's "_ManualTime".</summary>
        public enum AnimType { Manual, Auto }

        public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);

        /// <summary>
        /// Turns a switch into 1 or 0, because a vector has room only for floats.
        /// </summary>
        protected static float Flag(bool isSet) => isSet ? 1 : 0;

        public abstract class Set : DeepCopyObject
        {
            public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
        }

        public sealed class TextureColorSet : Set
        {
            public Texture? _texture;
            public Color _color;
        }

        /// <summary>A layer whose place is given in single numbers.</summary>
        public abstract class PlacedSet : Set
        {
            /// <summary>
            /// The enum's zero is Manual, so without this initializer a new layer would start as
            /// Manual.
            /// </summary>
            public AnimType _AnimationType = AnimType.Auto;
            public float _Offset_X, _Offset_Y, _Tiling_X = 1, _Tiling_Y = 1;
            public Color _AddColor;

            /// <summary>
            /// Tiling fills x and y, offset z and w; an untouched layer gives (1, 1, 0, 0).
            /// </summary>
            public Vector4 TilingOffset => new(_Tiling_X, _Tiling_Y, _Offset_X, _Offset_Y);
        }

        public abstract class ScrollSet : PlacedSet
        {
            public float _Scroll_X, _Scroll_Y, _Angle;
            public Color _color = Color.White;

            /// <summary>
            /// MT_5_Base writes this and not _color, which lets a subclass replace the colour
            /// without changing what the record stores.
            /// </summary>
            public virtual Color DrawnColor => _color;
        }

        public sealed class ScrollOTSet : ScrollSet
        {
            /// <summary>
            /// Enters neither of the vectors below; MT_5_2 sends a Use vector of the whole record
            /// instead.
            /// </summary>
            public bool _Use;
            public float _Row = 1, _Column = 1, _FrameNo, _MaskBorder_X = 0.5f, _MaskBorder_Y = 0.5f;

            public Vector4 RowColumnFrameNoAngle => new(_Row, _Column, _FrameNo, _Angle);
            public Vector4 ScrollMaskBorder => new(_Scroll_X, _Scroll_Y, _MaskBorder_X, _MaskBorder_Y);
        }

        public sealed class ScrollMTSet : ScrollSet
        {
            public Texture? _texture;

            /// <summary>A layer without a picture would cover all others in white.</summary>
            public override Color DrawnColor => _texture == null ? default : _color;
        }

        public abstract class RenbanSet : PlacedSet
        {
            public float _Row = 1, _Column = 1, _StartFrame, _EndFrame = 1, _Speed = 1, _Delay, _Angle;
            public Color _color = Color.White;

            public Vector4 RowColumnSpeedDelay => new(_Row, _Column, _Speed, _Delay);
            /// <summary>
            /// The third component is the switch. Only the OT set has a _Use field, yet Renban in
            /// MT_6_Base reads both kinds through this one property.
            /// </summary>
            public abstract Vector4 StartFrameEndFrameUseAngle { get; }
        }

        public sealed class RenbanOTSet : RenbanSet
        {
            public bool _Use;

            public override Vector4 StartFrameEndFrameUseAngle => new(_StartFrame, _EndFrame, Flag(_Use), _Angle);
        }

        public sealed class RenbanMTSet : RenbanSet
        {
            public Texture? _Main;

            /// <summary>
            /// This set has no switch, so the third component is a constant 1: a new layer gives
            /// (0, 1, 1, 0).
            /// </summary>
            public override Vector4 StartFrameEndFrameUseAngle => new(_StartFrame, _EndFrame, 1, _Angle);
        }

        public abstract class RotatorSet : PlacedSet
        {
            public float _Pivot_X = 0.5f, _Pivot_Y = 0.5f, _Speed, _Delay;
            public Color _Color = Color.White;

            public Vector4 PivotSpeedDelay => new(_Pivot_X, _Pivot_Y, _Speed, _Delay);
        }

        public sealed class RotatorOTSet : RotatorSet
        {
            public bool _Use;
            public float _Row = 1, _Column = 1, _FrameNo;

            public Vector4 RowColumnFrameNoUse => new(_Row, _Column, _FrameNo, Flag(_Use));
        }

        public sealed class RotatorMTSet : RotatorSet
        {
            public Texture? _Main;
        }

        /// <summary>A layer whose place is given in vectors.</summary>
        public abstract class TiledSet : Set
        {
            public Vector2 _Tiling = Vector2.One, _Offset;
            public Color _Color = Color.White, _AddColor;

            /// <summary>
            /// Same order as in PlacedSet, so both kinds can feed a _TilingOffset property alike.
            /// </summary>
            public Vector4 TilingOffset => new(_Tiling, _Offset.X, _Offset.Y);
        }

        public sealed class SpawnSet : TiledSet
        {
            public bool _Use;
            public Vector2 _RowColumn = Vector2.One, _RandomRange = Vector2.One, _RandomRangeOffset;
            public float _FrameNo, _Speed, _Scale, _Delay, _Angle;

            public Vector4 SpeedScaleDelayAngle => new(_Speed, _Scale, _Delay, _Angle);
            public Vector4 RowColumnFrameNoUse => new(_RowColumn, _FrameNo, Flag(_Use));
            public Vector4 RandomRangeRandomRangeOffset => new(_RandomRange, _RandomRangeOffset.X, _RandomRangeOffset.Y);
        }

        public sealed class FerrisWheelSet : TiledSet
        {
            public Texture? _Main;
            public _Form _Form;
            public AnimType _AnimationType = AnimType.Auto;
            public float _Speed, _Radius;

            /// <summary>
            /// The two zeros only fill the vector: radius 2 at speed 3 gives (2, 3, 0, 0).
            /// </summary>
            public Vector4 RadiusSpeed => new(_Radius, _Speed, 0, 0);
        }
    }
}
