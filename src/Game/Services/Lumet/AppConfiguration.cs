namespace Lumet;

/// <summary>The remote configuration of the app. This one answers as without a network.</summary>
public class AppConfiguration
{
    public enum ErrorCode
    {
        ErrorSignatureMismatch = 0,
        ErrorOther = 1,
        ErrorInvalidParameters = 2,
        ErrorNetwork = 3,
    }

    public virtual void Fetch(Action<string> onSuccess, Action<ErrorCode, string> onError) => onError(ErrorCode.ErrorNetwork, "offline");
}
