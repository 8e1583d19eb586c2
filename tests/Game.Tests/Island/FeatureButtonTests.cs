using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed class FeatureButtonTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_features_button_shows_what_the_won_level_has_brought_at_home_and_in_a_quests_scene()
    {
        var tide = new TideButton();
        m_stage.Bring(tide).GoHome(4);
        m_stage.SettleAtHome();
        var home = IslandMenus.Instance!.FeatureButtons;
        Assert.NotNull(home.Find<GachaButton>());
        Assert.Equal((false, 0), (home.Find<TideMark>()!.Object.IsActive, tide.Arrivals));

        var quest = FeatureButtons.AddTo(Canvas.Make("Quest"), Canvas.Make("Quest buttons"), isHome: false);
        Assert.Null(quest.Find<GachaButton>());
        quest.Arrive();
        m_stage.World.StepSeconds(0.5);
        Assert.Equal((0, false), (tide.Arrivals, m_stage.Popups.IsGlobalInputBlocked));

        tide.IsWanted = true;
        quest.Arrive();
        Assert.True(m_stage.World.StepUntil(() => m_stage.Popups.IsGlobalInputBlocked, 90));
        Assert.True(quest.Find<TideMark>()!.Object.IsActive);
        Assert.True(quest.IsArriving);
        m_stage.World.StepSeconds(1.1);
        Assert.False(quest.IsArriving);
        Assert.Equal((1, false, true), (tide.Arrivals, m_stage.Popups.IsGlobalInputBlocked, home.Find<TideMark>()!.Object.IsActive));
    }

    [Fact]
    public void Feathers_fly_home_beside_what_other_buttons_have_been_brought()
    {
        var tide = new TideButton { IsWanted = true };
        m_stage.Bring(tide).GoHome(GameConfig.LeaguesEnabledAtLevel + 1);
        m_stage.SettleAtHome();
        m_stage.BeginLeague();
        m_stage.PlayFromIsland();
        m_stage.Level.CheatWinLevel(0);
        m_stage.LeaveParty();
        int arrivals = tide.Arrivals;
        Assert.True(m_stage.World.StepUntil(() => tide.Arrivals > arrivals, 900));
        Assert.True(IslandMenus.Instance!.FeatureButtons.Find<LeagueButton>()!.Object.FindDeep("Gain")!.IsActive);
        m_stage.SettleAtHome();
        Assert.Equal(0, GameManager.Instance!.LeagueScore);
    }

    private sealed class TideMark : Component;

    private sealed class TideButton : Feature, IHasIslandButtons
    {
        public bool IsWanted { get; set; }

        public int Arrivals { get; private set; }

        public IEnumerable<IslandButton> IslandButtons =>
            [new(IslandButton.Place.Events, new Template("Tide", static made => made.Add<TideMark>(), isRect: true), () => IsWanted) { Arrival = Arrive }];

        private IEnumerator Arrive(SceneObject shown)
        {
            yield return Wait.Seconds(0.5f);
            Arrivals++;
        }
    }
}
