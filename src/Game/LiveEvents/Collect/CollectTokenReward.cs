using Plumora.Engine;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>One of the four chests on the castle's way up.</summary>
public sealed class CollectTokenReward : Component
{
    public const float Width = 230;

    private EventChest m_chest = null!;
    private OpacityGroup m_look = null!;
    private SceneObject m_disabledOveraly = null!;
    private SceneObject m_tick = null!;
    private SceneObject m_bannerNext = null!;

    public static Template Template { get; } = new("Tier", static made =>
    {
        var tier = made.Add<CollectTokenReward>();
        made.Sized(Width, 210);
        tier.m_bannerNext = made.AddPicture("Next", "gifts/card_today").Sized(Width - 6, 206).Hidden().Object;
        made.AddPicture("Card", "ui/panel_inner").Sized(Width - 34, 178);
        tier.m_chest = EventChest.AddTo(made, "Chest", 150).At(0, 4);
        tier.m_look = tier.m_chest.Object.Add<OpacityGroup>();
        tier.m_disabledOveraly = made.AddPicture("Lock", "icons/lock").Sized(62, 62).At(62, -52).Hidden().Object;
        tier.m_tick = made.AddPicture("Tick", "ui/check").Sized(96, 96).At(54, -48).Hidden().Object;
    }, isRect: true);

    public void SetChest(QuestConfig.ChestType type) => m_chest.Show(type);

    public void SetRewards(GachaGiftItem[] rewards) => m_chest.SetRewards(rewards);

    public void SetOverlay(bool isShown)
    {
        m_disabledOveraly.SetActive(isShown);
        m_look.Opacity = isShown ? 0.55f : 1;
    }

    public void SetTick(bool isShown) => m_tick.SetActive(isShown);

    public void SetBanner(bool isShown) => m_bannerNext.SetActive(isShown);
}
