using Lumet;
using Plumora.Game.Services;

namespace Plumora.Game;

public static class ServicesStage
{
    /// <summary>Somebody is logged in, without the way that leads there.</summary>
    public static void EndLogin(this HatchServices services, Session session, HatchServices.UserLoginStatuses status)
    {
        if (services.IsLoginInProgress)
            services.StopAllRoutines();
        services.Session = session;
        // The next start finds somebody to restore, as after any login.
        services.World.Tokens.Set("ServicesPlayer", """{"RefreshToken": "kept", "CustomerId": ""}""");
        services.Enter(status);
        services.OnLogin();
    }
}
