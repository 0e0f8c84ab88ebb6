using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The dialogs that link an account to a platform.</summary>
public sealed partial class ZRNConfigDataLinkDialogsController : Component
{
    public enum Mode { SaveOrRelease, LoadOnly }

    public void BeginDialogFlow(bool hasSaveData, Mode mode, Component parent) { }
}
