namespace Plumora.Game.App;

/// <summary>Fetches what the next levels and rooms need.</summary>
public sealed partial class ContentDownloadingUI
{
    public static void ShowDownloadRequiredDialog()
    {
    }
}
