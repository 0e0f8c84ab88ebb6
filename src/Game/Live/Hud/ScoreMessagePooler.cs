using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lets the points of each hit rise beside the score.</summary>
public sealed partial class ScoreMessagePooler : Component
{
    public enum MessageType
    {
        Normal,
        Fever,
    }

    public Task Initialize() => Task.CompletedTask;

    public MessageTextMeshObject? GetObject(MessageType type, int score, float scoreUpAmount, bool isFeverNow) => null;

    public void SetVisible(bool value) { }
}
