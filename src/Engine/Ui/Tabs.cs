namespace Plumora.Engine;

/// <summary>Buttons side by side, of which one is chosen: its page is shown and those of the others are hidden.</summary>
public sealed class Tabs : Component
{
    private readonly List<(Button Button, SceneObject? Page)> m_tabs = [];

    /// <summary>The picture that the chosen button wears; without it, the buttons look alike.</summary>
    public string? ChosenLook { get; set; }

    public string? OtherLook { get; set; }

    /// <summary>-1 while there is none.</summary>
    public int Chosen { get; private set; } = -1;

    /// <summary>Told with the tab that was left and the one that is shown now.</summary>
    public event Action<int, int>? Changed;

    /// <summary>The first one is chosen until another is. Several may share a page.</summary>
    public Tabs AddTab(Button button, SceneObject? page)
    {
        int index = m_tabs.Count;
        m_tabs.Add((button, page));
        button.Clicked += () => Choose(index);
        if (Chosen < 0)
            Chosen = index;
        Show();
        return this;
    }

    /// <summary>Nothing happens when the tab is chosen already or isn't there.</summary>
    public void Choose(int index)
    {
        if (index == Chosen || index < 0 || index >= m_tabs.Count)
            return;
        int left = Chosen;
        Chosen = index;
        Show();
        Changed?.Invoke(left, index);
    }

    private void Show()
    {
        var shown = m_tabs[Chosen].Page;
        for (int i = 0; i < m_tabs.Count; i++)
        {
            var (button, page) = m_tabs[i];
            if (page != shown)
                page?.SetActive(false);
            if ((i == Chosen ? ChosenLook : OtherLook) is { } look)
                button.Wear(look);
        }

        shown?.SetActive(true);
    }
}
