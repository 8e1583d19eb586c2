using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Quests;

namespace Plumora.Game.LiveEvents;

/// <summary>The bird machine: how strong it is, and the way to the levels where it runs.</summary>
public sealed class PopupGlintGenerator : PopupBase
{
    private GlintMachine m_machine = null!;
    private GlintStreak m_streak = null!;
    private Label m_place = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGlintGenerator>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 26);
        var stage = made.AddBox("Stage").Sized(800, 500);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFE3A0")).Sized(760, 760).At(0, 10).Object.Add(new Spin { DegreesPerSecond = -10 });
        popup.m_machine = GlintMachine.AddTo(stage, 500);
        popup.m_machine.Nest.AddCharacter("bird", "glint", "IDLE_1").At(0, -4).Scaled(1.35f);
        var info = stage.AddButton("Info", "ui/button_round", popup.OnClickInfo).Anchor(1, 1).At(-44, -70);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(80, 80).At(0, 6);
        popup.m_streak = GlintStreak.AddTo(made, 820);
        popup.m_place = made.AddText("Where", "TID_GLINT_GENERATOR_IN_DIVE", 48, Kit.Brown).Sized(800, 66);
        popup.m_place.BestFit = true;
        made.AddTextButton("Play", "TID_BTN_PLAY", popup.OnClickPlay, width: 480).Breathing();
        made.AddTitle("TID_GLINT_GENERATOR_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    private static GlintGeneratorLogic? Logic => MiniEventManager.Instance?.GlintGeneratorLogic;

    public override void DebugOpen()
    {
        new GlintGeneratorLogic().MakeUp();
        Open();
    }

    /// <summary>In a level there is nowhere to go, and below it the way may begin from a popup that is open already.</summary>
    public void OnClickPlay()
    {
        if (Logic is not { } logic)
            return;
        var popups = PopupManager.Instance!;
        if (logic.AffectedArea == GlintGeneratorAffectedArea.HatchlingDive)
        {
            bool leadsOn = IslandMenus.Instance != null && !popups.IsPopupOpen<PopupHatchlingDive>() && !popups.IsPopupOpen<PopupMiniEventRaid>()
                && HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true };
            Leave(leadsOn ? GoToDive : null);
            return;
        }

        if (QuestManager.Instance is not { IsCurrentCampaignRunning: true } quests)
            return;
        Sounds.ButtonPress();
        if (IslandMenus.Instance != null)
            quests.EnterCampaign("from_glint_generator_popup");
        else
            Close();
    }

    public void OnClickInfo()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupGlintFTUE>()?.Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        if (Logic is not { } logic)
            return;
        int streak = logic.StreakOfMachine;
        m_streak.Show(streak);
        m_machine.IsCold = streak == 0;
        m_machine.Fill.FillAmount = streak == 0 ? 0 : 0.72f;
        m_place.SetText(logic.AffectedArea == GlintGeneratorAffectedArea.HatchlingDive ? "TID_GLINT_GENERATOR_IN_DIVE" : "TID_GLINT_GENERATOR_IN_SEASON");
    }

    /// <summary>The card of another level makes way: the machine doesn't run in that one.</summary>
    private static void GoToDive()
    {
        var popups = PopupManager.Instance!;
        if (popups.IsPopupOpen<PopupLevelInfo>())
            popups.GetPopup<PopupLevelInfo>()!.Close();
        popups.GetPopup<PopupHatchlingDive>()?.Open();
    }
}
