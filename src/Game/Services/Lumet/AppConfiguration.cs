using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Lumet;

/// <summary>The remote configuration of the app, as the services choose it for this player.</summary>
public class AppConfiguration(Session session) : LumetService(session)
{
    public enum ErrorCode
    {
        ErrorSignatureMismatch = 0,
        ErrorOther = 1,
        ErrorInvalidParameters = 2,
        ErrorNetwork = 3,
    }

    /// <summary>Signs with the token of the request: only this player and the server know it.</summary>
    public static string Sign(string text, string accessToken) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(accessToken), Encoding.UTF8.GetBytes(text)));

    public virtual void Fetch(Action<string> onSuccess, Action<ErrorCode, string> onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() => Session.Send(new ReadAppConfiguration()), signed => Check(signed, onSuccess, onError), (refusal, message) => onError(refusal switch
        {
            Refusal.NoNetwork => ErrorCode.ErrorNetwork,
            Refusal.Invalid => ErrorCode.ErrorInvalidParameters,
            _ => ErrorCode.ErrorOther,
        }, message));
    }

    private void Check(SignedText signed, Action<string> onSuccess, Action<ErrorCode, string> onError)
    {
        if (signed.Signature != Sign(signed.Text, Session.GetAccessToken().GetToken()))
        {
            onError(ErrorCode.ErrorSignatureMismatch, "Signature didn't match");
            return;
        }

        try
        {
            using var parsed = JsonDocument.Parse(signed.Text);
        }
        catch (JsonException fault)
        {
            Log.Error($"Parsing configuration failed: {fault.Message}");
            onError(ErrorCode.ErrorOther, "Parse error");
            return;
        }

        onSuccess(signed.Text);
    }
}
