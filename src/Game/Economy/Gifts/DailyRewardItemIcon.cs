using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

/// <summary>One prize of a day, perhaps with the day's number on it.</summary>
public sealed class DailyRewardItemIcon : Component
{
    public const string DayTextId = "TID_DAILY_LOGIN_REWARD_DAY_NUMBER";

    private const float RoomWithoutCounter = 1.3f;

    private Label? m_dayText;
    private Label m_counterText = null!;
    private Picture m_itemImage = null!;
    private SceneObject? m_glow;

    /// <summary>With a card behind it that says which day it is.</summary>
    public static DailyRewardItemIcon AddCard(SceneObject parent, string name, string picture, Color color)
    {
        var card = parent.AddPicture(name, picture, color).Fill().Object;
        var icon = card.Add<DailyRewardItemIcon>();
        icon.Dress(card, 168, -16);
        icon.m_dayText = card.AddLabel("Number", "", 44, Kit.Brown).FillTop(60, 20, 16);
        return icon;
    }

    public static DailyRewardItemIcon AddIcon(SceneObject parent, float size)
    {
        var made = parent.AddBox("Prize").Sized(size, size);
        var icon = made.Add<DailyRewardItemIcon>();
        icon.Dress(made, size, 0);
        return icon;
    }

    public void SetData(int dayNumber, DailyRewardDay.State state, srv.DailyRewardDay day, int position)
    {
        var prize = day.rewards[position];
        m_glow?.SetActive(state == DailyRewardDay.State.STATE_ACTIVE);
        m_dayText?.SetText(DayTextId, dayNumber);
        m_counterText.Text = prize.min.ToString(CultureInfo.InvariantCulture);
        bool isSingle = prize.min == 1;
        m_counterText.Object.Parent!.SetActive(!isSingle);
        m_itemImage.Scaled(isSingle && m_dayText != null ? RoomWithoutCounter : 1);
        m_itemImage.Sprite = Pictures.Get(GameData.Instance!.GetInventoryItemSprite(prize.type, prize.levelBound, prize.stringId));
    }

    private void Dress(SceneObject made, float size, float y)
    {
        m_glow = made.AddPicture("Glow", "ui/rays", Color.FromHex("FFF3B0")).Sized(size * 1.5f, size * 1.5f).At(0, y).Object;
        m_glow.Add(new Spin { DegreesPerSecond = -20 });
        m_itemImage = made.AddPicture("Icon").Sized(size, size).At(0, y);
        m_itemImage.PreserveAspect = true;
        var counter = made.AddPicture("Counter", "ui/counter").Sized(156, 74).At(size * 0.32f, y - size * 0.5f).Object;
        m_counterText = counter.AddLabel("Count", "", 48, Kit.Cream).Fill(14, 8, 14, 6).Outlined(Kit.Brown, 5);
        m_counterText.BestFit = true;
        m_counterText.Wrap = false;
    }
}
