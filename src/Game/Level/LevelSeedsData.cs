namespace Plumora.Game.Level;

public sealed partial class LevelManager
{
    /// <summary>The starts of a level that are known to be easy, middling or hard.</summary>
    public sealed class LevelSeedsData
    {
        public int levelNumber;
        public string levelName = "";
        public string levelHash = "";
        public long[] easy = [];
        public long[] medium = [];
        public long[] hard = [];
    }
}
