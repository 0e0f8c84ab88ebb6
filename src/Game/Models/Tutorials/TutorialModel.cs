using PBAApiTutorialClear;
using PBCommonTutorial;
using Vay.Network;

namespace Vay;

/// <summary>Something that the game explains once: its pages, and whether the player has been through it.</summary>
public sealed class TutorialModel : ICachedModel<int>
{
    private static TutorialModel? _empty;

    public static TutorialModel Empty => _empty ??= new TutorialModel();

    public int Id { get; set; }
    public bool Passed { get; set; }

    /// <summary>The pictures of a pop-up in the order of their pages, by the pop-up's index.</summary>
    public AutoCreateDictionary<int, List<string>> PopupImageAssets { get; } = [];

    public bool IsEmpty => Id == 0;

    public static TutorialModel Get(int tutorialId) => Key1ModelCache<TutorialModel>.Get(tutorialId);

    public static TutorialModel Get(TutorialID tutorialId) => Get((int)tutorialId);

    /// <summary>Takes over what the player has been through; offline from the local store, whatever the message says.</summary>
    public static void TranslateFromServerData(PlayerTutorialInfo? playerTutorialInfo)
    {
        var passed = DebugSettingsAsset.IsOffline
            ? ServerDataSave.GetDocument("PlayerAssetTutorial").Items("playerTutorialInfo.tutorialInfoList").Select(info => info.Int("tutorialId"))
            : (playerTutorialInfo?.TutorialInfoList ?? []).Select(info => info.TutorialId);
        foreach (var tutorialId in passed)
        {
            Get(tutorialId).Passed = true;
        }
    }

    public static void DebugLog()
    {
    }

    public void SetId(int tutorialId)
    {
        Id = tutorialId;
        PopupImageAssets.Clear();
        foreach (var (index, pages) in MasterManager.TutorialPopupMaster.Records.GetValueOrDefault(tutorialId, TutorialPopupMasterRecord.Empties))
        {
            PopupImageAssets[index] = pages.Select(page => page.ImageAsset).ToList();
        }
    }

    /// <summary>The player has been through it. It counts at once, even when the server is not told.</summary>
    public async Task<bool> Pass()
    {
        if (Passed)
        {
            return true;
        }

        Passed = true;
        return (await TutorialClearReq([Id])).IsSuccess;
    }

    private static async Task<(bool IsSuccess, PBAApiTutorialClearResp? Response)> TutorialClearReq(List<int> tutorialIds)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            ServerDataSave.UpdateTutorial(Key1ModelCache<TutorialModel>.Cache.Values.Where(tutorial => tutorial.Passed).Select(tutorial => tutorial.Id));
            return (true, new PBAApiTutorialClearResp());
        }

        var result = await GameHttp.I.Send(new PBAApiTutorialClearReq { TutorialIdList = { tutorialIds } });
        return (result is { Succeeded: true, Resp.TutorialClearResult: TutorialClearResult.Success }, result.Resp);
    }
}
