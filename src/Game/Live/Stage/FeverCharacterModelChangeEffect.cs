using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Covers a hero who changes the costume at the fever.</summary>
public sealed partial class FeverCharacterModelChangeEffect : Component;
