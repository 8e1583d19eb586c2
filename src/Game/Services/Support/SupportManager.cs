using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The way to people who help: a page of theirs, or without one the game's own answers.</summary>
public sealed class SupportManager : SceneSingleton<SupportManager, SingletonPolicyDontDestroy>
{
    public bool SupportCompatible => true;

    public void OpenFAQs()
    {
        if (HatchConfig.SupportUrl is { Length: > 0 } page)
            Browser.Open(page, ShowAnswers);
        else
            ShowAnswers();
    }

    private static void ShowAnswers() => PopupManager.Instance?.GetPopup<PopupHelp>()?.Open();
}
