/*
 * Builds and drives one entry of the reward row: a chest, a small drawing of the shape that wins
 * it, a tooltip, a glow and a tick. The template's factory creates the parts and fills the private
 * fields, so they are set before SetupPattern runs. SetupPattern then gives the entry its shape
 * and clears glow and tick; the Show and Set methods change the rest. PopupMiniEventBingo reads
 * Pattern and SkinName when it claims the chest.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A chest and the shape that opens it.</summary>
public sealed class BingoReward : Component
{
    public const float Width = 194;
    public const float Height = 284;

    private const float ShapeSide = 98;
    /// <summary>
    /// Side of a five-cell drawing at the tile's full 128. Scaled by 98 / 640, about 0.153, a tile
    /// comes out 19.6 wide.
    /// </summary>
    private const float CellsSide = 5 * 128;

    private readonly List<bool[]> m_patterns = [];
    private EventChest m_chest = null!;
    private SceneObject m_tick = null!;
    private SceneObject m_glow = null!;
    private BingoGrid m_rewardPattern = null!;
    private UITooltipSpawner m_tooltip = null!;
    private Routine? m_patternCycle;

    public static Template Template { get; } = new("Reward", static made =>
    {
        made.Sized(Width, Height);
        var reward = made.Add<BingoReward>();
        var glow = made.AddPicture("Glow", "ui/rays", Color.FromHex("FFE38C")).At(0, 56).Sized(300, 300).Hidden();
        glow.Object.Add(new Spin { DegreesPerSecond = -40 });
        reward.m_glow = glow.Object;
        var shape = made.AddButton("Shape", "bingo/shape_card", reward.OnRewardTapped).At(0, -88).Sized(128, 128);
        reward.m_rewardPattern = shape.Content!.Object.AddBox("Cells").Sized(0, 0).Scaled(ShapeSide / CellsSide).Add(new BingoGrid { m_bingoTile = BingoTile.Spot });
        reward.m_tooltip = shape.Object.Add(new UITooltipSpawner
        {
            IsInFront = true, m_openDirection = UITooltipItem.OpenDirection.Down, m_tooltipWidth = 460, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 44, m_tailScale = 0.8f,
        });
        reward.m_chest = EventChest.AddTo(made, "Chest", 164, UITooltipItem.OpenDirection.Down).At(0, 70);
        reward.m_tick = made.AddPicture("Tick", "ui/check").Sized(92, 92).At(50, -62).Hidden().Object;
    }, isRect: true);

    public QuestConfig.BingoPattern Pattern { get; private set; }

    /// <summary>Of the chest that is shown.</summary>
    public string SkinName => m_chest.SkinName;

    public void SetupPattern(QuestConfig.BingoPattern pattern)
    {
        // The old cycle stops before the list is cleared: it divides by the list's count, which
        // would be zero.
        m_patternCycle?.Stop();
        m_rewardPattern.DestroyGrid();
        m_patterns.Clear();
        m_patterns.AddRange(MiniEventManager.Instance?.BingoLogic?.PatternList(pattern) ?? []);
        // PatternList is empty for shapes such as Box2 that count wherever they lie.
        m_tooltip.TooltipTID = m_patterns.Count == 0 ? "TID_BINGO_TOOLTIP_PATTERN_ANYWHERE" : "TID_BINGO_TOOLTIP_PATTERN_EXACT";
        m_tooltip.UpdateTooltip();
        // CycleDiagonal has two lists and alternates between them; CrossX has one and stands
        // still. With none, BingoShape supplies the drawing, if it knows the pattern.
        if (m_patterns.Count > 1)
        {
            m_patternCycle = StartRoutine(CoCyclePatterns());
        }
        else if (m_patterns.Count == 1)
        {
            m_rewardPattern.SpawnGrid();
            m_rewardPattern.ShowPattern(m_patterns[0]);
        }
        else if (BingoShape.Of(pattern) is { } shape)
        {
            m_rewardPattern.Spawn(shape);
        }

        Pattern = pattern;
        ShowGlow(false);
        ShowTick(false);
    }

    public void ShowChest(int index) => m_chest.Show(index);

    public void SetRewards(GachaGiftItem[] items) => m_chest.SetRewards(items);

    public void SetChestState(string animation, bool loop) => m_chest.Animate(animation, loop);

    public void ShowGlow(bool isShown) => m_glow.SetActive(isShown);

    public void ShowTick(bool isShown) => m_tick.SetActive(isShown);

    public void ShowPattern(bool isShown) => m_rewardPattern.Object.SetActive(isShown);

    public void OnRewardTapped()
    {
        // A won chest, marked by its tick, gives no tooltip.
        if (m_tick.ActiveSelf)
            return;
        Sounds.ButtonPress();
        m_tooltip.OpenTooltip();
    }

    /// <summary>
    /// Never ends by itself; SetupPattern stops it. With two lists i runs 0, 1, 0, 1, a second
    /// each.
    /// </summary>
    private IEnumerator CoCyclePatterns()
    {
        m_rewardPattern.SpawnGrid();
        for (int i = 0; ; i = (i + 1) % m_patterns.Count)
        {
            m_rewardPattern.ShowPattern(m_patterns[i]);
            yield return Wait.Seconds(1);
        }
    }
}
