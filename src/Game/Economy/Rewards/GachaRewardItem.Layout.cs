using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class GachaRewardItem
{
    private const float IconHeight = 82;
    private const int MostDigits = 4;

    private Picture m_gachaItemIcon = null!;
    private Label m_gachaItemTextLabel = null!;
    private Label m_gachaItemTextCounter = null!;
    private Label m_gachaItemTextDescr = null!;
    private SceneObject m_glowRare = null!;
    private SceneObject m_glowEpic = null!;
    private SceneObject m_glowLegendary = null!;
    private SceneObject m_glowTempBooster = null!;

    public static Template Template { get; } = new("Reward", made => Dress(made, 310), isRect: true);

    /// <summary>For things that will stand in a room: larger, and without a word.</summary>
    public static Template SeasonalDecoTemplate { get; } = new("Seasonal decoration", made => Dress(made, 380), isRect: true);

    private static void Dress(SceneObject made, float iconSize)
    {
        made.Sized(400, 440);
        var item = made.Add<GachaRewardItem>();
        item.m_glowRare = AddGlow(made, "Rare", "59B4FF");
        item.m_glowEpic = AddGlow(made, "Epic", "C07BFF");
        item.m_glowLegendary = AddGlow(made, "Legendary", "FFB62E");
        item.m_glowTempBooster = AddGlow(made, "Timed", "6FE0B8");

        var graphics = item.GraphicsRoot = made.AddBox("Graphics").Sized(iconSize, iconSize).At(0, IconHeight);
        graphics.AddPicture("Halo", "ui/glow", Color.FromHex("FFE9A8").WithAlpha(0.55f)).Sized(iconSize * 1.5f, iconSize * 1.5f);
        item.m_gachaItemIcon = graphics.AddPicture("Icon").Fill();
        item.m_gachaItemIcon.PreserveAspect = true;

        item.TrophyRoot = made.AddBox("Trophy").Sized(iconSize, iconSize).At(0, IconHeight).Hidden();
        item.TrophyImage = item.TrophyRoot.AddPicture("Icon").Fill();
        item.TrophyImage.PreserveAspect = true;
        item.TrophyRank = item.TrophyRoot.AddLabel("Rank", "", 56, Kit.Cream).Anchor(0.5f, 0).At(0, -44).Sized(360, 76).Outlined(Kit.Brown, 8);

        item.CounterBackground = made.AddPicture("Counter", "ui/counter");
        item.m_gachaItemTextCounter = made.AddLabel("Count", "", 64, Kit.Cream).Outlined(Kit.Brown, 6);
        item.m_gachaItemTextCounter.BestFit = true;
        item.m_gachaItemTextCounter.Wrap = false;
        item.m_gachaItemTextLabel = made.AddText("Name", "", 54, Kit.Cream).At(0, -126).Sized(450, 100).Outlined(Kit.Brown, 8);
        item.m_gachaItemTextLabel.BestFit = true;
        item.m_gachaItemTextDescr = made.AddLabel("Description", "", 42, Color.FromHex("FFE2A6")).At(0, -200).Sized(450, 62).Outlined(Kit.Brown, 7);
        item.m_gachaItemTextDescr.BestFit = true;
    }

    /// <summary>A time is written in words.</summary>
    private void FitCounter(int letters)
    {
        var (width, right) = letters > MostDigits ? (250, 30) : (178, 96);
        CounterBackground.Sized(width, 92).At(right, -32);
        m_gachaItemTextCounter.Sized(width - 34, 78).At(right, -30);
    }

    private static SceneObject AddGlow(SceneObject made, string name, string color)
    {
        var glow = made.AddBox(name + " glow").Sized(500, 500).At(0, IconHeight);
        var light = Color.FromHex(color);
        glow.AddPicture("Rays", "ui/rays", light).Fill().Object.Add(new Spin { DegreesPerSecond = -24 });
        glow.AddPicture("Glow", "ui/glow", light).Fill();
        return glow;
    }
}
