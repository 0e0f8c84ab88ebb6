namespace Tempolane.Engine;

/// <summary>What an effect draws from and into. <paramref name="Depth"/> is set when an effect of the camera asked for it.</summary>
public readonly record struct PostContext(GraphicsDevice Device, Camera Camera, RenderTarget Source, RenderTarget Destination, Texture? Depth)
{
    /// <summary>Draws the source over the whole destination through a material.</summary>
    public void Draw(Material material) => Device.Copy(Source, Destination, material);
}

[Flags]
public enum CameraNeeds
{
    None = 0,
    Depth = 1,
}

/// <summary>Draws an effect of the game's own. Each camera has its own renderer, which runs after the engine's effects.</summary>
public abstract class PostEffectRenderer
{
    /// <summary>The camera's blended values.</summary>
    internal PostEffectSettings Blended { get; set; } = null!;

    public virtual void Init() { }

    public virtual void Release() { }

    public virtual CameraNeeds GetCameraFlags() => CameraNeeds.None;

    public abstract void Render(in PostContext context);
}

public abstract class PostEffectRenderer<T> : PostEffectRenderer where T : PostEffectSettings
{
    public T Settings
    {
        get => (T)Blended;
        set => Blended = value;
    }
}
