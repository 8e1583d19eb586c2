using Lumet;
using Plumora.Engine;

namespace Plumora.Backend;

/// <summary>
/// Frames fly by in a test, and on a busy machine the server has no time meanwhile. No answer takes more than so many of them: they stand
/// still until it is there.
/// </summary>
internal sealed class PromptWay : IWebTransport, IAccountServer
{
    /// <summary>More than one takes on a machine that has nothing else to do.</summary>
    private const int MostFrames = 100;

    /// <summary>Only a server that hangs needs so long.</summary>
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(5);

    private readonly World m_world;
    private readonly IWebTransport m_way;
    private readonly IAccountServer m_accounts;
    private readonly List<(Task Answer, int LastFrame)> m_open = [];

    public PromptWay(World world, IWebTransport way, IAccountServer accounts)
    {
        (m_world, m_way, m_accounts) = (world, way, accounts);
        world.Drawing += WaitForLateOnes;
    }

    public Task<WebAnswer> Send(WebRequest request, CancellationToken abandoned) => Note(m_way.Send(request, abandoned));

    public Task<Reply<T>> Ask<T>(Call<T> call, string accessToken = "") => Note(m_accounts.Ask(call, accessToken));

    private Task<T> Note<T>(Task<T> answer)
    {
        lock (m_open)
            m_open.Add((answer, m_world.Time.FrameCount + MostFrames));
        return answer;
    }

    private void WaitForLateOnes()
    {
        Task[] late;
        lock (m_open)
        {
            m_open.RemoveAll(static open => open.Answer.IsCompleted);
            late = [.. m_open.Where(open => open.LastFrame <= m_world.Time.FrameCount).Select(static open => open.Answer)];
        }

        // However it ends, whoever has asked is told.
        Task.WaitAny([Task.WhenAll(late)], s_longest);
    }
}
