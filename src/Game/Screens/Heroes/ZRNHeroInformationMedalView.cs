using Tempolane.Engine;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>A hero's picture, name and medals.</summary>
public sealed partial class ZRNHeroInformationMedalView : Component
{
    public static ZRNHeroInformationMedalView? Instance => null;

    public void HeroNameBarActive(bool activeFlag) { }
}
