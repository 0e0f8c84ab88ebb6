namespace Vay;

/// <summary>The rows of a page that is built in code, and the page that it was opened from.</summary>
public sealed record BootMenuPageDummy(List<BootMenuListItem> Items, BootMenuPageDummy? Previous);
