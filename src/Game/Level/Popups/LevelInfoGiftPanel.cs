using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>A gift for the coming level, in its box for a moment, with the face of who sent it.</summary>
public sealed class LevelInfoGiftPanel : Component
{
    private const float FadeSeconds = 0.5f;

    private AvatarIcon m_avatarIcon = null!;
    private SceneObject m_avatarBack = null!;
    private Picture m_boxIcon = null!;
    private Picture m_giftIcon = null!;

    public float m_boxOpenDelay = 1;

    public static LevelInfoGiftPanel AddTo(SceneObject popup)
    {
        var made = popup.AddPicture("Gift", "ui/goal_slot").Anchor(0, 0).Sized(210, 216).At(26, 30).Hidden().Object;
        made.Add<LayoutElement>().Ignored = true;
        var panel = made.Add<LevelInfoGiftPanel>();
        panel.m_giftIcon = made.AddPicture("Content").Sized(160, 160).At(0, 4);
        panel.m_boxIcon = made.AddPicture("Box", "icons/present").Sized(170, 170).At(0, 6);
        panel.m_avatarBack = made.AddPicture("From a hatchling", "icons/hatchling").Anchor(0, 1).Sized(96, 96).At(20, -14).Hidden().Object;
        panel.m_avatarIcon = made.AddPicture("From a friend").Anchor(0, 1).Sized(90, 90).At(20, -14).Hidden().Object.Add<AvatarIcon>();
        panel.m_avatarIcon.m_enableWhenReady = panel.m_avatarIcon.Object;
        made.Add(new Breathe { Amount = 0.04f, Seconds = 0.7f });
        return panel;
    }

    protected override void OnEnabled()
    {
        if (Inventory.Instance?.GetLevelGift() is not { } gift)
            return;
        bool isFromHatchling = gift.senderId?.StartsWith("hatchling-", StringComparison.Ordinal) == true;
        m_avatarBack.SetActive(isFromHatchling);
        if (!isFromHatchling && !string.IsNullOrEmpty(gift.senderId))
            m_avatarIcon.UserId = gift.senderId;
        m_giftIcon.Sprite = Pictures.Get(GameData.Instance?.GetLevelGiftSprite(gift.LevelBoundItemType));
        m_boxIcon.Opacity = 1;
        m_giftIcon.Opacity = 0;
        m_boxIcon.FadeTo(0, FadeSeconds).SetDelay(m_boxOpenDelay).SetRealTime();
        m_giftIcon.FadeTo(1, FadeSeconds).SetDelay(m_boxOpenDelay).SetRealTime();
        Object.Delay(m_boxOpenDelay, () => Get<GameEventHandler>()?.OnCustomTrigger());
    }
}
