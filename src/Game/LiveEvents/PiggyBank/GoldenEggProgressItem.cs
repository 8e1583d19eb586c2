using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>One of the banks on the way to the golden egg, whole or broken.</summary>
public sealed class GoldenEggProgressItem : Component
{
    private Picture m_iconPig = null!;

    public static GoldenEggProgressItem AddTo(SceneObject parent, string name)
    {
        var picture = parent.AddPicture(name, "piggybank/piggybank_progress_normal").Sized(120, 110);
        return picture.Object.Add(new GoldenEggProgressItem { m_iconPig = picture });
    }

    public void Populate(bool isBroken) =>
        m_iconPig.Sprite = Pictures.Get(isBroken ? "piggybank/piggybank_progress_broken" : "piggybank/piggybank_progress_normal");
}
