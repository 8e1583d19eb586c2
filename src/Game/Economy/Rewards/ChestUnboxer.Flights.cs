using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Rewards fly to where they belong, and their counters go on as they arrive.</summary>
public sealed partial class ChestUnboxer
{
    private const float RestAfterFlight = 0.3f;

    /// <summary>How far a flight dips and drifts on its way, in world units.</summary>
    private static readonly Vector3 s_flightBow = new(0.5f, -2, 0);

    /// <summary>All that are shown, the last one first.</summary>
    public IEnumerator FlyAwayItems()
    {
        OpenSpeedUp();
        if (m_currentRewards.Count > MostWithoutScrolling)
        {
            ScrollToBottom();
            yield return Wait.Seconds(ScrollSeconds);
        }

        for (int i = m_currentRewards.Count - 1; i >= 0; i--)
        {
            yield return FlyAwayItem(i);
            if (m_currentRewards.Count >= 2)
                yield return Wait.Seconds(m_delayBetweenItems);
        }

        EndFastforward();
    }

    public IEnumerator FlyAwayItem(int index) => FlyAwayItem(m_currentRewards[index]);

    public IEnumerator FlyAwayItem(RewardTuple pair) => FlyAwayItem(pair, pair.go.Get<IRewardItem>()?.FlyAwayTarget ?? m_cornerRightBottom.Rect);

    public IEnumerator FlyAwayItem(RewardTuple pair, UIRect target)
    {
        CheckNewOutfit(pair.data);
        var view = pair.go;
        view.SetParent(Object);
        view.MakeLast();
        if (NewOutfit(pair.data) is { } outfit && view.Get<GachaOutfitRewardItem>() is { } dressed)
        {
            SendBonus(dressed.OutfitBonusIcon, outfit.GetCoinBonus());
            yield return Wait.Seconds(m_rewardflyTime);
        }

        var marker = target.Object.Get<CornerMarker>();
        if (IsPartOfStatusBar(target))
            PopupManager.Instance!.ShowStatusBar();
        else
            marker?.Expect(m_rewardflyTime / 2);
        // Its name would lie on the buttons that it flies to.
        view.Get<IRewardItem>()?.ShowText(false);
        bool isReady = false;
        Fly(view, target).OnComplete(() =>
        {
            CountArrived(pair.data);
            m_rewardClaimedParticles?.Copy(Object).Transform.Position = MiddleOf(target);
            view.Delay(RestAfterFlight, () =>
            {
                marker?.Receive();
                isReady = true;
            });
        });
        while (!isReady && view.IsAlive)
            yield return null;
        if (!view.IsAlive)
            yield break;
        if (m_rewardGrid.Object.Children is [.., var last])
            last.Remove();
        view.StopTweens();
        view.SetActive(false);
    }

    /// <summary>The target moves when the window changes meanwhile.</summary>
    private Tween Fly(SceneObject view, UIRect target)
    {
        var start = view.Transform.Position;
        view.ScaleTo(view.Transform.LocalScale.X / 2, m_rewardflyTime);
        return World.Tweens.Value(view, 0, 1, m_rewardflyTime, way =>
        {
            float share = Math.Clamp(way, 0, 1);
            view.Transform.Position = Vector3.Lerp(start, MiddleOf(target), share) + s_flightBow * MathF.Sin(MathF.PI * way);
            view.Transform.LocalPosition = view.Transform.LocalPosition with { Z = 0 };
        }).SetEase(Ease.InQuad);
    }

    private void SendBonus(SceneObject icon, int coins)
    {
        var end = StatusBar.OutfitBonusCountTransform.Position;
        var start = icon.Transform.Position;
        icon.MovePath(UIFlyingObject.MakePath(start, end, -start, Vector3.Zero), m_rewardflyTime).SetEase(Ease.InQuad).OnComplete(() =>
        {
            icon.SetActive(false);
            StatusBar.ForceAddOutfitBonusCount(coins);
        });
    }

    private static void CountArrived(GachaGiftItem? item)
    {
        switch (item?.type)
        {
            case ItemTypes.HardCoin: StatusBar.ForceAddGemsCount(item.count); break;
            case ItemTypes.BirdCoin: StatusBar.ForceAddCoinsCount(item.count); break;
            case ItemTypes.CraftingToken: StatusBar.ForceAddCraftCount(item.count); break;
            case ItemTypes.UnlimitedLives: StatusBar.ForceAddUnlimitedLivesEnd(item.count); break;
        }
    }

    private static Vector3 MiddleOf(UIRect target)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetWorldCorners(corners);
        return ((corners[0] + corners[2]) / 2) with { Z = 0 };
    }
}
