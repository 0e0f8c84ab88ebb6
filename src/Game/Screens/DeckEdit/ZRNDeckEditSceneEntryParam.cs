namespace Vay;

/// <summary>What the deck editor borrows from its opener.</summary>
public sealed class ZRNDeckEditSceneEntryParam : UIMenuEntryParamBase
{
    /// <summary>Outlives the editor, so that a voice started on confirming plays on after it has closed.</summary>
    public ZRNDeckEditVoicePlayer? VoicePlayer;
}
