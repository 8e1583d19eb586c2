namespace Plumora.Board;

public class MushroomCluster
{
    public int GhostX => throw new NotImplementedException();
    public int GhostY => throw new NotImplementedException();
    public bool HasGhostMushroom => throw new NotImplementedException();

    /// <summary>Set by whoever shows the ghost, so that it is shown once.</summary>
    public bool HasShownGhostThisTurn { get; set; }
}
