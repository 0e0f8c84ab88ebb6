using Tempolane.Engine;

namespace Vay;

/// <summary>Offers to fill up the boost points when a live costs more than there are.</summary>
public sealed partial class ZRNSongSelectShortageDialog : BaseDialog
{
    /// <summary>Points to spend; negative while nothing was decided.</summary>
    public int DecideBP => -1;

    public void Setup(int consume, int possession, bool notBuyVisible) { }
}

public sealed partial class NewDialogManager
{
    public ZRNSongSelectShortageDialog? OpenSongSelectBoostShortageDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNSongSelectShortageDialog>("SongSelectBoostShortageDialog", _parentOverlay, lifetimeParent);
}
