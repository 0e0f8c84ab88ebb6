namespace Tempolane.Engine;

/// <summary>Changes a camera's finished picture. Add it to <see cref="Camera.Effects"/>; it costs nothing while it is not active.</summary>
public abstract class ScreenEffect
{
    public bool Enabled { get; set; } = true;

    /// <summary>Whether its current values change anything.</summary>
    public virtual bool IsActive => Enabled;

    /// <summary>Draws the source, changed, into the whole destination.</summary>
    public abstract void Apply(GraphicsDevice device, RenderTarget source, RenderTarget destination);
}
