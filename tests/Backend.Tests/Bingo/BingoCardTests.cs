using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using Pattern = Plumora.Game.Player.QuestConfig.BingoPattern;

namespace Plumora.Backend.Bingo;

/// <summary>A card as a player fills it: taps on the shell, chests, the wave.</summary>
public sealed class BingoCardTests : IDisposable
{
    private readonly GameStage m_device = new();
    private readonly GameServer m_server;

    public BingoCardTests() => m_server = ServerStage.Start(new ServerSettings
    {
        Calendar = new EventCalendar { windows = [new EventCalendar.Window { @event = "Bingo", until = 28 }] },
        Events = new QuestConfig.Data
        {
            eventConfig = new QuestConfig.MiniEventConfig
            {
                bingoConfigs =
                [
                    new QuestConfig.BingoConfig { size = 4, initialTokens = 5, rewards2 = [new QuestConfig.RewardList { rewards = [Reward(Pattern.HLine2), Reward(Pattern.Full)] }] },
                ],
            },
        },
    });

    public void Dispose()
    {
        m_device.Dispose();
        ServerStage.Stop(m_server);
    }

    [Fact]
    public void Four_shells_win_two_chests_and_a_wave_brings_a_fresh_card()
    {
        m_device.StartAt(m_server);
        m_device.SignIn(m_server);
        m_device.Progress.SetLastLevelIndex(GameConfig.MiniEventEnabledAtLevel);
        Assert.Equal(GameRequestError.NoError, m_device.Sync());
        int coins = m_device.Count(ItemTypes.BirdCoin);
        var popup = m_device.Get<PopupMiniEventBingo>();
        popup.Open(PopupMiniEventBingo.Host, PopupMiniEventBingo.HostsOwnOutfit, showTutorial: false);
        Play(() => popup.IsOpened);
        int[] first = MiniEventManager.Instance!.BingoLogic!.Info.numbers;

        var presenter = PopupManager.Instance!.ChestUnboxer;
        int chests = 0;
        Play(() =>
        {
            if (presenter.IsWaitingForClaim)
            {
                presenter.OnButtonClaim();
                chests++;
                Assert.True(popup.DisableClosing);
            }
            else if (!popup.DisableClosing && m_device.Count(ItemTypes.BingoToken) > 1)
            {
                m_device.Tap(popup, "Shell");
            }

            return MiniEventManager.Instance!.BingoLogic is { IsAnyOpened: false } card && !card.Info.numbers.SequenceEqual(first);
        });
        Play(() => !popup.DisableClosing);
        Assert.Equal((2, coins + 20, 1), (chests, m_device.Count(ItemTypes.BirdCoin), m_device.Count(ItemTypes.BingoToken)));
        popup.OnCloseButtonPressed();
        Play(() => popup.IsClosed);
        Assert.Empty(m_device.Errors);
    }

    private void Play(Func<bool> until)
    {
        for (int i = 0; i < 20_000 && !until(); i++)
        {
            m_device.World.Step();
            Thread.Sleep(1);
        }

        Assert.True(until());
    }

    private static QuestConfig.Reward Reward(Pattern pattern) => new() { pattern = pattern, rewards = [new GiftConfig.GiftBucketReward { type = ItemTypes.BirdCoin, min = 10, max = 10 }] };
}
