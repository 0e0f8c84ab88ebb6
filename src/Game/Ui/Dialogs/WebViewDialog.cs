namespace Vay;

/// <summary>Shows a page of the game's web site or a page that ships with it.</summary>
public sealed partial class WebViewDialog : BaseDialog;
