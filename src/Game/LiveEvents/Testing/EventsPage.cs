/*
 * Builds a page with a button for each event name and one for "all", which ask the server to
 * switch events through four modes in turn. Build makes the answer label, the minutes input and
 * the buttons, then lets each IHasEventTools feature add its own controls. Switch remembers in
 * m_next how far each name has come.
 */
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Where testers begin and end events for themselves.</summary>
internal sealed class EventsPage(DebugPanel panel, SceneObject page)
{
    private const int FirstMinutes = 60;

    /// <summary>
    /// Name is what the tester reads and Mode what the request carries; their order here is the
    /// order of the presses.
    /// </summary>
    private static readonly (string Name, string Mode)[] s_ways = [("on", "on"), ("ends in a minute", "end"), ("off", "off"), ("by the calendar", "calendar")];

    private readonly Dictionary<string, int> m_next = [];
    private int m_minutes = FirstMinutes;
    private Label m_answer = null!;

    public void Build()
    {
        m_answer = DebugPanel.AddInfo(page, "Each press: on, ending, off, by the calendar", isLeftColumn: false);
        // Text that isn't a whole number leaves the last good value in force.
        panel.AddInputButton(page, "Minutes", FirstMinutes.ToString(System.Globalization.CultureInfo.InvariantCulture), text => m_minutes = int.TryParse(text, out int minutes) ? minutes : m_minutes);
        foreach (string name in EventRecords.Kinds.Select(static kind => kind.Type.ToString())
            .Concat(Features.Of<IHasEventTools>().Select(static tools => tools.EventName).OfType<string>()).Append("all"))
        {
            panel.AddButton(page, name, () => Switch(name), static _ => GameClient.Instance != null);
        }

        foreach (var tools in Features.Of<IHasEventTools>())
            tools.AddTools(panel, page);
    }

    private void Switch(string name)
    {
        var (said, mode) = s_ways[m_next.GetValueOrDefault(name)];
        // The place moves on before the answer comes, so a failed request uses up its turn too. It
        // runs 0, 1, 2, 3 and back to 0, separately for each name.
        m_next[name] = (m_next.GetValueOrDefault(name) + 1) % s_ways.Length;
        m_answer.Text = $"{name}: …";
        GameClient.Instance!.DebugSwitchEvents(name, mode, m_minutes, (error, _) =>
            m_answer.Text = error == GameRequestError.NoError ? $"{name}: {said}" : $"{name}: {error}");
    }
}
