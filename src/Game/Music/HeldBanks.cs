using Tempolane.Engine;

namespace Vay;

/// <summary>The banks that one screen or live needs. It holds each of them once, whoever else does too, until it gives all of them back.</summary>
internal sealed class HeldBanks
{
    private readonly List<string> _names = [];
    private SoundManager? _sound;

    /// <summary>Does nothing for an empty name and for a bank that it holds already.</summary>
    public void Load(string bankName, bool isStreamingType = false)
    {
        if (bankName.Length > 0 && !_names.Contains(bankName) && SoundManager.Instance.Alive() is { } sound)
        {
            _sound = sound;
            _names.Add(bankName);
            sound.LoadBank(bankName, isStreamingType);
        }
    }

    public void Release()
    {
        _names.ForEach(bankName => _sound.Alive()?.UnloadBank(bankName));
        _names.Clear();
    }
}
