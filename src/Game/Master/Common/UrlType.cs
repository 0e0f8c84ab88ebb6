namespace ExcelAsset;

/// <summary>Where an address leads.</summary>
public enum UrlType
{
    WebView,
    Other,
}
