using Plumora.Board;
using Plumora.Game.BoardView;

namespace Plumora.Game.App;

/// <summary>What the player did in a level: as bytes that play it again, and as lines for people.</summary>
public sealed class PlayoutRecord
{
    private static readonly IntVec2[] s_directions = [IntVec2.Right, IntVec2.Up, IntVec2.Left, IntVec2.Down];

    private readonly List<byte> m_data = [];
    private int m_count;

    public IReadOnlyList<byte> Data => m_data;

    public string Log { get; private set; } = "";

    /// <summary>Nothing that follows a move which couldn't be written down would play back as it was.</summary>
    private bool IsClosed => m_data is [.., 0, 0];

    public void ClearData() => m_data.Clear();

    public void ClearLog()
    {
        Log = "";
        m_count = 0;
    }

    public void Add(PlayerInputEvent input)
    {
        Log = $"#{m_count} {input}\n{Log}";
        m_count++;
        AddPlayoutEvent(input);
    }

    private void AddPlayoutEvent(PlayerInputEvent input)
    {
        if (input.playoutEvent == PlayoutInputEvents.Unknown || IsClosed)
            return;
        int direction = 0;
        if (input.playoutEvent == PlayoutInputEvents.Move)
        {
            direction = Array.IndexOf(s_directions, new IntVec2(Math.Sign(input.pos2.x - input.pos1.x), Math.Sign(input.pos2.y - input.pos1.y)));
            if (direction < 0)
            {
                Common.Log.Error($"Invalid direction of PlayerInputEvent! pos1={input.pos1} pos2={input.pos2} dir={direction}");
                m_data.Clear();
                m_data.AddRange([0, 0]);
                return;
            }
        }

        m_data.Add((byte)(input.pos1.x << 4 | input.pos1.y & 15));
        m_data.Add((byte)(direction << 4 | (int)input.playoutEvent & 15));
    }
}
