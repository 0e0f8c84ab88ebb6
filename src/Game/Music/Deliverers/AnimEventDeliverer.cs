using Tempolane.Engine;

namespace Vay;

/// <summary>Passes the events of an animation on to another object.</summary>
public sealed class AnimEventDeliverer : Component
{
    [FromScene(Optional = true)] private SceneObject? _receiver;

    public void SetReceiver(SceneObject? obj) => _receiver = obj;

    /// <summary>Calls a method by its name on the receiver's components, or on this object's when there is no receiver.</summary>
    public void SendMsg(string funcName) => ComponentCalls.Call(_receiver.Alive() ?? Object, funcName);

    public void AnimatorEvent_Opened() => SendToReceiver(nameof(AnimatorEvent_Opened));

    public void AnimatorEvent_Closed() => SendToReceiver(nameof(AnimatorEvent_Closed));

    private void SendToReceiver(string funcName)
    {
        if (_receiver.IsAlive())
        {
            ComponentCalls.Call(_receiver, funcName);
        }
    }
}
