using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Economy;

public sealed partial class PopupWelcomeBack
{
    private const float Radius = 900;
    private const float LargestStep = 0.27f;
    private const float WholeArc = 1.12f;
    private const float LargestReward = 0.66f;

    /// <summary>More than these have to be smaller, or they would cover each other's numbers.</summary>
    private const int MostLargeRewards = 5;

    private readonly SkeletonHatchlingGraphic[] m_hatchlings = new SkeletonHatchlingGraphic[3];

    private Vector3 m_rewardScale;
    private RadialSpawner2D m_spawner = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupWelcomeBack>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.Sized(1100, 1300);
        made.AddPicture("Light", "ui/glow", Color.FromHex("FFE3A0")).Sized(1700, 1700);
        made.AddPicture("Rays", "ui/rays", Color.FromHex("FFF0C0").WithAlpha(0.5f)).Sized(1500, 1500).At(0, 60).Object.Add(new Spin { DegreesPerSecond = -8 });
        var title = made.AddTitle("TID_WELCOME_BACK_TITLE", 860);
        title.Object.Parent!.Anchor(0.5f, 1).At(0, -20);
        var text = made.AddText("Text", "TID_WELCOME_BACK_TEXT", 54, Kit.Cream).Anchor(0.5f, 1).At(0, -150).Sized(960, 80).Outlined(Kit.Brown, 8);
        text.BestFit = true;

        popup.m_spawner = made.AddBox("Arc").Sized(0, 0).At(0, 190 - Radius).Add(new RadialSpawner2D
        {
            m_template = new Template("Slot", static slot => slot.Sized(0, 0), isRect: true), Radius = Radius, AnimationDuration = 0.7f, AnimationEase = Ease.OutBack,
        });
        for (int i = 0; i < popup.m_hatchlings.Length; i++)
        {
            float size = i == 1 ? 380 : 320;
            popup.m_hatchlings[i] = made.AddBox("Hatchling").Sized(size, size).At((i - 1) * 300, i == 1 ? -290 : -310).Add<SkeletonHatchlingGraphic>();
        }

        made.AddTextButton("Claim", "TID_REWARD_TAKE", popup.OnClaim, width: 520).Anchor(0.5f, 0).At(0, 40).Breathing();
    });

    /// <summary>Side by side above the hatchlings, with the middle one highest.</summary>
    private void SpreadOut(int count)
    {
        float step = Math.Min(LargestStep, WholeArc / Math.Max(count, 1));
        m_rewardScale = new(LargestReward * Math.Min(1, (float)MostLargeRewards / Math.Max(count, 1)));
        m_spawner.Arc = step * count;
        m_spawner.InitialRotation = step * (count - 1) / 2;
        m_spawner.Spawn(count, animate: true);
    }
}
