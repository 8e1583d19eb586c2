namespace Plumora.Game.Player;

/// <summary>Base of every answer of the game server, which fills both texts in when it refuses.</summary>
public class ResponseBase
{
    public string errorLabel = "";
    public string errorMsg = "";
}
