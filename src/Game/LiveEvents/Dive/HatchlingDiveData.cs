using Plumora.Game.LiveEvents;

namespace srv;

public class HatchlingDiveData
{
    public string id = "";
    public long startTime;
    public long endTime;
    public int progress;
    public string[] levelNames = [];
    public int[] smallChestLevelIndexes = [];
    public bool[] smallChestClaimed = [];
    public bool grandChestClaimed;
    public int lastLevelAttempt;

    public bool IsClearAll => progress >= levelNames.Length;

    public string GetLevelName() => levelNames[Math.Min(progress, levelNames.Length - 1)];

    /// <summary>Progress may equal the number of levels: all are cleared then, and one more step goes back to the last.</summary>
    public void UnlockNextLevel()
    {
        progress++;
        if (progress > levelNames.Length)
            progress = levelNames.Length - 1;
    }

    public DiveSmallChestData? GetSmallChestInfo(int levelIndex)
    {
        int at = Array.IndexOf(smallChestLevelIndexes, levelIndex + 1);
        return at < 0 ? null : new DiveSmallChestData(levelIndex + 1, at < smallChestClaimed.Length && smallChestClaimed[at]);
    }

    /// <summary>The level of the first reached chest that waits to be claimed, -1 when none does.</summary>
    public int GetUnclaimChest()
    {
        for (int i = 0; i < Math.Min(smallChestLevelIndexes.Length, smallChestClaimed.Length); i++)
        {
            if (smallChestLevelIndexes[i] <= progress && !smallChestClaimed[i])
                return smallChestLevelIndexes[i];
        }

        return -1;
    }
}
