/*
 * Hands the references set in the room's scene to PhotoARObjectManager, which parents the stage to
 * StageSlot and moves the whole room or a single hero through the transformers.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Names the slots and transformers of the placed room.</summary>
public sealed class PhotoARRootObject : Component
{
    [FromScene] private Transform _stageSlot;
    [FromScene] private List<Transform> _charaSlot = [];
    [FromScene] private PhotoARObjectTransformer _worldTransformer;
    /// <summary>
    /// Indexed by hero slot, so its order must match the slot buttons.
    /// </summary>
    [FromScene] private List<PhotoARObjectTransformer> _charaTransformer = [];

    public Transform StageSlot => _stageSlot;
    public IReadOnlyList<Transform> CharaSlot => _charaSlot;
    public PhotoARObjectTransformer WorldTransformer => _worldTransformer;
    public IReadOnlyList<PhotoARObjectTransformer> CharaTransformer => _charaTransformer;
}
