using Lumet;

namespace Plumora.Game;

/// <summary>Never answers, so that nobody is logged in before a test says so.</summary>
public sealed class SilentAccounts : IAccountServer
{
    public Task<Reply<T>> Ask<T>(Call<T> call, string accessToken = "") => new TaskCompletionSource<Reply<T>>().Task;
}
