namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public int MicroMissonObjectiveValue { get; set; }

    /// <summary>Before the last win.</summary>
    public int MicroMissonLastProgress { get; set; }
}
