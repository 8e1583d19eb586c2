using System.Text.Json;
using Plumora.Engine;

namespace Lumet;

/// <summary>The player whose session this device can restore. The refresh token never lies outside the protected store.</summary>
internal sealed record KeptPlayer(string RefreshToken, string CustomerId)
{
    private const string Key = "ServicesPlayer";

    public static KeptPlayer? Read()
    {
        string stored = World.Current.Tokens.Get(Key);
        if (stored.Length == 0)
            return null;
        try
        {
            return JsonSerializer.Deserialize<KeptPlayer>(stored) is { RefreshToken.Length: > 0 } kept ? kept : null;
        }
        catch (JsonException)
        {
            Log.Error("KeptPlayer :: the stored player can't be read");
            return null;
        }
    }

    public static void Forget() => World.Current.Tokens.Set(Key, null);

    public void Store() => World.Current.Tokens.Set(Key, JsonSerializer.Serialize(this));
}
