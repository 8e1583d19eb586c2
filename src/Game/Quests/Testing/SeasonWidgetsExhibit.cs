using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>The challenge panel as it is locked, waited for and played, and the island's buttons of campaigns.</summary>
public sealed class SeasonWidgetsExhibit : Component
{
    public const string SceneName = "SeasonWidgets";

    private readonly List<ChallengePanel> m_panels = [];

    public static void Build()
    {
        GameManagers.Spawn();
        MadeUpCampaign.Run("sn4", "sn4_h2_nori");
        var canvas = Canvas.Make("Background");
        canvas.Add(new DrawLayer { Layer = "Background" });
        canvas.AddShore();
        var exhibit = canvas.Add<SeasonWidgetsExhibit>();
        var column = canvas.AddColumn("Panels", 40).Sized(1000, 1100).At(0, 60).Object;
        for (int i = 0; i < 4; i++)
            exhibit.m_panels.Add(ChallengePanel.Template.Copy<ChallengePanel>(column));
        var row = canvas.AddRow("Buttons", 40).Sized(900, 200).Anchor(0.5f, 0).At(0, 200).Object;
        foreach (var button in (Template[])[SeasonButton.Running, OffSeasonButton.Running, SeasonButton.Upcoming, OffSeasonButton.Upcoming])
            button.Copy(row);
    }

    protected override void OnFirstRun() => StartRoutine(Show());

    private IEnumerator Show()
    {
        var campaign = PlayerState.Current.Campaign!;
        campaign.nextQuestStartTimestamp = campaign.startTime + 7_500_000;
        while (true)
        {
            // Whoever logs in meanwhile has none.
            PlayerState.Current.Campaign = campaign;
            m_panels[0].SetMode(ChallengePanel.Mode.Locked);
            m_panels[0].UpdateView();
            m_panels[3].UpdateView();
            foreach (var item in campaign.items)
                item.isChallenge = true;
            m_panels[2].UpdateView();
            var states = Array.ConvertAll(campaign.items, static item => item.state);
            foreach (var item in campaign.items)
                item.state = QuestState.Rewarded;
            m_panels[1].UpdateView();
            for (int i = 0; i < states.Length; i++)
                (campaign.items[i].state, campaign.items[i].isChallenge) = (states[i], false);
            yield return Wait.Seconds(3);
            yield return m_panels[0].CoUnlock();
            yield return Wait.Seconds(2);
        }
    }
}
