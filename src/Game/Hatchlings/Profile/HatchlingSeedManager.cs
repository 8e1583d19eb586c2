using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Packs a hatchling, its outfit and that outfit's level into the one number by which others see the player.</summary>
public sealed partial class HatchlingSeedManager : SceneSingleton<HatchlingSeedManager, SingletonPolicyDontDestroy>
{
    public static int GetHatchlingSeedFromAvatarSeed(int avatarSeed) => avatarSeed % 10000;

    public int CalculateAvatarSeed(int hatchlingNumber) => hatchlingNumber;

    public void UpdateAvatar(int nameSeed, int avatarSeed) { }
}
