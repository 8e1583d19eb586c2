using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A milestone in the sky: its number, the birds that a level begins with from there on, and a chest on a cloud.</summary>
public sealed class SuperStreakMilestoneInfo : Component
{
    private const int MostBirds = 3;
    private const float CellSize = 140;
    private const float SmallCellSize = 112;
    private const int ManyPrizes = 5;

    private readonly Picture[] m_boosterImages = new Picture[MostBirds];
    private Label m_milestoneText = null!;
    private SceneObject m_otrContainer = null!;
    private EventChest m_chest = null!;
    private SceneObject m_completeTick = null!;

    public static Template Template { get; } = new("Milestone", static made =>
    {
        made.Sized(0, 0);
        var row = made.Add<SuperStreakMilestoneInfo>();
        made.AddPicture("Line", "superStreak/line").At(-50, 0).Sized(760, 12);
        row.m_otrContainer = made.AddBox("Reward").At(-300, 20).Sized(240, 200);
        row.m_otrContainer.AddPicture("Cloud", "superStreak/cloud").At(0, -44).Sized(270, 108);
        row.m_chest = EventChest.AddTo(row.m_otrContainer, "Chest", 150, UITooltipItem.OpenDirection.Right).At(0, 26);
        row.m_completeTick = row.m_otrContainer.AddPicture("Tick", "ui/check").Sized(86, 86).At(66, 0).Object;
        var plate = made.AddPicture("Plate", "ui/badge_plain").At(-440, 0).Sized(104, 104).Object;
        row.m_milestoneText = plate.AddText("Number", "", 50, Kit.Cream).Fill(10, 14, 10, 10).Outlined(Kit.Brown, 6);
        row.m_milestoneText.BestFit = true;
        var birds = made.AddRow("Birds", -14).At(225, 8).Sized(230, 100).Object;
        for (int i = 0; i < MostBirds; i++)
            row.m_boosterImages[i] = birds.AddPicture("Bird").Sized(86, 86);
    }, isRect: true);

    public GachaGiftItem[] Prizes { get; private set; } = [];

    public void Populate(SuperStreakBenefitInfo row, int streak, bool isComplete)
    {
        for (int i = 0; i < MostBirds; i++)
        {
            bool isShown = i < row.boosters.Length;
            m_boosterImages[i].Object.SetActive(isShown);
            if (isShown)
                m_boosterImages[i].Sprite = Pictures.Get(GameData.Instance?.GetStreakBoosterSprite(row.boosters[i]));
        }

        m_milestoneText.SetText("TID_SUPER_STREAK_NUMBER", streak);
        Prizes = [.. RewardUtils.ConvertToGachaGiftItem(row.oneTimeRewards)];
        m_otrContainer.SetActive(Prizes.Length > 0);
        m_completeTick.SetActive(isComplete);
        m_chest.Show(row.boosters.Length - 1);
        m_chest.SetTaken(isComplete);
        m_chest.SetRewards(Prizes, Prizes.Length < ManyPrizes ? CellSize : SmallCellSize);
    }
}
