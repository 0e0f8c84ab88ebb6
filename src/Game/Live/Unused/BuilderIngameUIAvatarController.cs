using Vay.Ingame;

namespace Vay;

/// <summary>The row of avatars in the authoring preview.</summary>
public sealed class BuilderIngameUIAvatarController : IngameUIAvatarController;
