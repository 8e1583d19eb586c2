using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// One goal with what is left of it. It counts what the player sees arrive, which comes later than the rules know of it.
/// </summary>
public sealed partial class ObjectiveInfo : Component
{
    public enum ObjectiveType
    {
        Enemies = 0,
        Matchable = 1,
        Mud = 2,
        RescueFish = 3,
        Goo = 4,
        Mushroom = 5,
        Flower = 6,
        Static = 7,
        Blocker = 8,
        Lava = 9,
        Ice = 10,
        ClearAll = 11,
        ColoredLava = 12,
        Hero = 13,
        Heroes = 14,
        GemblockMarble = 15,
        GemblockMarbleAll = 16,
        Grass = 17,
        Boss = 18,
        BombNest = 19,
    }

    public ObjectiveType m_type;
    public int m_currentValue;
    public TileObject.Type m_tileObjectType;

    public bool IsCompleted => m_currentValue == 0;
    public ObjectiveType Type => m_type;
    public TileObject.Type MatchableType => m_tileObjectType;

    /// <summary>Where the splash's icon flies to.</summary>
    public Transform? AnimatedPivot => m_animatedPivot?.Transform;

    public GoalLook Look { get; private set; } = null!;

    private static List<ILevelObjective> Objectives => LevelManager.Instance?.LevelWinCondition?.GetObjectives() ?? [];

    /// <summary>Its count is seen when the splash's icon has arrived, or at the first change.</summary>
    public void Init(ObjectiveType kind, GoalLook look, TileObject.Type type)
    {
        m_type = kind;
        m_tileObjectType = type;
        Look = look;
        ShowIcon();
        m_currentValue = CalcCurrentValue();
        m_counter.Text = m_currentValue.ToString();
        m_checkbox.SetActive(false);
    }

    /// <summary>What the rules still ask for.</summary>
    public int CalcCurrentValue()
    {
        int value = 0;
        foreach (var objective in Objectives)
        {
            if (Covers(objective))
                value += Math.Max(0, objective.GetRemainingCount());
        }

        return value;
    }

    /// <summary>The splash's icon has arrived. A quick hand may have moved already: what that reached is counted when it is seen.</summary>
    public void Swing() => RefreshValue(m_currentValue, false);

    public void RefreshValue(int value, bool isIncreased)
    {
        m_currentValue = value;
        ShowValue(isIncreased);
        // The rules decide; they may still ask for something that this counter has seen too early.
        if (value == 0 && GameHUD.Instance?.m_objectivesPanel is { IsAllObjectivesCompleted: true }
            && LevelManager.Instance is { LevelWinCondition.IsGameWon: true, m_winningSequence.HasStarted: false } level)
        {
            GameEvents.Handler.GameCompleted();
            level.m_winningSequence.StartWinningSequence();
        }
    }

    /// <summary>Corrects the count to the rules' own, once nothing is on its way any more.</summary>
    public void Sync()
    {
        int value = CalcCurrentValue();
        if (value != m_currentValue)
            RefreshValue(value, value > m_currentValue);
    }

    protected override void OnCreate()
    {
        Dress();
        EventManager.ConnectFor(this, Events.LevelRestarted, HideCount);
        EventManager.ConnectFor<TileObjectViewDestroyedEvent>(this, OnTileObjectViewDestroyed);
        EventManager.ConnectFor<TileObjectViewChangedEvent>(this, OnTileObjectViewChanged);
        EventManager.ConnectFor<TileObjectViewCreatedEvent>(this, OnTileObjectViewCreated);
        EventManager.ConnectFor<TileViewDestroyedEvent>(this, OnTileViewDestroyed);
        EventManager.ConnectFor<TileViewChangedEvent>(this, OnTileViewChanged);
        EventManager.ConnectFor<HeroLaunchedEvent>(this, OnHeroLaunched);
        EventManager.ConnectFor<HeroDisposedEvent>(this, OnHeroDisposed);
    }

    private bool Covers(ILevelObjective objective)
    {
        var type = objective.GetRequiredTileObjectType();
        switch (objective.GetRequiredTileObjectGroupType())
        {
            case LevelObjective.ObjectiveGroupType.Ice:
                return m_type == ObjectiveType.Ice;
            case LevelObjective.ObjectiveGroupType.Lava:
                return m_type == ObjectiveType.Lava && m_tileObjectType == TileObject.Type.Empty;
            case LevelObjective.ObjectiveGroupType.Blocker:
                return m_type == ObjectiveType.Blocker;
            case LevelObjective.ObjectiveGroupType.Heroes:
                return m_type == ObjectiveType.Heroes;
            case LevelObjective.ObjectiveGroupType.GemblockMarbles:
                return m_type == ObjectiveType.GemblockMarbleAll;
        }

        return m_type switch
        {
            ObjectiveType.Enemies => TileObject.IsEnemyType(type),
            ObjectiveType.BombNest => type == TileObject.Type.BombNest,
            ObjectiveType.Mushroom => type == TileObject.Type.StaticMushroom,
            ObjectiveType.Flower => type == TileObject.Type.StaticFlower,
            ObjectiveType.RescueFish => type == TileObject.Type.Fish,
            ObjectiveType.Goo => type == TileObject.Type.Static11 || objective.IsGooRequired,
            ObjectiveType.Mud => GridTile.IsMud(objective.GetRequiredGridTileType()),
            ObjectiveType.Grass => GridTile.IsGrass(objective.GetRequiredGridTileType()),
            ObjectiveType.ColoredLava => TileObject.IsColoredLava(type),
            _ => type != TileObject.Type.Empty && type == m_tileObjectType && !objective.IsGooRequired,
        };
    }

    private void OnTileObjectViewDestroyed(TileObjectViewDestroyedEvent gone)
    {
        var type = gone.tileObjectType;
        Count(m_type switch
        {
            ObjectiveType.Goo => gone.wasInGoo || type == TileObject.Type.Static11,
            ObjectiveType.Ice => gone.wasInIce,
            ObjectiveType.Blocker => TileObject.IsMovableBlocker(type),
            ObjectiveType.Lava => TileObject.IsLavaType(type),
            ObjectiveType.Enemies => TileObject.IsEnemyType(type),
            ObjectiveType.RescueFish => type == TileObject.Type.Fish,
            ObjectiveType.Mushroom => type == TileObject.Type.StaticMushroom,
            ObjectiveType.Flower => type == TileObject.Type.StaticFlower,
            ObjectiveType.ColoredLava => TileObject.IsColoredLava(type),
            ObjectiveType.GemblockMarbleAll => TileObject.IsGemblockMarble(type),
            ObjectiveType.BombNest => type == TileObject.Type.BombNest,
            ObjectiveType.Matchable or ObjectiveType.Static or ObjectiveType.GemblockMarble or ObjectiveType.Boss => type == m_tileObjectType,
            _ => false,
        }, isTold: true);
    }

    private void OnTileObjectViewChanged(TileObjectViewChangedEvent changed) => Count(changed.wasInIce
        && (m_type == ObjectiveType.Ice
            || m_type == ObjectiveType.Matchable && TileObject.IsMatchableInIceType(m_tileObjectType)
            && changed.tileObjectType == TileObjectFactory.ConvertTileObjectType(m_tileObjectType)));

    private void OnTileObjectViewCreated(TileObjectViewCreatedEvent created)
    {
        if (m_type == ObjectiveType.Mushroom && created is { IsInitialCreation: true, tileObjectType: TileObject.Type.StaticMushroom })
            RefreshValue(m_currentValue + 1, true);
        else if (IsMarbleAskedFor(created.tileObjectType) && CalcCurrentValue() is var value && value > m_currentValue)
            RefreshValue(value, true);
    }

    /// <summary>Some levels drop marbles that then have to go, too.</summary>
    private bool IsMarbleAskedFor(TileObject.Type type) => LevelManager.Instance is { m_gridView.IsInitialized: true }
        && TileObject.IsGemblockMarble(type) && (m_type == ObjectiveType.GemblockMarbleAll || type == m_tileObjectType);

    private void OnTileViewDestroyed(TileViewDestroyedEvent gone) => Count(m_type == ObjectiveType.Mud && GridTile.IsMud(gone.tileType));

    private void OnTileViewChanged(TileViewChangedEvent changed) => Count(m_type == ObjectiveType.Grass && GridTile.IsGrass(changed.tileType));

    private void OnHeroLaunched(HeroLaunchedEvent hero) => Count(IsHeroCounted(hero.tileObjectType), isTold: true);

    private void OnHeroDisposed(HeroDisposedEvent hero) => Count(IsHeroCounted(hero.tileObjectType), isTold: true);

    private bool IsHeroCounted(TileObject.Type type) =>
        m_type == ObjectiveType.Heroes || m_type == ObjectiveType.Hero && type == m_tileObjectType;

    /// <summary>One less; never less than the rules still ask for, since some things are told of twice.</summary>
    private void Count(bool isCounted, bool isTold = false)
    {
        if (!isCounted || m_currentValue < 1 || m_type != ObjectiveType.Mushroom && m_currentValue <= CalcCurrentValue())
            return;
        if (isTold && m_currentValue == 1)
            AudioWrapper.Instance.PostEvent("ui_levelgoal_reached");
        RefreshValue(m_currentValue - 1, false);
    }
}
