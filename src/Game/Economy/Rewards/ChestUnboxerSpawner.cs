using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>Makes reward presenters from their template.</summary>
public sealed class ChestUnboxerSpawner : Component
{
    public Template Template { get; set; } = ChestUnboxer.Template;

    /// <summary>A new presenter in front of the parent's other children; without a parent, beside this spawner.</summary>
    public ChestUnboxer Setup(SceneObject? parent)
    {
        var copy = Template.Copy(parent ?? Object.Parent);
        copy.MakeLast();
        return copy.GetBelow<ChestUnboxer>(includeHidden: true)!;
    }
}
