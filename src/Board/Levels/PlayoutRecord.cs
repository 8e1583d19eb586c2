namespace Plumora.Board;

/// <summary>
/// What a player did in one level, two bytes an input: column and row, then direction and kind. With the level and its
/// seed it plays the same game again.
/// </summary>
public sealed class PlayoutRecord
{
    private static readonly IntVec2[] s_steps = [IntVec2.Right, IntVec2.Up, IntVec2.Left, IntVec2.Down];

    private readonly List<byte> m_data;

    public PlayoutRecord() => m_data = [];

    public PlayoutRecord(IEnumerable<byte> data) => m_data = [.. data];

    public IReadOnlyList<byte> Data => m_data;

    /// <summary>A record with an input that it can't hold takes no more, since a gap would replay as another game.</summary>
    public bool IsClosed => m_data is [.., 0, 0];

    public static PlayoutRecord Parse(string base64) => new(Convert.FromBase64String(base64));

    public override string ToString() => Convert.ToBase64String([.. m_data]);

    public void Clear() => m_data.Clear();

    public void Add(PlayoutInputEvents input, IntVec2 pos1, IntVec2 pos2)
    {
        if (input == PlayoutInputEvents.Unknown || IsClosed)
        {
            return;
        }

        int direction = 0;
        if (input == PlayoutInputEvents.Move)
        {
            direction = (pos2 - pos1).ToDir4Index();
            if (direction < 0)
            {
                Log.Error($"Invalid direction of PlayerInputEvent! pos1={pos1} pos2={pos2} dir={direction}");
                m_data.Clear();
                m_data.AddRange([0, 0]);
                return;
            }
        }

        m_data.Add((byte)((pos1.x << 4) | (pos1.y & 15)));
        m_data.Add((byte)((direction << 4) | ((int)input & 15)));
    }

    /// <summary>
    /// Plays the record in a level that has just started. The record doesn't say how many moves a lost level was
    /// continued with, so the caller does. False when an input doesn't fit: another level, another seed or a closed record.
    /// </summary>
    public bool Replay(CrumbixGameLogic rules, Func<PlayoutInputEvents, int>? getExtraTurns = null)
    {
        for (int i = 0; i + 1 < m_data.Count; i += 2)
        {
            IntVec2 cell = new(m_data[i] >> 4, m_data[i] & 15);
            if (!Apply(rules, (PlayoutInputEvents)(m_data[i + 1] & 15), cell, m_data[i + 1] >> 4, getExtraTurns))
            {
                return false;
            }

            rules.FinishTurn();
        }

        return m_data.Count % 2 == 0;
    }

    private static bool Apply(CrumbixGameLogic rules, PlayoutInputEvents input, IntVec2 cell, int direction, Func<PlayoutInputEvents, int>? getExtraTurns)
    {
        if (input is PlayoutInputEvents.BuyMoves or PlayoutInputEvents.GetMovesFromAds)
        {
            return getExtraTurns != null && rules.ContinueFailedGame(getExtraTurns(input));
        }

        if (!rules.IsIdle || cell.x >= rules.Grid.Width || cell.y >= rules.Grid.Height)
        {
            return false;
        }

        switch (input)
        {
            case PlayoutInputEvents.Move when direction < s_steps.Length:
                var target = cell + s_steps[direction];
                return rules.TrySwitchObjects(cell.x, cell.y, target.x, target.y);
            case PlayoutInputEvents.UseBomb:
                rules.UsePowerUp(cell);
                return true;
            case PlayoutInputEvents.UseHammer:
                rules.UseHammerPowerUp(cell);
                return true;
            case PlayoutInputEvents.UseColorRemover:
                rules.UseColorRemoverPowerUp(cell);
                return true;
            default:
                return false;
        }
    }
}
