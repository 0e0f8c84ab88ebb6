namespace Vay;

/// <summary>Shows or hides the home's scenery, for a screen that needs the window to itself.</summary>
public readonly record struct SceneHomeMenuVisibleHomeModelMessage(bool Visible);
