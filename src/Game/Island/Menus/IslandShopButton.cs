using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>Leads to the hatchlings' album, and counts what waits there: new outfits, and hatchlings who could move in.</summary>
public sealed partial class IslandShopButton : Component
{
    private const int MostCounted = 99;

    private SceneObject m_badge = null!;
    private Label? m_badgeText;
    private int m_badgeCount;

    public int BadgeCount
    {
        get => m_badgeCount;
        set
        {
            m_badgeCount = value;
            m_badge.SetActive(value > 0);
            m_badgeText?.Text = value > MostCounted ? "!" : value.ToString(CultureInfo.InvariantCulture);
        }
    }

    public Button Button { get; private set; } = null!;

    public static IslandShopButton AddTo(SceneObject parent, Action clicked)
    {
        var button = parent.AddButton("Collection", "ui/button_round_orange", clicked);
        button.Content!.Object.AddPicture("Icon", "icons/hatchling").Sized(86, 86).At(0, 6);
        var badge = button.Content.Object.AddPicture("Badge", "ui/badge").Anchor(1, 1).At(-12, -12).Sized(62, 60).Hidden();
        var made = button.Object.Add(new IslandShopButton { Button = button, m_badge = badge.Object });
        made.m_badgeText = badge.Object.AddLabel("Text", "", 38, Kit.Cream).Fill(4, 6, 4, 2);
        made.m_badgeText.Wrap = false;
        return made;
    }

    public void UpdateBadge()
    {
        if (Inventory.Instance is not { } inventory || GameProgress.Instance is not { } progress)
            return;
        int waiting = 0;
        foreach (var entry in (GameConfig.RoomConfigs ?? []).SelectMany(static room => room.roomHatchlings ?? []))
        {
            if (!entry.initiallyInRoom && entry.unlockLevel <= progress.LastLevelIndex && inventory.GetHatchlingItem(entry.hatchling) == null)
                waiting++;
        }

        BadgeCount = progress.GetNewOutfitIdsCount() + waiting;
    }

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor(this, Events.NewOutfitIdsUpdated, UpdateBadge);
        UpdateBadge();
    }
}
