using Microsoft.AspNetCore.Authorization;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Plumora.Backend.Accounts;
using Plumora.Backend.Storage;
using Plumora.Game.Framework;

namespace Plumora.Backend.Web;

/// <summary>The game's server. It listens at one port, and each <see cref="IWebPages"/> answers some paths there.</summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>In bytes; they can ask as often as they like.</summary>
    private const int LongestFromStrangers = 64 * 1024;

    /// <summary>
    /// Also in bytes, where everybody can be a player. A level that is won while every event runs leaves less than three thousand of them, so
    /// whoever has won a hundred a day without a connection is still heard after four weeks.
    /// </summary>
    private const int LongestFromPlayers = 8 * 1024 * 1024;

    private readonly WebApplication m_application;

    public GameServer(ServerSettings settings)
    {
        Settings = settings;
        string? file = settings.Folder is { } folder ? Path.Combine(folder, "server.db") : null;
        // At home the games bring their players back.
        Database = file != null && settings.IsHome ? Database.OpenOrReplace(file) : new Database(file);
        Accounts = new AccountBook(Database, settings);
        Tokens = Accounts;
        Database.Change(Accounts.EraseDue);
        Desk = new AccountDesk(this);
        // An empty one has no log of its own: that would write whole addresses, and with them the players' tokens.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, OwnLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(settings.Address));
        m_application = builder.Build();
        m_application.UseRouting();
        m_application.Use(CheckToken);
        foreach (var pages in Features.MakeAll<IWebPages>())
            pages.Open(m_application, this);
    }

    public ServerSettings Settings { get; }

    public Database Database { get; }

    public AccountBook Accounts { get; }

    /// <summary>Where the services of the games ask.</summary>
    public AccountDesk Desk { get; }

    public IAccessTokens Tokens { get; init; }

    /// <summary>Where it listens, such as "http://127.0.0.1:40123"; none before <see cref="Start"/> has ended.</summary>
    public string Address { get; private set; } = "";

    public async Task Start()
    {
        await m_application.StartAsync().ConfigureAwait(false);
        Address = m_application.Urls.First();
    }

    public async ValueTask DisposeAsync()
    {
        await m_application.DisposeAsync().ConfigureAwait(false);
        Database.Dispose();
    }

    private Task CheckToken(HttpContext visit, RequestDelegate next)
    {
        if (visit.GetEndpoint()?.Metadata.GetMetadata<IAllowAnonymous>() != null)
        {
            visit.Features.Get<IHttpMaxRequestBodySizeFeature>()?.MaxRequestBodySize = LongestFromStrangers;
            return next(visit);
        }

        if (Tokens.FindPlayer(visit.Request.Query["accessToken"].ToString()) is not { } player)
        {
            visit.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return Task.CompletedTask;
        }

        if (!Settings.IsHome)
            visit.Features.Get<IHttpMaxRequestBodySizeFeature>()?.MaxRequestBodySize = LongestFromPlayers;
        visit.Items[typeof(GameServer)] = player;
        return next(visit);
    }
}
