using Tempolane.Engine;

namespace Vay;

/// <summary>What the home lends to a room that leads through its screens.</summary>
/// <param name="Home">Owns the dialogs; everything ends with it.</param>
/// <param name="RefreshButtons">Locks the home's controls anew after the room has gone a step further.</param>
internal sealed record HomeParts(Component Home, HomeScreens Screens, ZRNOutgameGlobalMenuController MainMenu, InputGuard InputGuard, Action RefreshButtons);
