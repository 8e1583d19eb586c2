using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>Base of the popups that tell the final place, and hand over what it is worth. Who won nothing hears a kind word instead.</summary>
public abstract class PopupFinalPlace : PopupCompetitionReward
{
    private Label m_rankText = null!;

    protected int Rank { get; private set; }

    /// <summary>Stands where the rewards would be.</summary>
    protected SceneObject NoReward { get; private set; } = null!;

    public void UpdateModel(int rank, GachaGiftItem[] rewards)
    {
        Rank = rank;
        UpdateModel(rewards);
    }

    public override void DebugOpen()
    {
        UpdateModel(69, Samples);
        Open();
    }

    protected void AddPlace(SceneObject made, float comfortHeight)
    {
        m_rankText = made.AddText("Place", "", 60, Kit.Brown).Sized(840, 90).GrowingDown();
        NoReward = made.AddBox("No reward").Sized(840, comfortHeight).Hidden();
    }

    protected override void UpdateDisplay()
    {
        m_rankText.SetText("TID_SME_GP_END_POSITION", Rank);
        NoReward.SetActive(Rewards.Length == 0);
        base.UpdateDisplay();
    }
}
