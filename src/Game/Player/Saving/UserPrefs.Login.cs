using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Player;

/// <summary>How a guest becomes an account, and one account another.</summary>
public sealed partial class UserPrefs
{
    /// <summary>Marks a copy that is on its way to an account; it isn't a user yet.</summary>
    private const string MovePrefix = GuestPrefix + "to-";

    private void OnHatchLogin()
    {
        if (Hatch.Services is not { IsLoggedIn: true } services)
            return;
        string accountId = services.GetAccountId();
        if (string.IsNullOrEmpty(accountId))
        {
            Log.Error("Invalid state: Hatch logged in but account Id is empty!");
            return;
        }

        if (!IsPlainName(accountId) || accountId.StartsWith(GuestPrefix, StringComparison.Ordinal))
        {
            Log.Error("UserPrefs :: OnHatchLogin :: the account id can't name a folder, the user stays");
            return;
        }

        string before = m_currentUserId;
        Save();
        bool moved = false;
        if (before.StartsWith(GuestPrefix, StringComparison.Ordinal) && !HasFiles(accountId))
        {
            if (!MoveGuest(before, accountId))
            {
                // The guest plays on; whoever waits for another player to be loaded would wait for ever.
                services.WasUserChanged = false;
                return;
            }

            moved = true;
        }

        m_currentUserId = accountId;
        Remember(accountId, services.Session?.GetCurrentPlayer()?.GetCustomerId() ?? "");
        EnsureFile(PrefsFilePath);
        TellChange(services, moved, before != accountId);
    }

    private static void TellChange(HatchServices services, bool moved, bool isOther)
    {
        bool isNewHere = services.UserLoginStatus is HatchServices.UserLoginStatuses.NewUser or HatchServices.UserLoginStatuses.SwitchedUser;
        if (moved)
        {
            if (isNewHere)
                services.WasUserChanged = false;
        }
        else if (isNewHere || isOther)
        {
            // Whatever the services call it, belongings in memory must never be saved as another user's.
            EventManager.SendSimpleEvent(Events.UserChanged);
        }
    }

    private bool Remember(string userId, string? customerId)
    {
        var settings = World.Settings;
        settings.SetText(LastUserId, userId);
        if (customerId != null)
        {
            string last = settings.GetText("LastCustomerId");
            if (last.Length > 0 && last != customerId)
                settings.SetText("PreviousCustomerId", last);
            settings.SetText("LastCustomerId", customerId);
        }

        return settings.Save();
    }

    /// <summary>
    /// The guest's files are copied aside under the account's key. From the moment the device remembers the account, the copy is the
    /// player's and the next start would finish the move; until then the guest's own folder is untouched.
    /// </summary>
    private bool MoveGuest(string guestId, string accountId)
    {
        string copy = GetUserDataPath(MovePrefix + accountId);
        try
        {
            if (World.Data.FolderExists(copy))
                World.Data.DeleteFolder(copy);
            CopyFolder(GetUserDataPath(guestId), copy, KeyOf(guestId), KeyOf(accountId));
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            Log.Error("UserPrefs :: the guest's files can't be moved to the account yet: " + fault.Message);
            return false;
        }

        try
        {
            if (!Remember(accountId, null))
                throw new IOException("the device's settings can't be saved");
            FinishMove(accountId);
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            Log.Error("UserPrefs :: the guest stays a guest for now: " + fault.Message);
            Remember(guestId, null);
            return false;
        }

        Try(() => DeleteFolder(GetUserDataPath(guestId)));
        if (m_usersData.Remove(guestId, out var data))
            m_usersData[accountId] = data;
        if (m_changedUserIds.Remove(guestId))
            m_changedUserIds.Add(accountId);
        return true;
    }

    private void FinishMove(string userId)
    {
        string copy = GetUserDataPath(MovePrefix + userId);
        if (!World.Data.FolderExists(copy) || HasFiles(userId))
            return;
        if (World.Data.FolderExists(GetUserDataPath(userId)))
            World.Data.DeleteFolder(GetUserDataPath(userId));
        World.Data.MoveFolder(copy, GetUserDataPath(userId));
        ForgetBelow(GetUserDataPath(userId));
    }

    private void CopyFolder(string from, string to, CryptoUtility fromKey, CryptoUtility toKey)
    {
        World.Data.MakeFolder(to);
        foreach (string file in World.Data.Files(from))
        {
            byte[] bytes = World.Data.Read(file);
            if (IsSealed(bytes) && fromKey.Decrypt(bytes, 2) is { } open && toKey.Encrypt(open) is { } hidden)
                bytes = [(byte)'E', (byte)'N', .. hidden];
            World.Data.Write(to + "/" + NameOf(file), bytes);
        }

        foreach (string folder in World.Data.Folders(from))
            CopyFolder(folder, to + "/" + NameOf(folder), fromKey, toKey);
    }

    private bool HasFiles(string userId) => World.Data.Files(GetUserDataPath(userId)).Count > 0;

    private static bool IsPlainName(string id) =>
        id.Length is > 0 and <= 100 && id[0] != '.' && id.All(sign => char.IsAsciiLetterOrDigit(sign) || sign is '-' or '_' or '.');
}
