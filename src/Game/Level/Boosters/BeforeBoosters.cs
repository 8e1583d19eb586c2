using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Scenery where the boosters stand: there as long as a level has none. It stays from one level to the next.</summary>
public sealed class BeforeBoosters : Component
{
    protected override void OnEnabled()
    {
        foreach (var thing in Object.Children)
            thing.SetActive(BoosterRow.IsEmpty);
    }
}
