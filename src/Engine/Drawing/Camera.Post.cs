namespace Tempolane.Engine;

// The volumes whose effects follow this camera's drawing.
public sealed partial class Camera
{
    private PostStack? _post;

    internal void AddVolume(PostVolume volume)
    {
        var volumes = (_post ??= new PostStack()).Volumes;
        volumes.Insert(volumes.FindLastIndex(other => other.Priority <= volume.Priority) + 1, volume);
    }

    internal void RemoveVolume(PostVolume volume)
    {
        if (_post != null && _post.Volumes.Remove(volume) && _post.Volumes.Count == 0)
        {
            _post.Dispose();
            _post = null;
        }
    }

    /// <summary>Whether an effect or a later camera needs the depth of what this one draws.</summary>
    private bool IsDepthNeeded()
    {
        foreach (var other in Active)
        {
            if (other.Target == Target && other.Depth > Depth && other.Clear == CameraClear.Nothing && other.LayerMask != 0)
            {
                return true;
            }
        }

        return _post is { NeedsDepth: true };
    }
}
