using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Something that is unwrapped, with up to three things in it. It grants nothing, and only its own button leads on.</summary>
public partial class PopupGiftUnboxing : PopupBase
{
    private const float ArrivalSeconds = 0.75f;
    private const float BetweenItems = 0.32f;
    private const float Overshoot = 2;

    /// <summary>Shares of the panel's size, graphics' scale and height of the text, for one, two and three things.</summary>
    private static readonly (Vector2[] Places, float Scale, float TextY)[] s_arrangements =
    [
        ([new(0, -0.2f)], 1.5f, -380),
        ([new(-0.25f, -0.2f), new(0.25f, -0.2f)], 1.25f, -350),
        ([new(-0.3f, -0.5f), new(0, 0.15f), new(0.3f, -0.5f)], 1, -320),
    ];

    private UIGiftItemData[] m_giftItemsData = [];
    private int giftSeq = 3;

    public Button? ClaimButton => m_claimButton;

    /// <summary>For whatever plays the unwrapping; the popup itself doesn't look at them.</summary>
    public bool IsGiftUnboxing { get; set; }

    public bool IsCutsceneFinished { get; set; }

    public void Open(IEnumerable<UIGiftItemData> giftItems)
    {
        m_giftItemsData = [.. giftItems];
        Open();
    }

    /// <summary>The box is open: its things fly up, one after the other.</summary>
    public void ShowItems()
    {
        StartRoutine(DoShowItems());
        AudioWrapper.Instance.PostEvent(m_audioEventOnOpenGift);
    }

    /// <summary>Puts a hatchling of the island where the cutscene has one of its own.</summary>
    public static void SetActor(Cutscene cutscene, HatchlingBT? hatchling)
    {
        if (hatchling == null)
            return;
        hatchling.IsExternalAnimation = true;
        hatchling.IsExternalSpeechEnabled = false;
        if (cutscene.FindGroup("Main Hatchling Group") is not { } group)
            return;
        group.Actor?.SetActive(false);
        group.Actor = hatchling.Object;
    }

    public static void ResetActor(HatchlingBT? hatchling)
    {
        if (hatchling == null)
            return;
        hatchling.IsExternalAnimation = false;
        hatchling.IsExternalSpeechEnabled = true;
    }

    public SceneObject? GetGiftboxObject() => m_currentCutscene?.Object.FindDeep("GiftBox");

    public override void OnBackButtonPress() { }

    public override void DebugOpen()
    {
        var data = GameData.Instance!;
        var moves = new UIGiftItemData(Pictures.Get(data.GetLevelGiftSprite(LevelBoundItemTypes.ExtraMoves)), Localizer.Localize("TID_LEVEL_GIFT_EXTRA_MOVES"), 0);
        var thudra = Booster(ItemTypes.PreGameBoosterThudra);
        Open(giftSeq switch
        {
            0 => [thudra],
            1 => [thudra, moves],
            _ => [moves, Booster(ItemTypes.PreGameBoosterPyrraVexelThudra), thudra],
        });
        giftSeq = (giftSeq + 1) % 3;

        UIGiftItemData Booster(ItemTypes type) => new(Pictures.Get(data.GetBoosterSprite(type)), data.GetInventoryItemName(type, LevelBoundItemTypes.None), 3);
    }

    protected override void OnEnabled() => StartRoutine(SetClaimButtonDisabled());

    protected override void UpdateView() => m_giftsPanel?.Object.DestroyAllChildren(immediately: true);

    protected override void OnEnterClosing()
    {
        AudioWrapper.Instance.PostEvent("ui_claimreward");
        base.OnEnterClosing();
    }

    private IEnumerator SetClaimButtonDisabled()
    {
        yield return null;
        m_claimButton?.Interactable = false;
    }

    private IEnumerator DoShowItems()
    {
        if (m_giftsPanel is not { } panel || m_giftItemsData.Length == 0)
            yield break;
        var size = panel.Size;
        var (places, scale, textY) = s_arrangements[Math.Min(m_giftItemsData.Length, s_arrangements.Length) - 1];
        var items = m_giftItemsData.Take(places.Length).Select((data, i) => MakeItem(data, size * places[i], scale, textY)).ToList();
        foreach (var item in items)
        {
            item.SetActive(true);
            var place = item.Rect.AnchoredPosition;
            item.Rect.AnchoredPosition = new Vector2(0, -size.Y);
            item.Transform.SetScale(0);
            item.GetOrAdd<OpacityGroup>().Opacity = 0;
            item.FadeTo(1, ArrivalSeconds);
            item.MoveAnchored(place, ArrivalSeconds).SetEase(Ease.OutBack, Overshoot);
            item.ScaleTo(1, ArrivalSeconds).SetEase(Ease.OutBack, Overshoot);
            yield return Wait.Seconds(BetweenItems);
        }

        m_claimButton?.Interactable = true;
    }

    private SceneObject MakeItem(UIGiftItemData data, Vector2 place, float scale, float textY)
    {
        var item = m_giftItemTemplate.Copy<GiftboxGiftItem>(m_giftsPanel!.Object);
        item.At(place.X, place.Y);
        item.GiftItemGraphicsScale = new Vector3(scale);
        item.TextLabelAnchoredPosition = new Vector2(0, textY);
        item.Icon = data.icon;
        item.Text = data.count > 0 ? $"{data.text} x{data.count}" : data.text;
        item.Object.SetActive(false);
        return item.Object;
    }
}
