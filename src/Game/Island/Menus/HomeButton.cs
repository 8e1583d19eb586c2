using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;

namespace Plumora.Game.Island;

/// <summary>Back from a seasonal room to the one where the player was last. It shows when a letter waits there.</summary>
public sealed class HomeButton : Component
{
    private SceneObject? m_letter;
    private SceneObject? m_blip;
    private Routine? m_badgeRoutine;

    public static HomeButton AddTo(SceneObject parent)
    {
        var home = new HomeButton();
        var button = parent.AddButton("Home", "ui/button_round", home.OnPressed);
        var face = button.Content!.Object;
        face.AddPicture("Icon", "icons/home").Sized(78, 78).At(0, 6);
        home.m_blip = face.AddPicture("Blip", "ui/badge").Anchor(1, 1).At(-12, -12).Sized(58, 56).Hidden().Object;
        home.m_letter = face.AddPicture("Letter", "island/letter").Anchor(1, 1).At(-12, -10).Sized(50, 40).Hidden().Object;
        return button.Object.Add(home);
    }

    public void OnPressed() => IslandMenus.Instance?.LeaveSeasonRoom();

    protected override void OnEnabled() => m_badgeRoutine = StartRoutine(KeepBadgeUpdated());

    protected override void OnDisabled() => m_badgeRoutine?.Stop();

    private IEnumerator KeepBadgeUpdated()
    {
        while (true)
        {
            bool isInvited = GameManager.Instance is { HasPendingAreaInvitations: true };
            m_blip?.SetActive(isInvited);
            m_letter?.SetActive(isInvited);
            yield return Wait.Seconds(1);
        }
    }
}
