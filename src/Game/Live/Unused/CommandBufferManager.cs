using Tempolane.Engine;

namespace Vay;

/// <summary>Adds drawing steps of its own to cameras.</summary>
public abstract class CommandBufferBehaviour : Component
{
    public virtual void AddCommandBuffer() { }

    public virtual void RemoveCommandBuffer() { }
}

/// <summary>Attaches the listed drawing steps for as long as it lives.</summary>
public sealed class CommandBufferManager : Component
{
    [FromScene(Optional = true)] private List<CommandBufferBehaviour> _commandBufferBehaviours = [];

    public List<CommandBufferBehaviour> Behaviours => _commandBufferBehaviours;

    public void AddCommandBuffers() => _commandBufferBehaviours.ForEach(behaviour => behaviour.AddCommandBuffer());

    public void RemoveCommandBuffers() => _commandBufferBehaviours.ForEach(behaviour => behaviour.RemoveCommandBuffer());

    protected override void OnFirstFrame() => AddCommandBuffers();

    protected override void OnDestroy() => RemoveCommandBuffers();
}
