/*
 * Blends the clips of an art spot track into one property of the widget. The track hands its
 * property kind to the mixer, whose base class clears the sum, calls CalcClip for the clips it
 * scans and then Reflect. The sum holds any kind of property in one four-part vector plus a
 * texture, so Add and Write must be given the same kind.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;
using static Vay.BeatSync.ArtSpotWidget;

namespace Vay.Timeline;

/// <summary>Animates one property of the art spot of an index.</summary>
public sealed class ArtSpotControlTrack : TimelineTrack
{
    public PropType UseType = PropType.None;
    public int Index;

    public override Type Binds => typeof(ArtSpotWidget);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new ArtSpotControlMixerBehaviour(UseType);
}

public sealed class ArtSpotControl : BlendingClip
{
    public ArtSpotData Data = new();

    [SceneData]
    public sealed class ArtSpotData
    {
        public Texture? mainTex;
        public Color color1 = new(0.8396226f, 0.5431744f, 0);
        public Color color2 = new(0.9279709f, 0.476415f, 1);
        public float intensity;
        public float speed1;
        public float speed2;
        public Vector2 scale = Vector2.One;
        public Vector3 position;
    }
}

public sealed class ArtSpotControlMixerBehaviour(PropType useType) : BaseMixerBehaviour<ArtSpotWidget, ArtSpotSum, ArtSpotControl>(WeightTest.NotZero)
{
    protected override void CalcClip(ArtSpotControl clip, int inputIndex, float weight) => Sum.Add(clip.Data, useType, weight);

    /// <summary>
    /// Runs only with a bound widget and after at least one clip was added.
    /// </summary>
    protected override void Reflect() => Sum.Write(Bind, useType);
}

/// <summary>Colours are summed from opaque black; the texture is the last clip's.</summary>
public sealed class ArtSpotSum : Variable
{
    private Vector4 _value;
    private Texture? _texture;

    public override void Init() => (_value, _texture) = (default, null);

    public void Add(ArtSpotControl.ArtSpotData data, PropType type, float weight)
    {
        // Replaced whatever the weight, even by null, so the order of the calls decides.
        _texture = data.mainTex;
        // The texture kind also lands in the last arm; Write then ignores the vector.
        _value += weight * type switch
        {
            PropType.Color1 => data.color1.ToVector(),
            PropType.Color2 => data.color2.ToVector(),
            PropType.Intensity => new Vector4(data.intensity),
            PropType.Speed1 => new Vector4(data.speed1),
            PropType.Speed2 => new Vector4(data.speed2),
            PropType.Scale => new Vector4(data.scale, 0, 0),
            _ => new Vector4(data.position, 0),
        };
    }

    /// <summary>
    /// None has no case here, so it leaves the widget alone.
    /// </summary>
    public void Write(ArtSpotWidget widget, PropType type)
    {
        switch (type)
        {
            case PropType.MainTexure: widget.ChangeProperty(type, _texture); break;
            // Only alpha gets the extra 1: reds of 0.8 and 0.4 at half weight each give 0.6.
            case PropType.Color1 or PropType.Color2: widget.ChangeProperty(type, new Color(_value + Vector4.UnitW)); break;
            case PropType.Intensity or PropType.Speed1 or PropType.Speed2: widget.ChangeProperty(type, _value.X); break;
            case PropType.Scale: widget.ChangeProperty(type, _value.AsVector2()); break;
            case PropType.Position: widget.ChangeProperty(type, _value.AsVector3()); break;
        }
    }
}
