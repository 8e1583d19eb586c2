using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public abstract partial class PopupCompetitionReward
{
    private RewardRows m_rows = null!;

    /// <param name="addAbove">What stands over the rewards, in the popup's column: the place, a trophy.</param>
    protected void Dress(string titleId, Action<SceneObject> addAbove)
    {
        this.ComesFromBelow();
        var made = Object.DressPopup(1000, 56, top: 150);
        addAbove(made);
        m_rows = RewardRows.AddTo(made, OnButtonClaim);
        made.AddTitle(titleId, 720);
    }
}
