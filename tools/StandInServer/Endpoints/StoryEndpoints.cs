/*
 * Marks a story as read, provided that the player has it and the tables hold its record, and
 * grants its reward.
 */
using PBAApiStoryRead;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Marks episodes as read. The first reading earns the episode's reward.</summary>
public sealed class StoryEndpoints : EndpointGroup
{
    public PBAApiStoryReadResp Read(ServerPlayer player, PBAApiStoryReadReq request)
    {
        if (!player.Stories.Contains(request.StoryInfoId) || Tables.Get<StoryInfoMaster>().GetRecord(request.StoryInfoId) is not { } story)
        {
            return new() { StoryReadResult = StoryReadResult.ErrNotHave };
        }

        // Add returns false when the id is already there, so a repeated reading grants nothing.
        return player.ReadStories.Add(story.StoryInfoId)
            ? new() { StoryReadResult = StoryReadResult.Success, RewardCO = player.Grant(story.RewardComIdType, story.RewardComId, story.RewardComCount) }
            : new() { StoryReadResult = StoryReadResult.ErrReaded };
    }
}
