using System.Globalization;
using System.Text;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>Finds levels of the saga and of quests by their names and numbers.</summary>
public sealed partial class DebugPanel
{
    private const int MostLinesWhileWriting = 100;
    private const int MostLettersOfFilter = 20;

    private bool m_isFilterLevels;
    private string m_levelNameFilter = "";

    /// <summary>The number counts from 1. Of several words, all must be in the name.</summary>
    public static bool MatchLevelName(string name, string? search, int index)
    {
        if (string.IsNullOrEmpty(search))
            return false;
        return int.TryParse(search, CultureInfo.InvariantCulture, out int number) && number == index
            || search.Split(' ').All(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    public void ShowLevelFilter()
    {
        ClearLevelsPanel();
        var field = LevelColumn(true).AddTextField("LevelFilter").Sized(400, 84);
        AddGroupChip("Show", false, () => ShowFilteredLevels(field));
        var list = AddLevelPanelText("", true);
        field.Changed += _ => LevelFilterValueChanged(field, list);
        field.Submitted += _ => ShowFilteredLevels(field);
        AddArchiveText("LevelZipFileExists", Game.LevelZipFileExists, false);
        field.Focus(true);
    }

    public void ShowFilteredLevels(TextField field)
    {
        string search = field.Text;
        AddLevelsButtons();
        bool isLeft = true;
        foreach (var (isQuest, index, _) in FindLevels(search))
        {
            AddLevelButtonOf(isQuest, index, isLeft);
            isLeft = !isLeft;
        }
    }

    public static void LevelFilterValueChanged(TextField field, Label listText)
    {
        var lines = new StringBuilder();
        foreach (var (_, index, name) in FindLevels(field.Text).Take(MostLinesWhileWriting))
            lines.Append(index + 1).Append(". ").Append(name).Append('\n');
        listText.Text = lines.Length > 0 ? lines.ToString() : "No matches...";
    }

    /// <summary>A row for any page: its switch hides all buttons of levels whose words don't hold the text.</summary>
    public void AddLevelFilterToggle(SceneObject panel)
    {
        var (field, toggle) = AddSwitchedText(panel, "Filter levels", m_levelNameFilter, text =>
        {
            m_levelNameFilter = text;
            FilterLevels();
        });
        field.MaxLength = MostLettersOfFilter;
        toggle.Changed += isOn =>
        {
            m_isFilterLevels = isOn;
            FilterLevels();
        };
    }

    public void FilterLevels()
    {
        foreach (var entry in m_levelColumns.SelectMany(static column => column.Children).ToArray())
        {
            if (entry.Get<Button>() is { } button)
                entry.SetActive(!m_isFilterLevels || button.Content!.Object.GetBelow<Label>(includeHidden: true)!.Text.Contains(m_levelNameFilter, StringComparison.Ordinal));
        }
    }

    private static IEnumerable<(bool IsQuest, int Index, string Name)> FindLevels(string search) =>
        Enumerable.Range(0, NumSagaLevels()).Select(static index => (IsQuest: false, Index: index, Name: GetSagaLevelName(index)))
            .Concat(Enumerable.Range(0, NumQuestLevels()).Select(static index => (IsQuest: true, Index: index, Name: GetQuestLevelName(index))))
            .Where(level => MatchLevelName(level.Name, search, level.Index + 1));

    private void AddArchiveText(string name, bool exists, bool isLeft) => AddLevelPanelText($"{name}: {exists}", isLeft);
}
