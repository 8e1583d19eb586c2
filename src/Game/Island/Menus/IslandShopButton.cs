using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>Leads to the hatchlings' album, and counts what waits there: new outfits, and hatchlings who could move in.</summary>
public sealed partial class IslandShopButton : Component
{
    private const int MostCounted = 99;

    private CountBadge m_badge = null!;
    private int m_badgeCount;

    public int BadgeCount
    {
        get => m_badgeCount;
        set
        {
            m_badgeCount = value;
            m_badge.Show(value);
        }
    }

    public Button Button { get; private set; } = null!;

    public static IslandShopButton AddTo(SceneObject parent, Action clicked)
    {
        var button = parent.AddButton("Collection", "ui/button_round_orange", clicked);
        button.Content!.Object.AddPicture("Icon", "icons/hatchling").Sized(86, 86).At(0, 6);
        return button.Object.Add(new IslandShopButton { Button = button, m_badge = CountBadge.AddTo(button.Content.Object, MostCounted) });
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
