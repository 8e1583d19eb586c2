/*
 * Turns a call object into a reply, for the game in this process and for those that come over the
 * web. Ask is the way in for the first and marks its calls as inside; AccountPages uses Answer for
 * the others. Answer runs Do in a database transaction and turns what that throws into a refusal.
 * Do first sorts out the calls that go without an access token, then finds the player for the
 * rest. After a refused call from outside, a warning may be written for whoever runs the server.
 */
using System.Security.Cryptography;
using System.Text;
using Lumet;
using Plumora.Backend.Players;
using Plumora.Backend.Storage;
using Plumora.Backend.Web;

namespace Plumora.Backend.Accounts;

/// <summary>Answers what the services of a game ask, each call in one transaction.</summary>
public sealed class AccountDesk(GameServer server) : IAccountServer
{
    /// <summary>Games that are turned away ask again every ten seconds.</summary>
    private const int SecondsBetweenLines = 10 * 60;

    /// <summary>
    /// Unix second from which the next warning may be written. It starts at 0, so the first isn't
    /// held back, and it counts for the refused games together, not for each by itself.
    /// </summary>
    private long m_nextLine;

    /// <summary>For the game in this process, which needs no secret to register.</summary>
    public async Task<Reply<T>> Ask<T>(Call<T> call, string accessToken = "")
    {
        var reply = await Answer(call, accessToken, isInside: true).ConfigureAwait(false);
        // Do hands back plain objects, so what it makes for a call has to be of the type that the
        // call names as T, or this cast throws.
        return new Reply<T>(reply.Refusal, reply.Message, (T?)reply.Value);
    }

    internal async Task<Reply<object>> Answer(object call, string accessToken, bool isInside)
    {
        try
        {
            // Do reports a refusal by throwing and not by returning, because the exception has to
            // leave the transaction for its changes to be undone.
            return new Reply<object>(await server.Database.ChangeAsync(transaction => Do(transaction, call, accessToken, isInside)).ConfigureAwait(false));
        }
        catch (RefusedException refused)
        {
            // What the refused call did was undone, and with it the erasure that it may have met.
            if (refused.Refusal == Refusal.Deleted)
                await server.Database.ChangeAsync(server.Accounts.EraseDue).ConfigureAwait(false);
            if (!isInside)
                TellWhoRunsIt(refused.Refusal, call);
            return new Reply<object>(refused.Refusal, refused.Message);
        }
        catch (ObjectDisposedException)
        {
            // Caught ahead of the general clause below, which would log a stopped server as a
            // failure and answer Other.
            return new Reply<object>(Refusal.NoNetwork, "The server has stopped");
        }
        catch (Exception fault)
        {
            Log.Error($"AccountDesk :: {call.GetType().Name} failed: {fault}");
            return new Reply<object>(Refusal.Other, "The server failed");
        }
    }

    private object Do(Transaction transaction, object call, string accessToken, bool isInside)
    {
        var accounts = server.Accounts;
        switch (call)
        {
            // A guard that fails lets the call go on to the unguarded case below it, which refuses
            // it as Forbidden. Without that case it would run on into the token check.
            // ReturnPlayer works the same way.
            case RegisterPlayer register when MayRegister(register.ClientId, register.ClientSecret, isInside):
                return accounts.Register(transaction);
            case RegisterPlayer:
                throw new RefusedException(Refusal.Forbidden, "Unknown client");
            case RestorePlayer restore:
                // An unknown client doesn't end the call here: Restore gets the outcome of the
                // check as an argument.
                return accounts.Restore(transaction, restore, MayRegister(restore.ClientId, restore.ClientSecret, isInside));
            case ReturnPlayer back when isInside && server.Settings.IsHome:
                return accounts.Return(transaction, back);
            case ReturnPlayer:
                throw new RefusedException(Refusal.Forbidden, "A name is no proof");
            case LoginPlayer login:
                return accounts.Login(transaction, login);
            case FindPlayer find:
                return accounts.FindPlayer(transaction, find);
        }

        // From here on a player is needed. A call that no case knows, such as the bare name that
        // AccountPages passes on, comes here too: without a good token it ends as BadToken, with
        // one as Invalid in the last arm.
        string player = accounts.FindPlayer(transaction, accessToken) ?? throw new RefusedException(Refusal.BadToken, "The access token doesn't count");
        return call switch
        {
            LinkNetwork link => accounts.Link(transaction, player, link),
            UnlinkNetwork unlink => accounts.Unlink(transaction, player, unlink.Network),
            StoreProfileField field => accounts.SetProfileField(transaction, player, field.Name, field.Value),
            ReadErasure => accounts.ReadErasure(transaction, player),
            CancelErasure => accounts.ScheduleErasure(transaction, player, null),
            OpenPrivacyPage => accounts.MakePass(transaction, player),
            ReadWallet => accounts.ReadWallet(transaction, player),
            RecordPurchase purchase => accounts.RecordPurchase(transaction, player, purchase),
            ListFiles list => server.Settings.Files.List(list.Names),
            ReadFile read => server.Settings.Files.Read(read.Name) ?? throw new RefusedException(Refusal.NotFound, "No such file"),
            ReadAppConfiguration => Sign(server.Settings.Files.AppConfiguration, accessToken),
            _ => throw new RefusedException(Refusal.Invalid, "No such call"),
        };
    }

    /// <summary>The player only sees that there is no connection. Whoever runs the server can mend it.</summary>
    private void TellWhoRunsIt(Refusal refusal, object call)
    {
        long now = server.Settings.Clock.GetUtcNow().ToUnixTimeSeconds();
        // A refusal without a reason leaves m_nextLine as it was, so it doesn't use up the turn of
        // one that has something to tell. After a line at second 1000 the next can come at 1600.
        if (now < m_nextLine || FindReason(refusal, call) is not { } reason)
            return;
        m_nextLine = now + SecondsBetweenLines;
        Log.Warning("AccountDesk :: a game was turned away" + reason);
    }

    /// <summary>
    /// Gives the end of the warning's sentence, with its own comma or colon, or null when there is
    /// nothing to tell. Calls that carry no client get the server's own pair, so with a secret set
    /// they pass the first check and end in null.
    /// </summary>
    private string? FindReason(Refusal refusal, object call)
    {
        (string id, string secret) = call switch
        {
            RegisterPlayer register => (register.ClientId, register.ClientSecret),
            RestorePlayer restore => (restore.ClientId, restore.ClientSecret),
            _ => (server.Settings.ClientId, server.Settings.ClientSecret),
        };
        if (refusal == Refusal.Forbidden && !MayRegister(id, secret, isInside: false))
        {
            return $", \"{SentText.ForLog(id)}\": "
                + "the \"clientId\" and \"clientSecret\" in its settings aren't this server's PLUMORA_CLIENT and PLUMORA_SECRET";
        }

        // The client was right if we get here, so the refusal came from Restore itself.
        if (refusal == Refusal.Forbidden && call is RestorePlayer { RefreshToken: var shown } && TokenSeal.NameIn(shown) is { } name)
        {
            return $": its player {name} is in \"server.db\", but it has no key of theirs. If they changed computers, that has to follow. "
                + "If this server has moved, it may need the PLUMORA_SECRET that it had before";
        }

        // Whoever comes for the first time has no whole token for this server, and begins anew.
        return refusal == Refusal.NotFound && call is RestorePlayer { RefreshToken: var token } && TokenSeal.IsWhole(token)
            ? $": its player {TokenSeal.NameIn(token)} isn't in \"server.db\". If that file was lost, run the server without --many for some days: "
                + "then the games bring their players back. If not, they come from another server that has the same PLUMORA_SECRET"
            : null;
    }

    /// <summary>
    /// With an empty secret in the settings nobody registers from outside, not even with an empty
    /// secret of their own. The secrets are compared as bytes, in a time that doesn't tell how far
    /// they agree.
    /// </summary>
    private bool MayRegister(string clientId, string clientSecret, bool isInside) => isInside
        || (server.Settings.ClientSecret.Length > 0 && clientId == server.Settings.ClientId
            && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(clientSecret), Encoding.UTF8.GetBytes(server.Settings.ClientSecret)));

    private static SignedText Sign(string text, string accessToken) => new(text, AppConfiguration.Sign(text, accessToken));
}
