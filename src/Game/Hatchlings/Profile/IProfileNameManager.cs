namespace Plumora.Game.Hatchlings;

/// <summary>Finds the name that a player shows to others.</summary>
public interface IProfileNameManager
{
    string GetProfileName(string userId);
}
