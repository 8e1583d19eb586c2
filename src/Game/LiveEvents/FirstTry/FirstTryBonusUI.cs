using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

/// <summary>What winning on the first try has added. The amounts count up when the player turns to them.</summary>
public sealed class FirstTryBonusUI : LevelCompleteScorePageItemUI
{
    private const float AppearSeconds = 0.5f;
    private const float CountSeconds = 1;

    private readonly List<(Label Label, int Amount)> m_amounts = [];

    public void InitAmounts(LevelPayout payout, bool isLeague)
    {
        Dress("TID_FIRST_TRY_REWARD", hasCoin: false, hasFeather: false);
        var bonus = payout.firstTryRewardInfo;
        if (bonus is not { isAffectCoin: false })
            Add("icons/coin", payout.bonusCoin);
        if (isLeague && bonus is not { isAffectFeather: false })
            Add("icons/campaign_token", payout.bonusFeather);
        foreach (var tokens in payout.tokens.Where(static tokens => tokens.Bonus > 0))
            Add(tokens.Picture, tokens.Bonus);
    }

    public override void OnTurnedTo()
    {
        Object.Transform.SetScale(0.8f);
        Object.ScaleTo(1, AppearSeconds).SetEase(Ease.OutBack);
        foreach (var (label, amount) in m_amounts)
        {
            label.Object.StopTweens();
            World.Tweens.Value(label.Object, 0, amount, CountSeconds, shown => Write(label, (int)shown));
        }
    }

    private void Add(string? picture, int amount)
    {
        var label = AddItem(picture);
        Write(label, amount);
        m_amounts.Add((label, amount));
    }
}
