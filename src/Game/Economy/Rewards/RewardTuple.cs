using Plumora.Engine;
using srv;

namespace Plumora.Game.Economy;

/// <summary>A shown reward: its view, and what it stands for. Only the message of an empty chest stands for nothing.</summary>
public sealed class RewardTuple(SceneObject go, GachaGiftItem? data)
{
    public SceneObject go = go;
    public GachaGiftItem? data = data;
}
