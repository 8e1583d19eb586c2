using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class GeneratorFeature : Feature, IHasLevelWidgets
{
    public IEnumerable<Template> LevelWidgets => [new("Generator", static made => made.Add<GlintGeneratorIngameUI>(), isRect: true)];
}
