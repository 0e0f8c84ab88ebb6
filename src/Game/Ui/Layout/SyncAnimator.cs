/*
 * Groups the enabled components by id in a static table; each newcomer joins its group and starts
 * its animator's current state at the playback time of the group's first entry.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Starts its animator in step with the first one of the same id, however late it is shown.</summary>
public sealed class SyncAnimator : Component
{
    private static readonly Dictionary<string, List<SyncAnimator>> _syncsList = [];

    [FromScene(Optional = true)] private string _syncId = "";
    [FromScene] private Animator _animator;
    [FromScene(Optional = true)] private int _layerIndex;

    public string SyncId => _syncId;

    public Animator Animator => _animator;

    public int LayerIndex => _layerIndex;

    protected override void OnEnable()
    {
        if (!_syncsList.TryGetValue(_syncId, out var group))
        {
            _syncsList[_syncId] = group = [];
        }

        group.Add(this);
        if (group[0] != this)
        {
            _animator.Play(_animator.State(_layerIndex).Hash, _layerIndex, group[0]._animator.State(group[0]._layerIndex).NormalizedTime);
        }
    }

    /// <summary>
    /// When the first entry leaves, the next oldest becomes the one that later arrivals follow.
    /// </summary>
    protected override void OnDisable() => _syncsList[_syncId].Remove(this);
}
