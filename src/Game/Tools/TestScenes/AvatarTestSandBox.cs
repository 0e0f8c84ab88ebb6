/*
 * Recolours the parts of a 2D avatar and switches between its faces. Each setter hands its change
 * to Apply, which runs it and then writes the three colours and the face to the scene objects.
 * OnWake goes the same way without a change, so the values set in the scene show from the start.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Tries the colours and faces of a 2D avatar.</summary>
public sealed class AvatarTestSandBox : ToolSceneBase
{
    [FromScene(Optional = true)] private ZRNAvatar.FaceType _faceType;
    [FromScene] private Color _baseSkinColor;
    [FromScene] private Color _hairColor;
    [FromScene] private Color _eyeColor;
    [FromScene] private List<UIImage> skinColorTargets = [];
    [FromScene] private List<UIImage> hairColorTargets = [];
    [FromScene] private List<UIImage> eyeColorTargets = [];
    [FromScene] private List<SceneObject> faceTypeSetting = [];

    public void SetFace(int faceType) => Apply(() => _faceType = (ZRNAvatar.FaceType)faceType);

    public void SetSkin(float shade) => Apply(() => _baseSkinColor = Color.Lerp(Color.Parse("FFE3CF"), Color.Parse("7A4B32"), shade));

    public void SetHair(float hue) => Apply(() => _hairColor = Rainbow(hue));

    public void SetEyes(float hue) => Apply(() => _eyeColor = Rainbow(hue));

    protected override void OnWake()
    {
        base.OnWake();
        Apply(null);
    }

    private static Color Rainbow(float hue)
    {
        return new Color(Channel(0), Channel(1), Channel(2));

        // A cosine a third of a turn apart for each channel, between 0.2 and 1. Hue 0 gives red
        // 0.6 + 0.4 = 1 and green and blue 0.6 - 0.2 = 0.4, a light red; hue 1 comes round to the
        // same colour.
        float Channel(int third) => 0.6f + 0.4f * MathF.Cos(MathF.Tau * (hue - third / 3f));
    }

    private void Apply(Action? change)
    {
        change?.Invoke();
        skinColorTargets.ForEach(image => image.Alive()?.Color = _baseSkinColor);
        hairColorTargets.ForEach(image => image.Alive()?.Color = _hairColor);
        eyeColorTargets.ForEach(image => image.Alive()?.Color = _eyeColor);
        foreach (var (index, face) in faceTypeSetting.Index())
        {
            // The face number is the place in the list, so a number beyond its end hides every
            // face.
            face.Alive()?.SetActive(index == (int)_faceType);
        }
    }
}
