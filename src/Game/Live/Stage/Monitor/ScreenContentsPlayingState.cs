namespace Vay.Ingame;

/// <summary>What the main monitor can show. Higher priorities stand first in <see cref="ScreenContentsController"/>.</summary>
public enum ScreenContensCategory
{
    None,
    SongInfo,
    CharaCamera,
    Video,
    Graphics,
    Jacket,
}

/// <summary>One level of priority: of its kinds of content one can be asked for at a time.</summary>
public sealed class ScreenContentsPlayingState(params ScreenContensCategory[] categories)
{
    public ScreenContensCategory OrderedCategory { get; private set; }

    public bool IsPlaying { get; private set; }

    public bool ContainsCategory(ScreenContensCategory category) => Array.IndexOf(categories, category) >= 0;

    public void SetOrderedCategory(ScreenContensCategory category, ref ScreenContensCategory stopped)
    {
        if (category == ScreenContensCategory.None || category == OrderedCategory || !ContainsCategory(category))
        {
            return;
        }

        StopAnyway(clear: true, ref stopped);
        OrderedCategory = category;
    }

    public void PlayOrderedCategory(ref ScreenContensCategory played)
    {
        if (!IsPlaying && OrderedCategory != ScreenContensCategory.None)
        {
            IsPlaying = true;
            played = OrderedCategory;
        }
    }

    /// <summary>Stops what plays; what was asked for is kept unless it is cleared.</summary>
    public void StopAnyway(bool clear, ref ScreenContensCategory stopped)
    {
        if (OrderedCategory == ScreenContensCategory.None)
        {
            return;
        }

        if (IsPlaying)
        {
            stopped = OrderedCategory;
        }

        IsPlaying = false;
        if (clear)
        {
            OrderedCategory = ScreenContensCategory.None;
        }
    }

    public void Stop(ScreenContensCategory category, bool clear, ref ScreenContensCategory stopped)
    {
        if (category != ScreenContensCategory.None && category == OrderedCategory)
        {
            StopAnyway(clear, ref stopped);
        }
    }
}
