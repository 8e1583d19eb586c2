using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>What all scenes of quests have in common: the chest, the hatchling's jumps, and the end when the time is over.</summary>
public abstract class QuestSceneController : Component
{
    public const float JumpAnimationDuration = 0.6f;

    private const float JumpHeight = 1.3f;

    public QuestIslandUI m_ui = null!;

    /// <summary>Its first child is where the hatchling lands, and the second child of that is where the way to the chest ends.</summary>
    public SceneObject m_chestParent = null!;

    public EventIslandHatchling m_eventHatchling = null!;

    /// <summary>How high a jump is at each moment.</summary>
    public Curve m_jumpCurve = new((0, 0), (0.5f, 1), (1, 0));

    private SceneObject? m_chestInstance;

    /// <summary>The quest that is played here.</summary>
    public CompleteLevelsQuest? ActiveQuest { get; protected set; }

    public SceneObject? ChestInstance => m_chestInstance;

    public virtual ChestType ChestType => QuestManager.Instance?.CurrentCampaignData switch
    {
        null => ChestType.Event,
        { IsOffSeason: true } => ChestType.OffSeasonStandard,
        _ => ChestType.SeasonStandard,
    };

    private protected static PopupManager Popups => PopupManager.Instance!;

    /// <summary>The quest's rewards have been seen.</summary>
    public virtual void OnAfterRewardingCompleted(GachaGiftItem[] items, GachaGiftItem[] extraItems) => m_ui.ExitScene(showHub: true);

    /// <summary>The player is about to leave by a button.</summary>
    public virtual void CleanUp()
    {
    }

    public void SetupChest()
    {
        var chest = m_chestInstance = (GameData.Instance?.GetChestData(ChestType)?.templateInRoom ?? QuestChests.InRoom(ChestType)).Copy(m_chestParent);
        chest.Transform.LocalPosition = Vector3.Zero;
        chest.Transform.LocalAngles = new Vector3(QuestScenery.LookDown, 0, 0);
        QuestChest.AddTo(chest);
        var tappable = chest.GetBelow<IslandTappableObjectController>(includeHidden: true)!;
        tappable.ScaleOnTap = true;
        tappable.OnTapEvent += m_ui.OnChestTapped;
    }

    public IEnumerator AnimateJumpFromTo(Vector3 from, Vector3 to)
    {
        m_eventHatchling.PlayJumpAnimation();
        for (float time = 0; time < JumpAnimationDuration; time += World.Time.Delta)
        {
            float part = time / JumpAnimationDuration;
            m_eventHatchling.Transform.LocalPosition = Vector3.Lerp(from, to, part) + new Vector3(0, m_jumpCurve.Evaluate(part) * JumpHeight, 0);
            yield return null;
        }

        m_eventHatchling.Transform.LocalPosition = to;
    }

    /// <summary>A campaign tells its end by itself, so only quests outside of one are watched.</summary>
    public IEnumerator ExpireCheck()
    {
        if (QuestManager.Instance is { IsCurrentCampaignRunning: true })
            yield break;
        while (ActiveQuest is not { IsExpired: true } || m_ui.IsRewarding)
            yield return Wait.Seconds(1);
        yield return CoEnd();
    }

    /// <summary>Whatever stands before the player makes way for the news.</summary>
    protected IEnumerator CoEnd()
    {
        Popups.CloseAllPopups();
        Popups.ChestUnboxer.Cleanup();
        while (Popups.IsAnyPopupOpen || Popups.IsAnyOverlayOpen)
            yield return null;
        yield return m_ui.CoLeaveExpired(ActiveQuest);
    }

    /// <summary>Nobody should lose a row on one life, or look for keys, without knowing.</summary>
    protected void Explain(CompleteLevelsQuest quest) =>
        m_ui.ExplainQuest(Localizer.Localize(quest.NameTextId), StringUtils.Format(Localizer.Localize(quest.RuleTextId), quest.Goal));

    protected override void OnCreate() => SetupChest();
}
