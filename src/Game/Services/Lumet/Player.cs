namespace Lumet;

/// <summary>The player as the account services name them.</summary>
public sealed class Player
{
    private readonly Session m_session;
    private readonly SignedIn? m_account;
    private IReadOnlyDictionary<NetworkProvider, string> m_networks;

    internal Player(Session session, SignedIn? account = null)
    {
        m_session = session;
        m_account = account;
        m_networks = account?.Networks ?? [];
    }

    public enum ErrorCode
    {
        ErrorInvalidParameters = 0,
        ErrorConflict = 1,
        ErrorDuplicateNetwork = 2,
        ErrorNotFound = 3,
        ErrorNetworkFailure = 4,
        ErrorInvalidAccessToken = 5,
        ErrorOtherReason = 6,
    }

    internal bool IsReal => m_account != null;

    public string GetPlayerId() => m_account?.PlayerId ?? "";

    public string GetCustomerId() => m_account?.CustomerId ?? "";

    /// <summary>Each linked network with the player's id there.</summary>
    public IReadOnlyDictionary<NetworkProvider, string> GetNetworks() => m_networks;

    public void AddNetwork(NetworkCredentials credentials, Action onSuccess, Action<ErrorCode> onFailure) =>
        AddNetwork(credentials, false, onSuccess, onFailure);

    /// <summary>An account that another player owns is a conflict, unless it may be acquired.</summary>
    public void AddNetwork(NetworkCredentials credentials, bool acquireIfUsed, Action onSuccess, Action<ErrorCode> onFailure)
    {
        ArgumentNullException.ThrowIfNull(credentials);
        Change(new LinkNetwork(credentials.GetNetworkProvider(), credentials.GetCredentials(), acquireIfUsed), "add network to", onSuccess, onFailure);
    }

    public void RemoveNetwork(NetworkProvider network, Action onSuccess, Action<ErrorCode> onFailure) =>
        Change(new UnlinkNetwork(network), "remove network from", onSuccess, onFailure);

    private static ErrorCode ToError(Refusal refusal) => refusal switch
    {
        Refusal.Invalid => ErrorCode.ErrorInvalidParameters,
        Refusal.Conflict => ErrorCode.ErrorConflict,
        Refusal.DuplicateNetwork => ErrorCode.ErrorDuplicateNetwork,
        Refusal.NotFound => ErrorCode.ErrorNotFound,
        Refusal.NoNetwork => ErrorCode.ErrorNetworkFailure,
        Refusal.BadToken => ErrorCode.ErrorInvalidAccessToken,
        _ => ErrorCode.ErrorOtherReason,
    };

    private void Change(Call<Dictionary<NetworkProvider, string>> call, string what, Action onSuccess, Action<ErrorCode> onFailure)
    {
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onFailure);
        if (m_session.IsDisposed || !IsReal)
        {
            Log.Error(IsReal ? "Can't accomplish request - session was disposed!" : $"You can't {what} dummy uninitialized player.");
            Application.Post(() => onFailure(ErrorCode.ErrorOtherReason));
            return;
        }

        m_session.Ask(call, networks =>
        {
            m_networks = networks;
            onSuccess();
        }, (refusal, _) => onFailure(ToError(refusal)));
    }
}
