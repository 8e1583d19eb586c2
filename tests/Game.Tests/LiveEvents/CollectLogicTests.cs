using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class CollectLogicTests
{
    private readonly PlayerRecords m_player = new() { Now = static () => new DateTime(2026, 12, 21, 9, 0, 0, DateTimeKind.Utc) };
    private readonly MiniEventInfo m_info = new() { type = QuestConfig.MiniEventType.Collect, endTime = long.MaxValue / 100_000, baseTierAmount = 4, tokenWeight = 8 };

    public CollectLogicTests() => m_player.Events.Schedule = [m_info];

    private CollectLogic Logic => m_player.Events.Logic<CollectLogic>()!;

    [Theory]
    [InlineData(new[] { 0, 50 }, -1)]
    [InlineData(new[] { 50, 80 }, 50)]
    public void What_was_won_before_this_run_counts_as_seen(int[] tokens, int seen)
    {
        foreach (int count in tokens)
        {
            m_info.tokens = count;
            _ = Logic;
        }

        Assert.Equal(seen, Logic.PreviousTokens);
    }

    [Theory]
    [InlineData(3, 0, "Collect tokens event: Current implementation does not support less/more than 4 tiers.")]
    [InlineData(4, 0, "Collect tokens event: tokenWeight needs to be positive")]
    [InlineData(4, 101, "Collect tokens event: tokenWeight can not be over 100")]
    [InlineData(4, 100, "")]
    public void A_castle_that_cannot_be_built_is_named(int tiers, int weight, string fault)
    {
        (m_info.baseTierAmount, m_info.tokenWeight) = (tiers, weight);
        var result = Logic.Validate();
        Assert.Equal((fault.Length == 0, fault), (result.isValid, result.message));
    }
}
