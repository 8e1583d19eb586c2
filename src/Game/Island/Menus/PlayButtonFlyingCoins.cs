using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>Lets coins fly to their counter after a level.</summary>
public sealed partial class PlayButtonFlyingCoins : Component
{
    public const int ScorePerCoin = 10;
    public const int MaxCoins = 10;

    public Ease m_tweenType = Ease.InOutCubic;

    /// <summary>World units.</summary>
    public float m_maxStartSpread = 0.5f;

    public float m_flySpreadOffset = 1.4f;
    public float m_flyTime = 1.3f;
    public float m_spawnDelay = 0.3f;
    public UIRect m_sourceTransform = null!;
    public Template m_coinTemplate = new("FlyingCoin", static made => made.Add(new Picture { Sprite = Pictures.Get("icons/coin") }).Sized(90, 90), isRect: true);

    private readonly List<SceneObject> m_flying = [];

    private Swelling? m_coinReceivedAnimation;
    private Tween? m_refresh;

    public void Play(int score)
    {
        var popups = PopupManager.Instance!;
        var bar = popups.StatusBar;
        var target = bar.CoinsCountTransform.Position;
        m_coinReceivedAnimation = bar.CoinIconAnimation;
        m_refresh = popups.Object.Delay(1, () => CountUp(bar, score));
        int count = Math.Clamp(score / ScorePerCoin, 1, MaxCoins);
        for (int i = 0; i < count; i++)
            Send(popups.Object, i, target);
    }

    /// <summary>Who leaves before the coins have arrived sees no more of them.</summary>
    public void Stop()
    {
        m_refresh?.Cancel();
        m_flying.ForEach(static coin => coin.Remove());
        m_flying.Clear();
    }

    protected override void OnDestroyed() => Object.StopTweens();

    /// <summary>What else the player has been given meanwhile is still to be seen arriving, so the counters wait on for that.</summary>
    private static void CountUp(IslandStatusBar bar, int score)
    {
        if (Inventory.Instance!.GetBirdCoins() > bar.CoinsToShow + score)
            bar.ForceAddCoinsCount(score);
        else
            bar.RefreshCoinsCount();
    }

    private static float Spread(float most) => (LookRandom.NextFloat() * 2 - 1) * most;

    private void Send(SceneObject parent, int number, Vector3 target)
    {
        var start = m_sourceTransform.Position + new Vector3(Spread(m_maxStartSpread), Spread(m_maxStartSpread), 0);
        var coin = m_coinTemplate.Copy(parent);
        coin.Name = "FlyingCoin" + number;
        coin.Transform.Position = start;
        coin.SetActive(false);
        m_flying.Add(coin);
        float delay = number * m_spawnDelay;
        var bow = start + new Vector3(-Spread(m_flySpreadOffset), m_flySpreadOffset, 0);
        coin.ScaleTo(1.5f, m_flyTime).SetEase(m_tweenType).SetDelay(delay);
        coin.MovePath([start, bow, bow, target], m_flyTime).SetEase(m_tweenType).SetDelay(delay).OnComplete(() =>
        {
            coin.Get<Picture>()?.Enabled = false;
            if (m_coinReceivedAnimation is not { IsSwelling: false } icon)
                return;
            AudioWrapper.Instance.PostEvent("ui_birdcoin_gain");
            icon.StartUnlessSwelling();
        });
        coin.Delay(delay, () => coin.SetActive(true));
        coin.Delay(delay + m_flyTime + 1, coin.Remove);
    }
}
