using Plumora.Engine;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    /// <summary>What a level looks like around its board.</summary>
    public sealed class GameThemeData
    {
        /// <summary>The room whose art the level uses, or "base".</summary>
        public string themeRoomID = "";

        public string ingameBackgroundName = "";

        /// <summary>None until it is loaded.</summary>
        public Template? ingameBackground;

        /// <summary>Survives the scenes, so that the next level finds it there.</summary>
        public SceneObject? ingameBackgroundInstance;

        public string ingameUiName = "";
    }
}
