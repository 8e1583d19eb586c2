namespace Lumet;

/// <summary>Nobody answers.</summary>
public sealed class NoAccountServer : IAccountServer
{
    public Task<Reply<T>> Ask<T>(Call<T> call, string accessToken = "") =>
        Task.FromResult(new Reply<T>(Refusal.NoNetwork, "The services can't be reached"));
}
