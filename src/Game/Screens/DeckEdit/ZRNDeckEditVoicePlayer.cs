using Tempolane.Engine;

namespace Vay;

/// <summary>Plays a card's voice on behalf of the deck editor. It belongs to the opener, so the voice outlasts the editor.</summary>
public sealed class ZRNDeckEditVoicePlayer : Component
{
    private readonly CardMemberVoice _voice = new();

    public void LoadCardMemberVoiceBank(CardModel card) => _voice.Load(card);

    public void PlayCardMemberVoice(string cueId) => _voice.Play(cueId);

    public void UnloadCardMemberVoiceBank() => _voice.Unload();

    protected override void OnDestroy() => _voice.Dispose();
}
