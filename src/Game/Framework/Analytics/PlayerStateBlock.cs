namespace Plumora.Game.Framework;

/// <summary>How things stand with the player, as all features tell it.</summary>
internal sealed class PlayerStateBlock
{
    private readonly Dictionary<string, string> m_values = [];

    private readonly Action<Dictionary<string, string>>[] m_parts =
        [.. Features.Of<IHasPlayerState>().SelectMany(static feature => feature.PlayerState).OrderBy(static part => part.Turn).Select(static part => part.Tell)];

    public Dictionary<string, string> Build()
    {
        m_values.Clear();
        foreach (var tell in m_parts)
        {
            try
            {
                tell(m_values);
            }
            catch (Exception fault)
            {
                Log.Error($"GameAnalytics :: a part of the player's state is missing: {fault}");
            }
        }

        return m_values;
    }
}
