using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class QuestsFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<QuestManager>()];
}
