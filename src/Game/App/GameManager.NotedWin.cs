using System.Text.Json;
using Plumora.Board;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>A win outlives a window that is closed during its party.</summary>
public sealed partial class GameManager
{
    private const string NotedWinKey = "NotedWin";

    public void NoteWin(WonLevel win) => UserPrefs.Instance?.SetString(NotedWinKey, JsonSerializer.Serialize(win, Records.Plain));

    /// <summary>Books what is noted, once: after the party, on quitting, or at the next start.</summary>
    public void BookNotedWin()
    {
        if (UserPrefs.Instance is not { } prefs || Inventory.Instance is not { } inventory
            || ReadWin(prefs.GetString(NotedWinKey)) is not { } win)
        {
            return;
        }

        var now = (CurrentGamePlayMode, LastGamePlayMode, m_currentLevelIndex, LevelNotes);
        (CurrentGamePlayMode, LastGamePlayMode, m_currentLevelIndex, LevelNotes) = (win.mode, win.mode, win.levelIndex, win.notes);
        inventory.AddLives(win.lives, true);
        HandleLevelCompleted(win.totalCoins, win.campaignTokens, win.collectEventTokens, win.raidTokens, win.bingoTokens, false);
        (CurrentGamePlayMode, LastGamePlayMode, m_currentLevelIndex, LevelNotes) = now;

        // In one file with what it brought, so that neither is ever there without the other.
        prefs.DeleteKey(NotedWinKey);
        inventory.Save();
        prefs.Save();
    }

    private static WonLevel? ReadWin(string text)
    {
        if (text.Length == 0)
            return null;
        try
        {
            return JsonSerializer.Deserialize<WonLevel>(text, Records.Plain);
        }
        catch (JsonException fault)
        {
            Log.Error("GameManager :: a noted win can't be read: " + fault.Message);
            return null;
        }
    }
}
