using Tempolane.Engine;

namespace Vay;

/// <summary>What the home lends to a room that leads through its screens.</summary>
/// <param name="Home">Owns the dialogs; everything ends with it.</param>
internal sealed record HomeParts(Component Home, HomeScreens Screens, ZRNOutgameGlobalMenuController MainMenu, InputGuard InputGuard);
