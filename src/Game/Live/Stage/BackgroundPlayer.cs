using Tempolane.Engine;
using Vay.Ingame;
using Vay.Timeline;

namespace Vay.BeatSync;

/// <summary>Directs the stage by the music.</summary>
public sealed partial class BackgroundPlayer : Component
{
    public Transform? CharacterContainerTransform => null;
    public Camera? MainCamera => null;
    public FieldOfViewController? FieldOfViewController => null;

    public LiveScreenPresenter? GetLiveScreenPresenter() => null;

    public void SetNote3DCameraVisible(bool visible)
    {
    }

    public void SetScreenCharaCameraActive(bool active)
    {
    }

    public void OnFeverStarted()
    {
    }

    public void OnFeverEnded()
    {
    }

    public Task ChangeFeverCharacter(bool isNormal) => Task.CompletedTask;

    public void PlayCharaVoiceWithLipSync(string cueId, List<int> charaIndexes, bool mute)
    {
    }
}
