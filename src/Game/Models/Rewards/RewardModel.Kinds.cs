/*
 * Turns a kind, an id and a count into a reward that can be shown and received. SetId stores the
 * three values and then picks the name and picture by kind, from the model of the thing given,
 * from a table or from fixed ids. The meaning of the count depends on the kind, so Count and Id2
 * may differ from what was passed in, while _orgCount keeps it for copies and for ToCommonObject.
 */
using PBCommonObject;
using Vay.Utils;

namespace Vay;

/// <summary>What the kinds of reward are called and look like.</summary>
public sealed partial class RewardModel
{
    /// <summary>A kind that nobody knows makes a reward without a name, so that one row of a table spoils no list.</summary>
    public void SetId(ComIdType type, int id, int count)
    {
        // Reset comes first since it zeroes the fields set next. Type and Id must in turn be set
        // before the switch, because Card, Item, CommonIcon and the like look at them.
        Reset();
        (Type, Id, Count, _orgCount) = (type, id, count, count);
        switch (type)
        {
            case ComIdType.Card:
                Show(Card.CardName, CommonIcon);
                break;
            case ComIdType.Item:
                Show(Item.ItemName, Item.ImageAsset);
                break;
            // The count names the version here: for id 12 and count 3, Id2 is 3 and Count is 1,
            // while _orgCount stays 3, so a copy finds the same version again.
            case ComIdType.Song:
                (Id2, Count) = (count, 1);
                Show(Song.Title, CommonIcon);
                break;
            case ComIdType.AvatarParts:
                Count = 1;
                Show(AvatarParts.Name, AvatarParts.IconImageAsset);
                break;
            case ComIdType.MoneyFree:
                Show(Text("TXT_UI@General_ComIdTypeMoneyFree"), "TEX_GetPresent_ItemIconCoin");
                break;
            case ComIdType.ProfLabel:
                Show(ProfileLabel.Text, CommonIcon);
                break;
            case ComIdType.HeroCostume:
                (Id2, Count) = (count, 1);
                // Costume looks itself up by Id and Id2, so Id2 has to be set before this.
                Show(Costume.Name, Costume.IconImageAsset);
                break;
            case ComIdType.Story:
                // From the table: the model of a story that gives itself would never be finished.
                Show(Text(MasterManager.StoryInfoMaster.GetRecord(id)?.StoryNameTextId), CommonIcon);
                break;
            case ComIdType.AvatarSet:
                Count = 1;
                // Searches the rows by their own id instead of the table's key. Without a match
                // the record stays null and the picture is empty.
                AvatarSetInfoRecord = MasterManager.AvSetInfoMaster.Records.Values.FirstOrDefault(set => set.AvSetInfoId == id);
                Show(Text(AvatarSetInfoRecord?.AvSetNameTextId), AvatarSetInfoRecord?.IconImageAsset ?? "");
                break;
            case ComIdType.Note:
                Count = 1;
                // Kept in a property, unlike the other models, which are looked up on access.
                // Receive relies on it being set here.
                NoteUI = NoteUIPatternModel.Get(id);
                Show(NoteUI.Name, NoteUI.IconImageAsset);
                break;
            case ComIdType.EventPoint:
                Count = 1;
                Show(Text("TXT_GEN@GoodsName_20000"), "TEX_RT_ItemIcon_EP");
                break;
            case ComIdType.BoostPoint or ComIdType.PrimeTicket:
            // An Invalid kind with id 0 is the empty reward and gets no name. With another id it
            // counts as valid, so it is shown.
            case ComIdType.Invalid when id != 0:
                Show(Text(MasterManager.ConfigImageAssetMaster.Get(RewardUtils.ConfigImageAssetIds[(int)type]).NameTextId), CommonIcon);
                break;
        }
    }

    /// <summary>
    /// The number of the kind is the index, so it must lie within ConfigImageAssetIds, 0 to 10.
    /// </summary>
    private string CommonIcon => MasterManager.ConfigImageAssetMaster.Get(RewardUtils.ConfigImageAssetIds[(int)Type]).ImageAsset;

    private void Show(string name, string icon) => (Name, IconImageAsset) = (name, icon);

    private string Text(string? textId) => MasterManager.GetText(textId, this);
}
