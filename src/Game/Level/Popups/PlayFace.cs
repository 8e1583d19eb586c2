using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>A button that starts a level shows how hard it will be.</summary>
public static class PlayFace
{
    public const string Normal = "levelRoad/play";

    private const string Hard = "levelRoad/play_hard";
    private const string Extreme = "levelRoad/play_extreme";

    public static void WearFaceOf(this Button button, Label number, LevelDifficultyGroups difficulty)
    {
        var (face, outline) = difficulty switch
        {
            LevelDifficultyGroups.Nightmare => (Extreme, "4A2279"),
            LevelDifficultyGroups.Extreme => (Hard, "8F3A18"),
            _ => (Normal, "2F6F20"),
        };
        button.Wear(face);
        number.OutlineColor = Color.FromHex(outline);
    }
}
