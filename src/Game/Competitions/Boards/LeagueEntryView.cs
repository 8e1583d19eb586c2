using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>Somebody's row on a leaderboard: place, picture, name, points, and the chest that waits for whoever stands there.</summary>
public sealed partial class LeagueEntryView : CellView
{
    private bool m_isMyEntry;

    public GachaGiftItem[] Prizes { get; private set; } = [];

    public bool IsMyEntry
    {
        get => m_isMyEntry;
        set
        {
            m_isMyEntry = value;
            m_background.Color = value ? m_myColor : m_otherColor;
        }
    }

    public void Show(LeaderboardLine line)
    {
        var row = line.Row!;
        UpdateContent(row.rank, row.name, row.score, "", line.IsUp, line.IsDown, line.Chest, line.Prizes, row.hasPremiumBattlePass);
        IsMyEntry = row.isMyEntry;
        m_avatar.Object.SetActive(line.Picture.Length == 0);
        m_picture.Object.SetActive(line.Picture.Length > 0);
        m_picture.Sprite = Pictures.Get(line.Picture.Length > 0 ? line.Picture : null);
        if (line.Picture.Length == 0)
            SetAvatar(row.imageRandomSeed, row.facebookId, row.hasPremiumBattlePass);
        ShowSinglePrize(line.ShowsSinglePrize && line.Prizes.Length == 1 ? line.Prizes[0] : null);
    }

    /// <param name="rank">0 for none.</param>
    /// <param name="roomId">Of a past season; nothing shows it.</param>
    public void UpdateContent(int rank, string name, int score, string roomId, bool isUp, bool isDown, string chest, GachaGiftItem[] prizes, bool hasPass)
    {
        m_rank.Object.SetActive(rank > 0);
        m_rank.Text = rank.ToString(CultureInfo.InvariantCulture) + ".";
        for (int i = 0; i < m_crowns.Length; i++)
            m_crowns[i].Object.SetActive(rank == i + 1);
        m_name.Text = name;
        SetScoreText(score.ToString(CultureInfo.InvariantCulture));
        m_indicatorUp.Object.SetActive(isUp);
        m_indicatorDown.Object.SetActive(isDown);
        m_chest.Object.SetActive(prizes.Length > 0);
        m_chestPicture.Sprite = Pictures.Get(chest.Length > 0 ? chest : null);
        Prizes = prizes;
        ResetPrizes();
        ColourName(hasPass);
    }

    /// <summary>The chest's bubble shows the newest prizes; it is built when somebody wants to see it.</summary>
    public void ResetPrizes() => m_areNewPrizes = true;

    public void SetAvatar(int avatarSeed, string socialNetworkId, bool hasPass) => m_avatar.SetAvatar(avatarSeed, socialNetworkId, hasPass);

    public void SetScoreText(string score) => m_score.Text = score;

    public int GetRenderedScore() => int.TryParse(m_score.Text, CultureInfo.InvariantCulture, out int score) ? score : 0;

    /// <summary>The trail of feathers behind a row that flies to its place.</summary>
    public void SetFlyParticlesEnabled(bool isEnabled)
    {
        if (isEnabled && m_trail == null)
            m_trail = ParticleEffect.Spawn("league_row_flight", Transform.Position, Object.Parent);
        if (m_trail is { } trail)
            trail.Followed = isEnabled ? Object : null;
        if (!isEnabled)
        {
            m_trail?.Stop();
            m_trail = null;
        }
    }

    /// <summary>A row that lies above the list throws its shadow upwards or downwards.</summary>
    public void ShowShadow(bool isTop)
    {
        m_topShadow.Object.SetActive(isTop);
        m_bottomShadow.Object.SetActive(!isTop);
    }

    private void ShowSinglePrize(GachaGiftItem? prize)
    {
        m_itemReward?.Object.SetActive(prize != null);
        if (prize == null)
            return;
        m_chest.Object.SetActive(false);
        if (m_itemReward == null)
        {
            m_itemReward = m_background.Object.AddBox("Prize").Anchor(1, 0.5f).At(-96, 2).Sized(168, 168).Scaled(0.7f).Add(new ItemRewardR650 { ShowsSingle = true });
            m_itemReward.m_item = ShopBundleItem.AddSlot(m_itemReward.Object);
        }

        m_itemReward.SetupUI(new GiftConfig.GiftBucketReward { type = prize.type, levelBound = prize.levelBoundType, stringId = prize.stringId, min = prize.count, max = prize.count });
    }

    private void ColourName(bool hasPass)
    {
        if (GameData.Instance is not { } data)
            return;
        m_name.Color = data.GetBattlePassProfileNameColor(hasPass);
        m_name.OutlineColor = data.GetBattlePassProfileNameColorOutline(hasPass);
        m_name.OutlineWidth = 6;
        m_name.ShadowColor = hasPass ? m_name.OutlineColor : Color.Clear;
    }

    private void OpenPrizes()
    {
        if (m_areNewPrizes)
        {
            m_prizeBubble.UpdateTooltip();
            m_prizeBubble.SetRewards(Prizes);
            m_areNewPrizes = false;
        }

        Sounds.ButtonPress();
        m_prizeBubble.OpenTooltip();
    }
}
