using Tempolane.Engine;

namespace Vay;

/// <summary>Points from the costume list to its hero. The places are laid out like the portraits, so any number of members fits.</summary>
public sealed partial class ZRNSongSelectSongDetailCostumeBalloonPoint : Component
{
    [FromScene] private List<Graphic> _pointers;

    private int _heroNum;

    public void Setup(int heroCount)
    {
        _heroNum = Math.Clamp(heroCount, 1, _pointers.Count);
        foreach (var (i, pointer) in _pointers.Index())
        {
            pointer.Object.SetActive(i < _heroNum);
        }

        ChangeBalloon(0);
    }

    public void ChangeBalloon(int index)
    {
        foreach (var (i, pointer) in _pointers.Index())
        {
            pointer.Enabled = i == Math.Clamp(index, 0, _heroNum - 1);
        }
    }
}
