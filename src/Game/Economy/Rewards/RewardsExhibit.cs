using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>One reveal after the other, with rewards that nobody gets. Each takes itself after a look.</summary>
public sealed class RewardsExhibit : Component
{
    public const string SceneName = "Rewards";

    private const float SecondsToLook = 2;

    private static ChestUnboxer Presenter => PopupManager.Instance!.ChestUnboxer;

    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddShore(2);
        background.Add<RewardsExhibit>();
    }

    protected override void OnFirstRun() => StartRoutine(Show());

    private IEnumerator Show()
    {
        var presenter = Presenter;
        GachaGiftItem[] few = [Item(ItemTypes.HardCoin, 25), Item(ItemTypes.BirdCoin, 350), Item(ItemTypes.PreGameBoosterPyrraVexelThudra, 1)];
        var duplicate = Item(ItemTypes.BirdCoin, 500);
        duplicate.replacedItem = Item(ItemTypes.Outfit, 1);
        GachaGiftItem[] mixed =
        [
            Item(ItemTypes.CraftingToken, 12), Item(ItemTypes.UnlimitedLives, 120), Item(ItemTypes.PreGameBoosterPyrraThudraTemp, 30),
            duplicate, Item(ItemTypes.GachaTokenGood, 2), Item(ItemTypes.BoosterHammer, 3), Item(ItemTypes.Outfit, 1),
            new GachaGiftItem { type = ItemTypes.LevelBoundInventoryItem, levelBoundType = LevelBoundItemTypes.BoosterAll, count = 1 },
        ];
        while (true)
        {
            presenter.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
            yield return Reveal(presenter.CoUnboxRewards(few, true, true, false));
            presenter.PrepareForBreakPiggybank();
            yield return Reveal(presenter.CoUnboxRewards([Item(ItemTypes.HardCoin, 120)], true, true, false));
            presenter.PrepareForUnboxing("EventNormal", ChestUnboxer.ChestSkeleton.TreasureHunt);
            yield return Reveal(presenter.CoUnboxRewardsFast(mixed, false, true, false));
            presenter.PrepareForBreakEgg();
            yield return Reveal(presenter.CoUnboxRewardsRadial(few, 380, MathF.PI, true, true, false));
            presenter.PrepareForUnboxingNoChest();
            yield return Reveal(presenter.CoGrantRewards([Item(ItemTypes.QuestKey, 1)], false));
            presenter.PrepareForUnboxing("premium", ChestUnboxer.ChestSkeleton.Main);
            yield return Reveal(presenter.CoUnboxErrorMessage());
            presenter.PrepareForUnboxing("help", ChestUnboxer.ChestSkeleton.Main);
            yield return Reveal(presenter.CoUnboxRewardsFast([.. Everything()], true, true, false));
        }
    }

    private static GachaGiftItem Item(ItemTypes type, int count) => new() { type = type, count = count };

    /// <summary>Thirty of all sorts.</summary>
    private static IEnumerable<GachaGiftItem> Everything() => Enum.GetValues<ItemTypes>()
        .Where(type => type is not (ItemTypes.Unknown or ItemTypes.Decoration or ItemTypes.Experience)).Take(30).Select((type, i) => Item(type, i + 1));

    private IEnumerator Reveal(IEnumerator sequence)
    {
        yield return Wait.Seconds(1);
        var reveal = StartRoutine(sequence);
        float seen = 0;
        while (reveal.IsRunning)
        {
            seen = Presenter.IsWaitingForClaim ? seen + World.Time.Delta : 0;
            if (seen > SecondsToLook)
                Presenter.OnButtonClaim();
            yield return null;
        }

        Presenter.Cleanup();
        yield return Wait.Seconds(0.5f);
    }
}
