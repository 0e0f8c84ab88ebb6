namespace Vay;

/// <summary>The numbers and addresses that tune the game, by name.</summary>
public static class CommonInfoModel
{
    public static IReadOnlyDictionary<string, CommonFloatInfoMasterRecord> FloatInfoRecords => MasterManager.CommonFloatInfoMaster.Records;

    public static IReadOnlyDictionary<string, CommonIntInfoMasterRecord> IntInfoRecords => MasterManager.CommonIntInfoMaster.Records;

    public static IReadOnlyDictionary<string, CommonUrlInfoMasterRecord> UrlInfoRecords => MasterManager.CommonUrlInfoMaster.Records;

    /// <summary>0 for a name that nobody gave a value.</summary>
    public static float GetFloat(string key) => FloatInfoRecords.GetValueOrDefault(key, CommonFloatInfoMasterRecord.Empty).Value;

    /// <summary>0 for a name that nobody gave a value.</summary>
    public static int GetInt(string key) => IntInfoRecords.GetValueOrDefault(key, CommonIntInfoMasterRecord.Empty).Value;

    public static string GetUrl(string key) => MasterManager.GetUrl(key);
}
