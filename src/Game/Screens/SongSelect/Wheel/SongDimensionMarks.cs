using Tempolane.Engine;

namespace Vay;

/// <summary>Says whether a song is played in 2D, in 3D or in either.</summary>
public sealed partial class SongDimensionMarks : Component
{
    [FromScene] private SceneObject _twoDOnly;
    [FromScene] private SceneObject _threeDOnly;
    [FromScene] private SceneObject _bothDimention;

    public void Show(MVModes modes)
    {
        _twoDOnly.SetActive(modes == MVModes.TWO);
        _threeDOnly.SetActive(modes == MVModes.THREE);
        _bothDimention.SetActive(modes is not (MVModes.TWO or MVModes.THREE));
    }
}
