using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Tells on the season's screen of the gift box that stands in its room.</summary>
public sealed class PanelSeasonPromo : Component
{
    private const float SecondsOfDay = 86400;
    private const int SecondsOfHour = 3600;

    private readonly Label m_description;
    private readonly SceneObject m_containerReady;
    private readonly SceneObject m_containerTimer;
    private readonly Label m_time;
    private float m_delay = 1;

    private PanelSeasonPromo(SceneObject made)
    {
        made.Sized(SeasonQuestItem.Width, 150);
        made.Add(new Button { Shrink = 0.015f }).Clicked += OnPressed;
        made.AddPicture("Card", "ui/card", Color.FromHex("FFE6EA")).Fill();
        made.AddPicture("Gift", "seasons/gift_box").Anchor(0, 0.5f).At(110, 6).Sized(124, 124);
        m_description = made.AddLabel("Description", "", 44, Kit.Brown).Fill(204, 26, 280, 22);
        m_description.Align = TextAlign.Left;
        m_description.BestFit = true;
        m_containerReady = made.AddPicture("Ready", "services/film").Anchor(1, 0.5f).At(-144, 4).Sized(100, 100).Breathing(0.08f, 0.6f).Hidden().Object;
        m_containerTimer = made.AddPicture("Timer", "ui/counter").Anchor(1, 0.5f).At(-144, 4).Sized(232, 84).Hidden().Object;
        m_time = m_containerTimer.AddLabel("Time", "", 44, Kit.Cream).Fill(20, 8, 20, 6).Outlined(Kit.Brown);
        m_time.BestFit = true;
        m_time.Wrap = false;
    }

    /// <summary>At first out of sight.</summary>
    internal static PanelSeasonPromo AddTo(SceneObject parent)
    {
        var made = parent.AddBox("Promo").Hidden();
        return made.Add(new PanelSeasonPromo(made));
    }

    public void UpdateView()
    {
        Object.SetActive(QuestManager.Instance?.CurrentCampaignData is { IsOffSeason: false });
        m_description.SetText("TID_WENNET_XMAS_GIFT_DESCR", GameConfig.TimeToRefillSeasonAdsGacha / SecondsOfHour);
    }

    protected override void OnEnabled() => StartRoutine(CoCountdown());

    /// <summary>The screen would cover the gift.</summary>
    private static void OnPressed()
    {
        if (!SeasonGachaBoxUI.IsOffered || !SeasonGachaBoxUI.IsGiftReady || PopupManager.Instance!.GetPopup<PopupSeasonInfo>() is not { } screen)
            return;
        screen.m_isStateFrozen = true;
        screen.Close(SeasonGachaBoxUI.Watch);
    }

    private IEnumerator CoCountdown()
    {
        m_delay = 1;
        while (true)
        {
            UpdateCountdown();
            yield return Wait.RealSeconds(m_delay);
        }
    }

    private void UpdateCountdown()
    {
        bool isDue = SeasonGachaBoxUI.IsGiftDue;
        m_containerReady.SetActive(isDue && SeasonGachaBoxUI.IsGiftReady);
        m_containerTimer.SetActive(!isDue);
        if (isDue)
            return;
        var left = SeasonGachaBoxUI.SecondsLeft();
        m_time.Text = TimeUtils.TimeLeftToString(left);
        m_delay = left.TotalSeconds > SecondsOfDay ? SecondsOfHour : 1;
    }
}
