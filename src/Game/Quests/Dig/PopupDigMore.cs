using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Quests;

/// <summary>One more dig for gems, beside what the last one has brought.</summary>
public sealed partial class PopupDigMore : PopupBase
{
    private SceneObject? m_reward;
    private bool m_isDigWanted;
    private float m_sellsFrom;

    public event Action? BuyMore;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    public void SetDigMorePrice(int price) => PriceTextInButton.SetText(() => price.ToString(CultureInfo.InvariantCulture));

    public void ShowReward(RewardTuple? reward)
    {
        m_reward?.Remove();
        m_reward = null;
        if (reward?.data is not { } item)
        {
            Log.Error("Reward null in popup dig more!");
            return;
        }

        m_reward = PopupManager.Instance!.ChestUnboxer.SetupRewardTuple(item).go;
        m_reward.SetParent(m_stage, keepWorldPlace: false);
        m_reward.Transform.LocalPosition = Vector3.Zero;
        m_reward.Transform.SetScale(0.75f);
        m_reward.SetActive(true);
        m_reward.Get<IRewardItem>()?.ShowText(false);
    }

    public void OnBuyDig()
    {
        if (IsClosing || World.Time.RealTime < m_sellsFrom)
            return;
        Sounds.ButtonPress();
        m_isDigWanted = true;
        BuyMore?.Invoke();
    }

    public void DisableBuyButton() => BuyMore = null;

    public override void OnOverlayTapped()
    {
    }

    public override void DebugOpen()
    {
        SetDigMorePrice(10);
        var gift = new GachaGiftItem { type = ItemTypes.BirdCoin, count = 40 };
        ShowReward(new RewardTuple(Object, gift));
        Open();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        m_isDigWanted = false;
        StatusBar.PushState();
        PopupManager.Instance!.ShowStatusBar();
        PopupManager.Instance.BringStatusBarToFront();
        StatusBar.PresetMinimal();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        // Whoever has tapped on since the last dig would pay before they have seen the price. Whoever has waited for it needn't any longer.
        float now = World.Time.RealTime;
        m_sellsFrom = now < PointerRouter.Current.TappedAt + PopupManager.LongestDoublePress ? now + PopupManager.LongestDoublePress : now;
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
    }

    /// <summary>Whoever is about to dig isn't to be held up by an offer.</summary>
    protected override void OnEnterClosed()
    {
        if (HasBeenOpen && !m_isDigWanted)
            EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
    }
}
