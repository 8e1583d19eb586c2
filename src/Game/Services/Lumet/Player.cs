namespace Lumet;

/// <summary>The logged-in player as the account services name them.</summary>
public sealed class Player(string customerId)
{
    public string GetCustomerId() => customerId;
}
