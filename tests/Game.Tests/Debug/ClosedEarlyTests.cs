using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Debug;

/// <summary>Whenever a popup is taken away, in the middle of its slide or of what it shows, the player has the island back as it was.</summary>
public sealed class ClosedEarlyTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Theory, InlineData(0.1), InlineData(1.6)]
    public void Every_popup_gives_back_touches_counters_and_time(double seconds)
    {
        m_stage.GoHome(30);
        m_stage.SettleAtHome();
        var before = Look();
        foreach (var type in PopupTemplate.FindAll().Select(static template => template.PopupType))
        {
            m_stage.Popups.GetPopup(type)!.DebugOpen();
            m_stage.World.StepSeconds(seconds);
            // Some are followed by others.
            for (int i = 0; i < 20 && (m_stage.Popups.IsAnyPopupOpen || m_stage.Popups.IsAnyPopupOpening || Look() != before); i++)
            {
                m_stage.Popups.CloseAllPopups();
                m_stage.Settle();
            }

            Assert.Equal((type.Name, before), (type.Name, Look()));
        }
    }

    private (bool IsBlocked, bool IsCovered, bool IsHeld, bool HasBar, float Pace) Look()
    {
        var bar = m_stage.Popups.StatusBar;
        return (m_stage.Popups.IsGlobalInputBlocked, m_stage.Popups.IsAnyOverlayOpen, bar.CounterUpdateSuspended, bar.Object.ActiveSelf && bar.GemShopButton.Object.ActiveSelf, m_stage.World.Time.TimeScale);
    }
}
