namespace Lumet;

/// <summary>What the account services know of whoever plays on this device.</summary>
public sealed class Session(string accountId = "", Player? player = null)
{
    /// <summary>Go along with requests for remote files and the remote configuration.</summary>
    public Dictionary<string, object> ProfileFields { get; } = [];

    public string GetAccountId() => accountId;

    public Player? GetCurrentPlayer() => player;

    public void SetProfileField(string name, object value) => ProfileFields[name] = value;
}
