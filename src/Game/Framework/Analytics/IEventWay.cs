namespace Plumora.Game.Framework;

/// <summary>Takes events out of the game. Maps are read at once, and filled anew afterwards.</summary>
public interface IEventWay : IPlace<IEventWay>
{
    void Log(string eventName, IReadOnlyDictionary<string, string> parameters);

    void LogMilestone(string eventName);

    void LogSocial(string eventName, float? valueToSum, IReadOnlyDictionary<string, string> parameters);
}
