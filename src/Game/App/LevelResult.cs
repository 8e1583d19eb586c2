namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public enum LevelResult
    {
        Unknown = 0,
        Win = 1,
        Fail = 2,
        Quit = 3,
    }
}
