using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Platform;
using srv;

namespace Plumora.Bench;

internal sealed class RewardsBench() : Command("rewards", "rewards   reveals thirty rewards out of one chest and measures the frames")
{
    private const int Rewards = 30;
    private const double SlowFrame = 1000 / 60.0;

    private readonly List<double> m_own = [];
    private readonly List<double> m_whole = [];

    public override int Run(string[] args)
    {
        using var world = new World();
        using var window = new DesktopWindow(world, "Plumora rewards bench", () => Start(world), new(576, 1024));
        window.FrameDone += (ownSeconds, wholeSeconds) =>
        {
            if (PopupManager.Instance?.ChestUnboxer is not { } presenter || presenter.GetLastReward() == null)
                return;
            m_own.Add(ownSeconds * 1000);
            m_whole.Add(wholeSeconds * 1000);
            if (!presenter.IsWaitingForClaim)
                return;
            Console.WriteLine($"{m_own.Count} frames, {m_whole.Count(static frame => frame > SlowFrame)} of them longer than a sixtieth of a second");
            FrameTimes.Print("steps, layout and draw list", m_own);
            FrameTimes.Print("with drawing", m_whole);
            window.Exit();
        };
        window.Run();
        return 0;
    }

    private static void Start(World world)
    {
        GameManagers.Spawn();
        world.Scenes.LoadNow(RewardsExhibit.SceneName);
        var caller = new SceneObject("Caller").Add<Caller>();
        world.Scenes.FindComponent<RewardsExhibit>()!.Enabled = false;
        GachaGiftItem[] items =
        [
            .. Enum.GetValues<Inventory.ItemTypes>().Where(type => type is not (Inventory.ItemTypes.Unknown or Inventory.ItemTypes.Decoration))
                .Take(Rewards).Select(type => new GachaGiftItem { type = type, count = 12 }),
        ];
        caller.Reveal(items);
    }

    private sealed class Caller : Component
    {
        private GachaGiftItem[] m_items = [];

        public void Reveal(GachaGiftItem[] items) => m_items = items;

        protected override void OnFirstRun()
        {
            var presenter = PopupManager.Instance!.ChestUnboxer;
            presenter.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
            StartRoutine(presenter.CoUnboxRewardsFast(m_items, true, false, false));
        }
    }
}
