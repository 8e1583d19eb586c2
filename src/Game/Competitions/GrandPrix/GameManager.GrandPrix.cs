namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public int GrandPrixPointCollected { get; set; }
}
