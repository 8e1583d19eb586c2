using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The plain list of all levels.</summary>
public sealed class PopupLevels : PopupBase
{
    private const int Columns = 5;

    private SceneObject m_levels = null!;
    private ScrollView m_scroll = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLevels>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(1000, top: 112, bottom: 70);
        popup.m_scroll = made.AddScroll("Levels").Sized(880, 1120);
        popup.m_levels = popup.m_scroll.Content.Object;
        popup.m_levels.Add(new GridLayout
        {
            CellSize = new Vector2(150, 156),
            Spacing = new Vector2(22),
            Padding = new Vector4(10, 16, 10, 16),
            Columns = Columns,
            FitHeight = true,
        });
        made.AddCloseButton(popup.OnCloseButtonPressed);
        made.AddTitle("TID_TITLE_LEVELS");
    });

    /// <summary>A level that ends behind the list has more to say.</summary>
    protected override void Tick()
    {
        base.Tick();
        if (IsOpened && LevelManager.Instance is { StateName: "WinningSequence" or "LevelFailed" })
            Close();
    }

    protected override void UpdateView()
    {
        var game = GameManager.Instance!;
        for (int i = m_levels.Children.Count - 1; i >= 0; i--)
            m_levels.Children[i].RemoveNow();
        for (int i = 0; i < game.LevelsCount; i++)
            AddLevel(i, i == game.m_currentLevelIndex);
    }

    private void AddLevel(int index, bool isCurrent)
    {
        var button = m_levels.AddButton("Level " + (index + 1), isCurrent ? "ui/button_round_green" : "ui/button_round", () => Leave(() => GameManager.Instance!.PlayLevel(index)));
        button.Content!.Object.AddLabel("Number", (index + 1).ToString(), 66, Kit.Cream).Fill(0, 14, 0, 0)
            .Outlined(Color.FromHex(isCurrent ? "3C7A24" : "245E92"), 7);
    }
}
