using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Debug;

/// <summary>How far the player has come, and who lives on the island.</summary>
internal static class ProgressPages
{
    private const int LastRoomToComplete = 9;
    private const string NoOutfit = "";

    public static void BuildMeta(DebugPanel panel, SceneObject page)
    {
        panel.AddButton(page, "Unlock seasonal hatchlings", static () => DebugPanel.UnlockHatchlings(seasonal: true), isLeftColumn: false);
        panel.AddButton(page, "Unlock saga hatchlings", static () => DebugPanel.UnlockHatchlings(seasonal: false));
        foreach (var (whose, isOwned) in ((string, bool)[])[("Owned", true), ("All", false)])
        {
            panel.AddButton(page, whose + " hatchlings, 5 outfits", () => DebugPanel.Unlock5MoreOutfits(isOwned, NoOutfit));
            panel.AddButton(page, whose + " hatchlings, all outfits", () => DebugPanel.UnlockAllOutfits(isOwned, NoOutfit));
        }

        foreach (var (whose, isOwned) in ((string, bool)[])[("Owned", true), ("All", false)])
        {
            for (var rarity = OutfitInfo.Rarity2.Common; rarity <= OutfitInfo.Rarity2.Legendary; rarity++)
            {
                var wanted = rarity;
                panel.AddButton(page, $"{whose}, {rarity.ToString().ToUpperInvariant()}", () => DebugPanel.UnlockOutfits(wanted, isOwned, NoOutfit));
            }
        }

        panel.AddButton(page, "Undress all hatchlings", DebugPanel.UndressAllHatchlings, isLeftColumn: false);
    }

    public static void BuildFtue(DebugPanel panel, SceneObject page)
    {
        DebugPanel.AddInfo(page, "Unlocking or completing a room, and simulating, begin a new player. The one who plays now is gone for good.", isLeftColumn: false);
        for (int i = 0; i < LastRoomToComplete; i++)
        {
            int room = i;
            panel.AddButton(page, i == LastRoomToComplete - 1 ? "Complete room " + LastRoomToComplete : "Unlock room " + (i + 2), () => panel.CompleteRoom(room));
        }

        for (int i = 0; i < GameManager.Instance!.Rooms.Length; i++)
        {
            int room = i;
            panel.AddButton(page, "Go to room " + i, () => panel.GoToRoom(room));
        }

        panel.AddInputButton(page, "Simulate level progress", "", text =>
        {
            panel.Visible = false;
            HatchServices.ResetProgress(keepUserId: true);
            Inventory.Instance!.Load();
            panel.SimulatePlayUntilLevel(int.TryParse(text, CultureInfo.InvariantCulture, out int level) ? level : 0);
        });
    }
}
