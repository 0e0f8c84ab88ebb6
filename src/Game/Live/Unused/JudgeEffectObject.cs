using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows a judgement at a place of the screen or of a flat view.</summary>
public sealed class JudgeEffectObject : Component
{
    private const float CameraSize = 100;

    /// <summary>Maps a pixel of the screen into an orthographic view of this half height.</summary>
    public static Vector3 TranslateCoord(Vector3 position, float cameraSize)
    {
        var screen = Canvas.ScreenSize;
        return new Vector3((position.X / (screen.X / 2) - 1) * cameraSize * screen.X / screen.Y, (position.Y / (screen.Y / 2) - 1) * cameraSize, 0);
    }

    public void Initialize(Vector3 position, int type) => Show(GlobalData.Instance.typeInGame != 0 ? TranslateCoord(position, CameraSize) : position);

    public void InitializeMiss(Vector3 position, int type) => Show(TranslateCoord(position, CameraSize));

    private void Show(Vector3 position)
    {
        Object.SetActive(true);
        Transform.LocalPosition = position;
    }
}
