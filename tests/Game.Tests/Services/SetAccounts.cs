using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>Accounts that answer at once: as a healthy server would, or as a test says.</summary>
internal sealed class SetAccounts : IAccountServer, IWebTransport
{
    private readonly Dictionary<Type, object> m_answers = [];

    /// <summary>The calls that came, by their names.</summary>
    public readonly List<string> Asked = [];

    /// <summary>Without it every call is refused for want of a network.</summary>
    public bool IsOnline { get; set; } = true;

    public Dictionary<NetworkProvider, string> Networks { get; } = [];

    /// <summary>A refusal, or a value of the call's own type.</summary>
    public void Answer<TCall>(object answer) => m_answers[typeof(TCall)] = answer;

    public int Count<TCall>() => Asked.Count(name => name == typeof(TCall).Name);

    public Task<Reply<T>> Ask<T>(Call<T> call, string accessToken = "")
    {
        Asked.Add(call.GetType().Name);
        object? answer = !IsOnline ? Refusal.NoNetwork : m_answers.GetValueOrDefault(call.GetType()) ?? Healthy(call, accessToken);
        return Task.FromResult(answer is Refusal refusal ? new Reply<T>(refusal, refusal.ToString()) : new Reply<T>((T)answer!));
    }

    /// <summary>Whether there is a server at all is asked over the web.</summary>
    Task<WebAnswer> IWebTransport.Send(WebRequest request, CancellationToken abandoned) =>
        Task.FromResult(IsOnline ? new WebAnswer(404, "Not Found", []) : WebAnswer.Failed("No network"));

    private object Healthy(object call, string accessToken) => call switch
    {
        RegisterPlayer => Enter("new-" + Count<RegisterPlayer>()),
        RestorePlayer => Enter("old"),
        LoginPlayer => Enter("theirs"),
        FindPlayer => "",
        LinkNetwork link => Link(link),
        UnlinkNetwork unlink => Networks.Where(network => network.Key != unlink.Network).ToDictionary(),
        ReadErasure => new Erasure(ErasureState.NotScheduled),
        ReadAppConfiguration => new SignedText("{}", AppConfiguration.Sign("{}", accessToken)),
        ListFiles => new List<Assets.Info>(),
        ReadWallet => new Dictionary<string, uint>(),
        StoreProfileField => true,
        _ => Refusal.Other,
    };

    private SignedIn Enter(string player) => new(player, "1234567", "refresh", new AccessToken("token", long.MaxValue), new(Networks));

    private Dictionary<NetworkProvider, string> Link(LinkNetwork link)
    {
        Networks[link.Network] = "1001";
        return new(Networks);
    }
}
