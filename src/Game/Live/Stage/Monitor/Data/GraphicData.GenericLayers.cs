/*
 * Packs the movement settings of a layer into the vectors Param01 to Param03. A layer holds
 * settings for five functions at once, and Pick returns the vector of the one named by _Function,
 * so the same component means different things under different functions. GenericOTSet spends its
 * first vector mainly on rows, columns and a frame and may need three, while GenericMTSet has its
 * own texture and manages with two. Whatever reads the vectors depends on the order of their
 * components, so both have to change together.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.BeatSync;

// Layers that choose their own movement. Their function decides which vectors reach the shader.
public sealed partial class GraphicData
{
    public abstract partial class GraphicData_Base
    {
        public abstract class GenericSet : TiledSet
        {
            public _Function _Function;
            public _Blend _BlendMode;
            public AnimType _AnimationType = AnimType.Auto;
            /// <summary>
            /// Settings of functions that are not chosen are kept, so switching _Function back and
            /// forth loses nothing.
            /// </summary>
            public Gen_RotatorSet _Rotator = new();
            public Gen_SwingSet _Swing = new();
            public Gen_LoopScalingSet _LoopScaling = new();

            public abstract Vector4 sc_param1 { get; }
            public abstract Vector4 ro_param1 { get; }
            public abstract Vector4 sw_param1 { get; }
            public abstract Vector4 sw_param2 { get; }
            public abstract Vector4 re_param1 { get; }
            public abstract Vector4 re_param2 { get; }
            public abstract Vector4 lo_param1 { get; }
            public abstract Vector4 lo_param2 { get; }

            public Vector4 Param01 => Pick(sc_param1, ro_param1, sw_param1, re_param1, lo_param1);

            public abstract Vector4 Param02 { get; }

            /// <summary>
            /// All five arguments are computed before one is chosen, so none of the settings may be
            /// null, even for a function not in use. They are matched by position; a swapped pair
            /// would compile and send the wrong numbers. A function not listed gives zeros.
            /// </summary>
            protected Vector4 Pick(Vector4 scroll, Vector4 rotator, Vector4 swing, Vector4 renban, Vector4 loopScaling) => _Function switch
            {
                _Function.Scroll => scroll,
                _Function.Rotator => rotator,
                _Function.Swing => swing,
                _Function.Renban => renban,
                _Function.LoopScaling => loopScaling,
                _ => default,
            };
        }

        public sealed class GenericOTSet : GenericSet
        {
            public bool _Use;
            public Vector2 _RowColumn = Vector2.One;
            public float _FrameNo;
            public Gen_ScrollOTSet _Scroll = new();
            public Gen_RenbanOTSet _Renban = new();

            /// <summary>
            /// The angle takes the place that holds 1 in Cell: a _RowColumn of (4, 2), frame 3 and
            /// angle 90 give (4, 2, 3, 90).
            /// </summary>
            public override Vector4 sc_param1 => new(_RowColumn, _FrameNo, _Scroll._Angle);
            public Vector4 sc_param2 => new(_Scroll._Scroll, _Scroll._MaskBorder.X, _Scroll._MaskBorder.Y);
            public override Vector4 ro_param1 => Cell;
            public Vector4 ro_param2 => _Rotator.PivotSpeedDelay;
            public override Vector4 sw_param1 => Cell;
            public override Vector4 sw_param2 => _Swing.PivotSpeedDelay;
            public Vector4 sw_param3 => _Swing.AngleAngleOffset;
            /// <summary>
            /// Speed and delay take the last two places, so _FrameNo plays no part; the frames come
            /// as start and end in re_param2.
            /// </summary>
            public override Vector4 re_param1 => new(_RowColumn, _Renban._Speed, _Renban._Delay);
            public override Vector4 re_param2 => _Renban.StartFrameEndFrameUseAngle;
            public override Vector4 lo_param1 => Cell;
            public override Vector4 lo_param2 => _LoopScaling.SpeedScaleDelayAngle;
            public Vector4 lo_param3 => new(_LoopScaling._Pivot, 0, 0);

            public override Vector4 Param02 => Pick(sc_param2, ro_param2, sw_param2, re_param2, lo_param2);
            /// <summary>
            /// Only swing and loop scaling need more than eight numbers, counting the four of Cell.
            /// The other functions leave this vector at zero.
            /// </summary>
            public Vector4 Param03 => Pick(default, default, sw_param3, default, lo_param3);

            /// <summary>
            /// The first vector of the functions whose own values begin in the second. A _RowColumn
            /// of (4, 2) and frame 3 give (4, 2, 3, 1); no field changes the 1.
            /// </summary>
            private Vector4 Cell => new(_RowColumn, _FrameNo, 1);
        }

        public sealed class GenericMTSet : GenericSet
        {
            public Texture? _Main;
            public Gen_ScrollMTSet _Scroll = new();
            public Gen_RenbanMTSet _Renban = new();

            public override Vector4 sc_param1 => new(_Scroll._Scroll, _Scroll._Angle, 0);
            public override Vector4 ro_param1 => _Rotator.PivotSpeedDelay;
            public override Vector4 sw_param1 => _Swing.PivotSpeedDelay;
            public override Vector4 sw_param2 => _Swing.AngleAngleOffset;
            /// <summary>
            /// Laid out as in GenericOTSet, but rows and columns come from the renban settings.
            /// </summary>
            public override Vector4 re_param1 => new(_Renban._RowColumn, _Renban._Speed, _Renban._Delay);
            public override Vector4 re_param2 => _Renban.StartFrameEndFrameUseAngle;
            public override Vector4 lo_param1 => _LoopScaling.SpeedScaleDelayAngle;
            public override Vector4 lo_param2 => new(_LoopScaling._Pivot, 0, 0);

            /// <summary>
            /// Scroll and rotator fit into the first vector, so this one is zero for them.
            /// </summary>
            public override Vector4 Param02 => Pick(default, default, sw_param2, re_param2, lo_param2);
        }

        public class Gen_ScrollMTSet : Set
        {
            public float _Angle;
            public Vector2 _Scroll;
        }

        public sealed class Gen_ScrollOTSet : Gen_ScrollMTSet
        {
            public Vector2 _MaskBorder = Vector2.One;
        }

        public class Gen_RotatorSet : Set
        {
            /// <summary>
            /// The constructor with one number fills both components, so the pivot starts at (0.5,
            /// 0.5).
            /// </summary>
            public Vector2 _Pivot = new(0.5f);
            public float _Speed, _Delay;

            internal Vector4 PivotSpeedDelay => new(_Pivot, _Speed, _Delay);
        }

        /// <summary>
        /// Takes pivot, speed and delay from the rotator settings, so a change to PivotSpeedDelay
        /// affects both functions.
        /// </summary>
        public sealed class Gen_SwingSet : Gen_RotatorSet
        {
            public float _Angle, _AngleOffset;

            internal Vector4 AngleAngleOffset => new(_Angle, _AngleOffset, 0, 0);
        }

        public class Gen_RenbanOTSet : Set
        {
            public float _StartFrame, _EndFrame, _Speed, _Delay, _Angle;

            /// <summary>
            /// The third component is a constant 1 that no field changes: frames 2 to 9 with angle
            /// 45 give (2, 9, 1, 45).
            /// </summary>
            internal Vector4 StartFrameEndFrameUseAngle => new(_StartFrame, _EndFrame, 1, _Angle);
        }

        public sealed class Gen_RenbanMTSet : Gen_RenbanOTSet
        {
            public Vector2 _RowColumn = Vector2.One;
        }

        public sealed class Gen_LoopScalingSet : Set
        {
            public Vector2 _Pivot = new(0.5f);
            public float _Speed, _Scale, _Delay, _Angle;
            /// <summary>
            /// Neither colour is part of a packed vector, so both have to be read from here.
            /// </summary>
            public Color _StartColor = Color.White, _EndColor = Color.White;

            internal Vector4 SpeedScaleDelayAngle => new(_Speed, _Scale, _Delay, _Angle);
        }
    }
}
