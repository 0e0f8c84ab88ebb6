namespace Vay;

/// <summary>The content version and the build number.</summary>
public static class GlobalDefine
{
    public static readonly string AssetBundleVersion = "2.0.2";
    public static readonly string BuildNumber = "10020";
}
