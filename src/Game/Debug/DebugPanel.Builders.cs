using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>What the pages are made of.</summary>
public sealed partial class DebugPanel
{
    public SceneObject AddPanel(string name)
    {
        var page = m_tabPages.AddBox(name).Fill();
        for (int i = 0; i < 2; i++)
            AddColumn(page, i, "Column");
        AddChip(m_tabBar, name, s_tabColor, () => ActivateTab(page)).Sized(230, 84);
        return page;
    }

    public void ActivateTab(SceneObject tab)
    {
        foreach (var page in m_tabPages.Children)
            page.SetActive(page == tab);
    }

    public static SceneObject? GetPanelColumn(SceneObject panel, int index) => panel.FindChildRecursively("Column" + (index + 1));

    /// <summary>The function is asked all the time whether the button may be pressed, and may write on it what it likes.</summary>
    public static Button CreateButton(SceneObject column, string label, Action action, Func<Button, bool>? isInteractive = null)
    {
        var button = AddChip(column, label, column.Name.StartsWith("Popup", StringComparison.Ordinal) ? s_popupColor : s_toolColor, action);
        button.Object.Add(new ButtonInteractivity { m_IsInteractiveFunc = isInteractive });
        return button;
    }

    /// <summary>Typing the hot key presses the button while the panel is open.</summary>
    public Button AddButton(
        SceneObject panel, string label, Action action, Func<Button, bool>? isInteractive = null, bool isLeftColumn = true, char hotKeyChar = '\0')
    {
        if (hotKeyChar != '\0')
            label = $"({hotKeyChar}) {label}";
        var button = CreateButton(Column(panel, isLeftColumn), label, action, isInteractive);
        if (hotKeyChar != '\0')
            m_hotKeyButtons[hotKeyChar] = button;
        return button;
    }

    /// <summary>Only a tester's tap calls back. The other callback may set the switch anew each time the page is shown.</summary>
    public Switch AddToggle(
        SceneObject panel, string label, bool initialValue, Action<bool> onValueChanged, Func<bool>? onEnable = null, bool isLeftColumn = true)
    {
        var row = AddRow(Column(panel, isLeftColumn), label);
        var toggle = row.AddSwitch("Switch", initialValue).Anchor(1, 0.5f).At(-104, 2).Scaled(0.9f);
        bool isTold = false;
        if (onEnable != null)
        {
            row.Add(new OnEnableAction
            {
                Action = () =>
                {
                    isTold = true;
                    toggle.IsOn = onEnable();
                    isTold = false;
                },
            });
        }

        toggle.Changed += isOn =>
        {
            if (!isTold)
                onValueChanged(isOn);
        };
        return toggle;
    }

    /// <summary>Calls back with the text when the tester has finished writing.</summary>
    public TextField AddInputButton(SceneObject panel, string label, string initValue, Action<string> onInput, bool isLeftColumn = false)
    {
        var row = AddRow(Column(panel, isLeftColumn), label);
        var field = row.AddTextField("Field", initValue, 36).Span(0.54f, 0, 1, 1, 0, 6, 8, 2);
        field.FocusChanged += isWriting =>
        {
            if (!isWriting)
                onInput(field.Text);
        };
        return field;
    }

    public static Label AddInfo(SceneObject panel, string initialText, bool isLeftColumn = true)
    {
        var box = Column(panel, isLeftColumn).AddPicture("Info", "ui/chip", s_toolColor).Sized(400, 92).Object;
        var label = box.AddLabel("Text", initialText, 30, Kit.Brown).Fill(20, 14, 20, 14);
        label.Align = TextAlign.TopLeft;
        box.Add(new FitToText { Label = label, FitWidth = false, Margin = new Vector2(40, 36) });
        return label;
    }

    private static SceneObject Column(SceneObject panel, bool isLeft) => GetPanelColumn(panel, isLeft ? 0 : 1)!;
}
