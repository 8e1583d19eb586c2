namespace Plumora.Game.Island;

/// <summary>Something in a room that answers a tap in its own way. Its collider lies on the layer of decorations or hatchlings.</summary>
public interface ITappedInRoom
{
    void OnTapped();
}
