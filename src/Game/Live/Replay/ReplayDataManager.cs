using Tempolane.Engine;

namespace Vay;

/// <summary>Records every live and answers from a record when one is played again.</summary>
public sealed partial class ReplayDataManager : Component
{
    /// <summary>The record of one live.</summary>
    public sealed partial class ReplayData
    {
        public bool is2DMode;
        public List<MemberCard> memberCards = [];
        public List<MemberCard> allPlayerLeaderCards = [];

        public IEnumerable<(int HeroId, int CostumeId)> GetMyCostumeInfoIds() => [];
    }

    public sealed partial class MemberCard
    {
        public int id;
        public int level;
    }
}
