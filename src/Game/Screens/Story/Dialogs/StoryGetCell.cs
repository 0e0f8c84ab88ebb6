/*
 * Fills a cell with the name and episode label of a received story; for an item of another kind
 * both texts stay as they were.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>One received episode: its number and name.</summary>
public sealed class StoryGetCell : Component
{
    [FromScene] private UITextPro _episodeNumberText;
    [FromScene] private UITextPro _titleNameText;

    public void Setup(CommonObject item)
    {
        if (item.ComIdType == ComIdType.Story)
        {
            var story = StoryModel.Get(item.ComId);
            _titleNameText.Text = story.Name;
            _episodeNumberText.Text = StoryListEpisodeCell.EpisodeLabel(story);
        }
    }
}
