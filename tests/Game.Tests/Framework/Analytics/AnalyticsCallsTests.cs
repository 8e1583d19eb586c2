using Mono.Cecil;

namespace Plumora.Game.Framework;

/// <summary>Reads the compiled game: an event that nobody sends is missed only by whoever looks for it much later.</summary>
public sealed class AnalyticsCallsTests
{
    /// <summary>For messages and gifts between players, which nothing sends yet.</summary>
    private static readonly string[] s_unused =
        ["LogSingularEvent", "SocialSendGift", "SocialReceiveGift", "LocalNotificationTapped", "LogIntroVideoState"];

    /// <summary>What stands at the places that players press, as the log of play calls it.</summary>
    private static readonly string[] s_elements =
    [
        "battle_pass_icon", "bingo_icon", "collect_event_icon", "color_party_button", "daily_reward_claim", "dream_continue", "dream_entry", "dream_event_button", "dream_giveup",
        "dream_wakeup", "gift_button", "glint_generator_event_button", "hatchling_collection", "hatchling_dive_icon", "hatchling_view", "leaderboard", "league_info_button",
        "mailbox_button", "map_navigation", "micro_mission_claim", "offseason_event", "out_of_content_events_button", "peak_leaderboard", "raid_icon", "raid_offer",
        "rewarded_interstitial_accepted", "rewarded_interstitial_declined", "seasonal_event", "special_offer", "stepup_offer", "streak_event_button",
        "super_streak_event_button", "treasure_hunt_event_button",
    ];

    [Fact]
    public void Every_operation_has_a_caller_and_every_element_its_place()
    {
        using var game = AssemblyDefinition.ReadAssembly(typeof(GameAnalytics).Assembly.Location);
        var types = game.MainModule.GetTypes().ToList();
        var steps = types.SelectMany(static type => type.Methods).Where(static method => method.HasBody)
            .SelectMany(static method => method.Body.Instructions.Select(instruction => (method.Name, instruction.Operand))).ToList();
        Assert.Equal([], s_elements.Except(steps.Select(static step => step.Operand).OfType<string>()));
        var called = steps.Where(static step => step.Operand is MethodReference called && called.Name != step.Name)
            .Select(static step => ((MethodReference)step.Operand).Name).ToHashSet();
        var operations = types.Where(static type => type.Name.EndsWith("Analytics", StringComparison.Ordinal) && type is { IsAbstract: true, IsSealed: true })
            .SelectMany(static type => type.Methods).Where(static method => method.IsPublic && !method.IsSpecialName).Select(static method => method.Name).Distinct();
        Assert.Equal([], operations.Except(s_unused).Where(name => !called.Contains(name)));
    }
}
