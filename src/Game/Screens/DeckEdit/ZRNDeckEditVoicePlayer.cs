using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Plays a card's voice on behalf of the deck editor.</summary>
public sealed partial class ZRNDeckEditVoicePlayer : Component
{
    public void LoadCardMemberVoiceBank(CardModel card) { }

    public void PlayCardMemberVoice(string cueId) { }

    public void UnloadCardMemberVoiceBank() { }
}
