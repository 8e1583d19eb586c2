using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>A granted reward as it is seen.</summary>
public interface IRewardItem
{
    /// <summary>Where it flies when it is taken.</summary>
    UIRect? FlyAwayTarget { get; set; }

    void ShowText(bool show);
}
