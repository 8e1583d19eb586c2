using Plumora.Engine;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

/// <summary>Shows this week's stamp on the button that brings the postcard.</summary>
public sealed class PortfolioPromoButton : Component
{
    public List<Sprite> m_iconsToChange { get; init; } = [];

    public Picture? m_targetGraphic { get; init; }

    protected override void OnCreate()
    {
        int icon = Postcard.NumberAt(World.Time.UtcNow);
        if (icon < m_iconsToChange.Count && m_targetGraphic != null)
            m_targetGraphic.Sprite = m_iconsToChange[icon];
    }
}
