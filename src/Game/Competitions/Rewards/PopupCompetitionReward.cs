using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Competitions;

/// <summary>
/// Hands over what a competition has brought: the gift for joining it, or what the final place is worth. All of it is the player's before
/// this opens; here they see it fly home.
/// </summary>
public abstract class PopupCompetitionReward : PopupRewards
{
    private Button m_great = null!;

    protected GachaGiftItem[] Rewards { get; private set; } = [];

    protected static GachaGiftItem[] Samples =>
    [
        Sample(ItemTypes.HardCoin, 1), Sample(ItemTypes.PreGameBoosterPyrraVexelThudra, 1),
        Sample(ItemTypes.UnlimitedLives, 120), Sample(ItemTypes.PreGameBoosterPyrraVexelThudraTemp, 30),
    ];

    /// <summary>Ends when the player has taken everything.</summary>
    public static IEnumerator CoShow<T>(Action<T> fill) where T : PopupCompetitionReward
    {
        if (PopupManager.Instance!.GetPopup<T>() is not { } popup)
            yield break;
        fill(popup);
        popup.Open();
        yield return popup.UntilClosed();
    }

    /// <summary>For the next opening.</summary>
    public void UpdateModel(GachaGiftItem[] rewards) => Rewards = rewards;

    public override void OnButtonClaim()
    {
        if (Rewards.Length > 0)
            Rows.Claim(Close);
        else
            Close();
    }

    public override void DebugOpen()
    {
        UpdateModel(Samples);
        Open();
    }

    /// <param name="addAbove">What stands over the rewards, in the popup's column: the place, a trophy.</param>
    protected void Dress(string titleId, Action<SceneObject> addAbove)
    {
        this.ComesFromBelow();
        var made = Object.DressPopup(1000, 56, top: 150);
        addAbove(made);
        AddRows(made);
        m_great = made.AddTextButton("Great", "TID_BTN_GREAT", OnButtonClaim, width: 480);
        made.AddTitle(titleId, 720);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        UpdateDisplay();
    }

    /// <summary>A place without a prize leaves no gap where the rewards would be, and a button that only closes.</summary>
    protected virtual void UpdateDisplay()
    {
        Rows.SetShown(Rewards.Length > 0);
        m_great.Object.SetActive(Rewards.Length == 0);
        if (Rewards.Length > 0)
            Rows.Show(Rewards);
    }

    private static GachaGiftItem Sample(ItemTypes type, int count) => new() { type = type, stringId = type.ToString(), count = count };
}
