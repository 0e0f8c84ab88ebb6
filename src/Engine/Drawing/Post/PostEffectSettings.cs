namespace Tempolane.Engine;

/// <summary>The parameters of one post effect, as a profile stores them and volumes blend them.</summary>
[SceneData]
public abstract class PostEffectSettings
{
    /// <summary>False takes the effect out of its profile, whatever a timeline writes into it.</summary>
    public bool active = true;

    public PostParameter<bool> enabled = new() { Value = true, IsOverridden = true };

    internal PostParameter[] Parameters => field ??= [enabled, .. ListParameters()];

    /// <summary>Whether the present values change the picture.</summary>
    public virtual bool IsEnabledAndSupported() => enabled.Value;

    /// <summary>Draws the effect for one camera. The engine's own effects have none: they share one pass.</summary>
    protected internal virtual PostEffectRenderer? CreateRenderer() => null;

    protected abstract PostParameter[] ListParameters();

    protected static PostParameter<T> Default<T>(T value) => new() { Value = value };

    internal PostEffectSettings CreateDefault() => (PostEffectSettings)Activator.CreateInstance(GetType())!;
}
