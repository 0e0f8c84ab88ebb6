using Tempolane.Engine;

namespace Vay.Timeline;

[SceneData]
public abstract class ColorIndexAssetBase;

/// <summary>A palette of numbered colours for a stage.</summary>
[SceneData]
public sealed class ColorIndexDataAsset : ColorIndexAssetBase
{
    public ColorIndexData[] colorIndexDataList = [];

    public ColorIndexData? GetColorData(int colorIndex)
    {
        foreach (var data in colorIndexDataList)
        {
            if (data.colorIndex == colorIndex)
            {
                return data;
            }
        }

        return null;
    }

    public ColorIndexData? GetColorData(string comment) => Array.Find(colorIndexDataList, data => data.comment == comment);
}

/// <summary>One entry of a palette: a colour for the stage, and the light and rim of the heroes that go with it.</summary>
[SceneData]
public sealed class ColorIndexData
{
    public string comment = "";
    public int colorIndex;
    public Color bgColor;
    public Color charaColor;
    public Color rimColor;
}
