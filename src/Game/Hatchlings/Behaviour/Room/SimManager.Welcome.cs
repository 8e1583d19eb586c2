/*
 * Lets up to m_welcomeSpeechCount randomly picked hatchlings greet the player one after another,
 * with words that depend on how the last level went.
 */
using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>One or two say hello to the player.</summary>
public sealed partial class SimManager
{
    public int m_welcomeSpeechCount = 2;

    public IEnumerator SayWelcome(bool cameFromLevel)
    {
        if (GameConfig.Instance is { UseStaticIslandBg: true })
            yield break;
        // Mixes the shared list itself, which promises no lasting order.
        m_agents.Shuffle();
        // A copy, since agents may come or go during the waits, and changing a list while it is
        // enumerated throws.
        HatchlingBT[] welcomers = [.. m_agents.Take(m_welcomeSpeechCount)];
        foreach (var welcomer in welcomers)
        {
            yield return Wait.Seconds(LookRandom.Range(1f, 3f));
            // It may have gone during the wait. Being alone is judged by the number picked at the
            // start.
            if (welcomer.IsAlive)
                welcomer.AddSpeechItem(GetWelcomSpeechItem(welcomers.Length == 1, cameFromLevel));
        }
    }

    public SimSpeechItem? GetWelcomSpeechItem(bool isAlone, bool cameFromLevel)
    {
        var result = cameFromLevel && GameManager.Instance is { } game ? game.LastLevelResult : GameManager.LevelResult.Unknown;
        // The guarded Fail must stand before the plain one, which takes the levels from Tough
        // upwards.
        return SpeechData.GetRandomItem(result switch
        {
            GameManager.LevelResult.Fail when GameManager.Instance!.LastLevelDifficulty < LevelDifficultyGroups.Tough =>
                SpeechData.m_welcomeAfterFailLevel,
            GameManager.LevelResult.Fail => SpeechData.m_welcomeAfterFailHardLevel,
            GameManager.LevelResult.Win => SpeechData.m_welcomeAfterWinLevel,
            _ => isAlone ? SpeechData.m_welcomeSpeechAlone : SpeechData.m_welcomeSpeech,
        });
    }
}
