namespace Plumora.Game.Player;

/// <summary>How a request to the game's server ended.</summary>
public enum GameRequestError
{
    NoError = 0,

    /// <summary>There is no access token, or the request carries what another player did.</summary>
    HalvernError = 1,

    NotLoggedInError = 2,
    HttpError = 3,

    /// <summary>The server speaks another version than this game.</summary>
    HttpErrorBusinessLogic = 4,

    TimeoutError = 5,

    /// <summary>The answer can't be read.</summary>
    ServerError = 6,

    /// <summary>Only for <see cref="GameClient.LogError"/>: the failure is expected, and a warning is enough.</summary>
    DisabledError = 7,
}
