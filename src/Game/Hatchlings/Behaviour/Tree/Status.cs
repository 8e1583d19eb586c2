namespace GameBT;

public enum Status
{
    /// <summary>Never run, or reset.</summary>
    Invalid = 0,
    Success = 1,
    Failure = 2,
    Running = 3,
    Aborted = 4,
}
