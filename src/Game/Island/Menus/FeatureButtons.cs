using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>
/// The buttons that features bring, in two columns and beside the play button. The island and the scenes of quests show the same
/// ones, but for those that stay at home.
/// </summary>
public sealed class FeatureButtons : Component
{
    private const float ColumnWidth = 170;
    private const float ColumnTop = 360;
    private const float ColumnBottom = 520;

    private readonly List<(IslandButton Button, SceneObject Shown)> m_buttons = [];
    private readonly List<ScrollViewAutoEnable> m_columns = [];
    private readonly List<Routine> m_arrivals = [];

    private SceneObject m_events = null!;
    private SceneObject m_offers = null!;
    private SceneObject m_menu = null!;

    /// <param name="host">Keeps them up to date, also while they are hidden together with the rest of the interface.</param>
    /// <param name="hud">What they stand on.</param>
    public static FeatureButtons AddTo(SceneObject host, SceneObject hud, bool isHome)
    {
        var made = host.Add<FeatureButtons>();
        var sides = SpanWindow.AddTo(hud, "Sides");
        made.m_events = made.AddColumn(sides, "Events", 0);
        made.m_offers = made.AddColumn(sides, "Offers", 1);
        made.m_menu = sides.AddBox("Menu").Anchor(0, 0).At(240, 150).Sized(0, 0);
        foreach (var button in Features.Of<IHasIslandButtons>().SelectMany(static feature => feature.IslandButtons))
        {
            if (isHome || !button.StaysAtHome)
                made.m_buttons.Add((button, button.Template.Make(made.PlaceOf(button.Where)).Hidden()));
        }

        return made;
    }

    public SceneObject PlaceOf(IslandButton.Place where) => where switch
    {
        IslandButton.Place.Events => m_events,
        IslandButton.Place.Offers => m_offers,
        _ => m_menu,
    };

    /// <summary>A feature's button by its class, also while it is hidden.</summary>
    public T? Find<T>() where T : Component =>
        m_buttons.Select(static button => button.Shown.GetBelow<T>(includeHidden: true)).FirstOrDefault(static found => found != null);

    /// <summary>Some still show what the last level has brought.</summary>
    public bool IsArriving => m_arrivals.Exists(static arrival => arrival.IsRunning);

    /// <summary>Each shows what the level that the player comes from has brought for it, all at once.</summary>
    public void Arrive()
    {
        m_arrivals.RemoveAll(static arrival => !arrival.IsRunning);
        foreach (var (button, shown) in m_buttons)
            m_arrivals.Add(StartRoutine(Arrive(button, shown)));
    }

    protected override void OnFirstRun() => StartRoutine(KeepUpdated());

    /// <summary>Touches wait only for what can be seen: a button that stays away keeps nobody.</summary>
    private static IEnumerator Arrive(IslandButton button, SceneObject shown)
    {
        if (button.Arrival?.Invoke(shown) is not { } arrival)
            yield break;
        while (shown is { IsAlive: true, IsActive: false })
        {
            if (!button.IsWanted())
                yield break;
            yield return null;
        }

        if (!shown.IsAlive)
            yield break;
        using (new InputHold())
            yield return PopupManager.Instance!.StartRoutine(arrival);
    }

    private IEnumerator KeepUpdated()
    {
        while (true)
        {
            foreach (var (button, shown) in m_buttons)
                shown.SetActive(button.IsWanted());
            foreach (var column in m_columns)
                column.CheckAutoEnable();
            yield return Wait.Seconds(1);
        }
    }

    private SceneObject AddColumn(SceneObject hud, string name, float side)
    {
        var view = hud.AddScroll(name).Span(side, 0, side, 1, -side * ColumnWidth, ColumnBottom, -(1 - side) * ColumnWidth, ColumnTop);
        var content = view.Content.Object;
        content.Add(new LineLayout { IsColumn = true, FitHeight = true, Spacing = new Vector2(8), Padding = new Vector4(0, 20, 0, 20) });
        m_columns.Add(view.Object.Add(new ScrollViewAutoEnable { m_scrollview = view, m_scrollviewRect = view.Rect, m_scrollviewContentRect = view.Content }));
        ScrollViewMore.AddTo(view);
        return content;
    }
}
