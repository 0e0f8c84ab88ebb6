using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Stands in for the home under what opens over it.</summary>
internal sealed class EmptyHome : VaySceneBase
{
    public override string SceneKey => SceneKeyDef.HomeMenu;
}
