/*
 * Keeps for each counter the amount it is to reach and the amount it was last sent to, and runs
 * the written number from one to the other. The Refresh methods take the target from the
 * inventory, and the ForceAdd methods shift it without touching what the player owns.
 * CountTowardsTarget compares the two amounts and starts a routine that writes the steps between.
 * The life countdown and the outfit bonus have their own texts and are written separately.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Island;

/// <summary>Numbers run to where they are to be, and the bar tells what has changed.</summary>
public sealed partial class IslandStatusBar
{
    private const string ScoreLoopAudio = "ui_birdcoin_scoreloop";
    private const int MostCountedInOneSecond = 1000;

    private readonly float m_centerpieceTextDuration = 2;
    private readonly string m_outfitBonusGainAudio = "ui_opengift";
    private readonly Ease m_pulseEase = Ease.InBack;

    private Routine? m_centerpieceTextRoutine;
    /// <summary>
    /// How many upward counts are running. They share one loop sound, which starts with the first
    /// and stops with the last.
    /// </summary>
    private int m_countingUp;

    /// <summary>Where the coins' counter is, or counts to.</summary>
    public int CoinsToShow => m_coinsCounter.ActualAmount;

    public void RefreshCoinsCount() => Refresh(m_coinsCounter, Inventory.Instance!.GetBirdCoins());

    public void RefreshGemsCount() => Refresh(m_gemsCounter, Inventory.Instance!.GetHardCoins());

    public void RefreshCraftCount() => Refresh(m_craftCounter, Inventory.Instance!.GetCraftingToken());

    public void RefreshOutfitBonusCount()
    {
        CounterUpdateSuspended = false;
        m_actualOutfitBonusAmount = ReadOutfitBonus();
    }

    public void RefreshUnlimitedLivesEnd()
    {
        CounterUpdateSuspended = false;
        ReadUnlimitedLivesEnd();
    }

    public void ForceAddCoinsCount(int amount) => m_coinsCounter.ActualAmount += amount;

    public void ForceAddGemsCount(int amount) => m_gemsCounter.ActualAmount += amount;

    public void ForceAddCraftCount(int amount) => m_craftCounter.ActualAmount += amount;

    /// <summary>These are the player's already, but are still to be seen arriving: until then the held counters show what was there before.</summary>
    public void ShowBefore(IEnumerable<GachaGiftItem> gifts)
    {
        foreach (var gift in gifts)
        {
            // Gifts of other types have no counter and are passed over. With 120 coins owned, 20
            // of them from a gift, the coins' target goes down to 100.
            switch (gift.type)
            {
                case Inventory.ItemTypes.HardCoin: ForceAddGemsCount(-gift.count); break;
                case Inventory.ItemTypes.BirdCoin: ForceAddCoinsCount(-gift.count); break;
                case Inventory.ItemTypes.CraftingToken: ForceAddCraftCount(-gift.count); break;
                case Inventory.ItemTypes.UnlimitedLives: ForceAddUnlimitedLivesEnd(-gift.count); break;
            }
        }
    }

    public void ForceAddOutfitBonusCount(int amount) => m_actualOutfitBonusAmount += amount;

    public void ForceAddUnlimitedLivesEnd(int minutes)
    {
        // Time that has run out doesn't count: 30 minutes added to 10 left give 40, but added to
        // an end long past they give 30 from now.
        var from = m_actualUnlimitedLivesEnd > Now ? m_actualUnlimitedLivesEnd : Now;
        m_actualUnlimitedLivesEnd = from.AddMinutes(minutes);
        WriteLifeCountdown();
    }

    public void PulseLife() => PulseElement(m_lifeCounter);

    public void PulseGems() => PulseElement(m_gemsCounter.Object);

    public void PulseCoins() => PulseElement(m_coinsCounter.Object);

    public void PulseCraft() => PulseElement(m_craftCounter.Object);

    public void HideCenterpieceText()
    {
        m_centerpieceTextRoutine?.Stop();
        m_centerpieceNote.SetActive(false);
    }

    private void Refresh(StatusBarCounter counter, int owned)
    {
        // Lifts only the hold left for the next screen. The amount below is set even if a
        // CounterHold is still out.
        CounterUpdateSuspended = false;
        counter.ActualAmount = owned;
    }

    private void PulseElement(SceneObject panel)
    {
        if (!panel.IsActive)
            return;
        // An earlier pulse would go on pulling at the same scale. The panel jumps to its swollen
        // size and shrinks back to 1.
        panel.StopTweens();
        panel.Transform.SetScale(LifePulse);
        panel.ScaleTo(1, m_pulseDuration).SetEase(m_pulseEase);
    }

    private void CountTowardsTarget(StatusBarCounter counter)
    {
        int from = counter.VisualAmount, difference = counter.ActualAmount - from;
        if (difference == 0)
            return;
        counter.Count?.Stop();
        if (difference > 0)
            AudioWrapper.Instance.PostEvent(counter.GainAudio);
        // The sign gives the direction, the size the speed. A gain of 300 runs at 300 a second and
        // takes about one second; a gain of 5000 runs at 2500 and takes about two. Losses are
        // below the limit, so they take about one second whatever their size.
        int perSecond = difference <= MostCountedInOneSecond ? difference : difference / 2;
        // Set at once, though the text lags behind, so the next call finds no difference and
        // doesn't start a second routine for the same target.
        counter.VisualAmount = counter.ActualAmount;
        // Somebody who outlives every screen counts on while the bar is hidden.
        var runner = (Component?)GameManager.Instance ?? PopupManager.Instance!;
        counter.Count = runner.StartRoutine(AnimateTowardsValue(from, counter.ActualAmount, perSecond, counter));
    }

    private IEnumerator AnimateTowardsValue(int from, int to, int incrementPerSecond, StatusBarCounter counter)
    {
        bool isGain = incrementPerSecond > 0;
        if (isGain && m_countingUp++ == 0)
            AudioWrapper.Instance.PostEvent(ScoreLoopAudio, Object);
        try
        {
            for (int progress = from; isGain ? progress < to : progress > to;)
            {
                float step = incrementPerSecond * World.Time.Delta;
                // Rounded away from zero and at least one: 300 a second over 0.016 seconds is 4.8,
                // so 5. Without the minimum a frame with no time passed would add nothing, and the
                // loop couldn't end while time stood still.
                progress += isGain ? Math.Max(1, (int)MathF.Ceiling(step)) : Math.Min(-1, (int)MathF.Floor(step));
                // The last step of a frame may lead beyond what the player owns.
                counter.Write(isGain ? Math.Min(progress, to) : Math.Max(progress, to));
                yield return null;
            }

            counter.Write(to);
        }
        finally
        {
            // In a finally block, so that a count which ends by an exception or is disposed early
            // still gives up its share of the loop sound.
            if (isGain && --m_countingUp == 0)
                StopScoreLoop();
        }
    }

    private void StopScoreLoop() => AudioWrapper.Instance.StopEvent(ScoreLoopAudio, Object);

    private IEnumerator ShowLifeCountdown()
    {
        // Has no end of its own; it runs until its routine is stopped.
        while (true)
        {
            WriteLifeCountdown();
            yield return Wait.RealSeconds(1);
        }
    }

    private void WriteLifeCountdown()
    {
        if (!HasPlayer)
            return;
        var unlimited = m_actualUnlimitedLivesEnd - Now;
        double toNextLife = Math.Round(Inventory.Instance!.GetSecondsToNextLife());
        // Unlimited lives come first, then the wait for the next life, where zero still counts as
        // waiting. Only a negative number of seconds, such as -1, reads as full.
        m_lifeCountdownText.Text = unlimited > TimeSpan.Zero ? TimeUtils.TimeLeftToString(unlimited)
            : toNextLife >= 0 ? TimeUtils.TimeLeftToString(TimeSpan.FromSeconds(toNextLife))
            : Localizer.Localize("TID_FULL");
    }

    private void UpdateOutfitBonusWithEffect(int amount)
    {
        m_visualOutfitBonusAmount = amount;
        m_outfitBonusCountText.Text = Decimal(amount);
        AudioWrapper.Instance.PostEvent(m_outfitBonusGainAudio);
        m_centerpieceParticles.Copy(m_centerpiece);
        // The earlier routine would hide the new note too soon: for a second gain after 1.5
        // seconds, it would vanish half a second later.
        m_centerpieceTextRoutine?.Stop();
        m_centerpieceTextRoutine = PopupManager.Instance!.StartRoutine(ShowCenterpieceText());
    }

    private IEnumerator ShowCenterpieceText()
    {
        m_centerpieceNote.SetActive(true);
        yield return Wait.Seconds(m_centerpieceTextDuration);
        m_centerpieceNote.SetActive(false);
    }
}
