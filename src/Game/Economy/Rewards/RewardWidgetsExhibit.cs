using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Product tiles and reward cells, and what flies from them to the status bar.</summary>
public sealed class RewardWidgetsExhibit : Component
{
    public const string SceneName = "RewardWidgets";

    private FlyingGems m_gems = null!;
    private UIFlyingObject m_coins = null!;
    private UITokenGain m_gain = null!;

    public static void Build()
    {
        GameManagers.Spawn();
        var canvas = Canvas.Make("Background");
        canvas.Add(new DrawLayer { Layer = "Background" });
        canvas.AddShore();
        var exhibit = canvas.Add<RewardWidgetsExhibit>();
        var column = canvas.AddColumn("Tiles", 30).Sized(1000, 1500).At(0, -60).Object;
        AddTile(column, ShopItem.LargeTemplate, Product(ShopConfig.IapProductBackground.Highlight), IapProductLabel.BestValue);
        AddTile(column, ShopItem.LargeTemplate, Product(ShopConfig.IapProductBackground.Default), IapProductLabel.MostPopular);
        AddTile(column, ShopItem.SmallTemplate, new ShopConfig.IapProductInfo { productId = "gems", name = "TID_ITEM_GEMS", hardCoins = 50, firstTimeBonusHardCoins = 10 }, IapProductLabel.None);
        exhibit.AddFlights(canvas.AddPicture("Button", "ui/button_round_orange").Anchor(0.5f, 0).At(0, 190).Sized(200, 216).Object);
    }

    protected override void OnFirstRun() => StartRoutine(Show());

    private static void AddTile(SceneObject parent, Template template, ShopConfig.IapProductInfo product, IapProductLabel label) =>
        template.Copy<ShopItem>(parent).Setup(null, product, "4,99 €", label, true);

    private static ShopConfig.IapProductInfo Product(ShopConfig.IapProductBackground background) => new()
    {
        productId = "chest",
        name = "TID_ITEM_GEMS",
        hardCoins = 500,
        background = background,
        items =
        [
            Reward(ItemTypes.BirdCoin, 2500), Reward(ItemTypes.UnlimitedLives, 120), Reward(ItemTypes.PreGameBoosterPyrraVexelThudra, 3),
            new GiftConfig.GiftBucketReward { type = ItemTypes.Outfit, min = 1, outfitRarity = OutfitInfo.Rarity2.Epic },
            Reward(ItemTypes.BoosterHammer, 5),
        ],
    };

    private static GiftConfig.GiftBucketReward Reward(ItemTypes type, int amount) => new() { type = type, min = amount };

    private void AddFlights(SceneObject button)
    {
        button.AddPicture("Icon", "icons/present").Sized(130, 130).At(0, 8);
        m_gems = button.Add(new FlyingGems { AutoOpenTimeout = 0 });
        m_coins = button.Add(new UIFlyingObject
        {
            m_template = new Template("Coin", static made => made.AddPicture("Picture", "icons/coin").Sized(90, 90), isRect: true),
            m_sourceTransform = button.Rect,
            m_receivedAudio = "ui_birdcoin_gain",
        });
        var root = button.AddRow("Gain", 8).Sized(240, 110).Object;
        m_gain = new Template("Gain", made => made.Add(new UITokenGain
        {
            m_sourceTransform = button.Rect, m_tweenRoot = root, m_appearVector = new Vector3(0, 0.5f, 0), m_disappearVector = new Vector3(0, 3, 0),
            m_textDisplay = root.AddLabel("Text", "", 72, Kit.Cream).Sized(110, 90).Outlined(Kit.Brown, 9), m_iconDisplay = root.AddPicture("Icon", "icons/gem").Sized(90, 90),
        }), isRect: true).Copy<UITokenGain>(button);
    }

    private IEnumerator Show()
    {
        var popups = PopupManager.Instance!;
        popups.ShowStatusBar();
        var bar = popups.StatusBar;
        bar.PresetClassic();
        m_coins.TargetTransform = bar.CoinsCountTransform;
        m_coins.ReceivedAnimation = bar.CoinIconAnimation;
        while (true)
        {
            m_gain.SetCount(3);
            m_gain.Play();
            yield return Wait.Seconds(m_gain.TotalDuration);
            m_coins.Play();
            yield return Wait.Seconds(m_coins.TotalDuration);
            m_gems.Open(null, m_coins.m_sourceTransform);
            yield return Wait.Seconds(4);
        }
    }
}
