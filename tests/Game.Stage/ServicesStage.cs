using Lumet;
using Plumora.Game.Services;

namespace Plumora.Game;

public static class ServicesStage
{
    /// <summary>Somebody is logged in, or nobody, without the way that leads there.</summary>
    public static void EndLogin(this HatchServices services, Session? session, HatchServices.UserLoginStatuses status)
    {
        if (services.IsLoginInProgress)
            services.StopAllRoutines();
        if (session == null)
        {
            services.Init();
            services.OnLogin();
            return;
        }

        // A test may have put something of its own in the place of the services.
        if (services.Assets == null || services.Assets.GetType() == typeof(Assets))
            services.Begin(session);
        else
            services.Session = session;
        // The next start finds somebody to restore, as after any login.
        services.World.Tokens.Set("ServicesPlayer", """{"RefreshToken": "kept", "CustomerId": ""}""");
        services.Enter(status);
        services.OnLogin();
    }
}
