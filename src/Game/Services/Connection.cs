using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>For everything that can't be done without the game's server.</summary>
public static class Connection
{
    /// <summary>Answers whether there is one, and says so to the player when there is none.</summary>
    public static bool Check()
    {
        if (Hatch.IsOnline)
            return true;
        PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_YOU_NEED_INTERNET_TO_DIG", "TID_TITLE_NETWORK_ERROR");
        return false;
    }
}
