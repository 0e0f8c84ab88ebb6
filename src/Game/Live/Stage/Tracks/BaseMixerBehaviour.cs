using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.Timeline;

/// <summary>The sum that a mixer builds in a frame.</summary>
public abstract class Variable
{
    public abstract void Init();
}

/// <summary>Sums the weighted clips of a track and writes the result to the bound object. It stands aside while a blend clip plays.</summary>
public abstract class BaseMixerBehaviour<TBind, TVariable, TClip>(WeightTest test = WeightTest.NotAboutZero) : TimelineBehaviour
    where TBind : class where TVariable : Variable, new() where TClip : TimelineClip
{
    private TBind? _bind;
    private int lastPlayingIndex;

    protected TBind Bind => _bind!;

    protected TVariable Sum { get; private set; } = new();

    /// <summary>Another object was bound.</summary>
    protected virtual void Init() => CacheClear();

    protected virtual void CacheClear() { }

    protected abstract void CalcClip(TClip clip, int inputIndex, float weight);

    protected abstract void Reflect();

    /// <summary>No clip is weighted.</summary>
    protected virtual void NonReflect() { }

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if (bound as TBind != _bind)
        {
            _bind = bound as TBind;
            Init();
        }

        if (_bind == null || node.InputCount == 0)
        {
            return;
        }

        Sum.Init();
        var (first, end) = Mixing.Scan(node, ref lastPlayingIndex, test);
        for (var i = first; i < end; i++)
        {
            if (!BlendClipUtil.GetBehaviour<TClip>(node, i, out var clip))
            {
                CacheClear();
                return;
            }

            CalcClip(clip, i, node.Input(i).Weight);
        }

        if (end > first)
        {
            Reflect();
        }
        else
        {
            NonReflect();
        }
    }
}
