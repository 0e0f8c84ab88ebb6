using Tempolane.Engine;

namespace Gpf.Net;

/// <summary>Holds the place of the game server's own requests; those go through the game API's client.</summary>
public class GameServerRequestHandler : Component;
