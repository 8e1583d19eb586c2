namespace Lumet;

/// <summary>The accounts behind the services: asked directly where they run in this process, else over the web.</summary>
public interface IAccountServer
{
    /// <summary>Answers on whatever thread. A refusal or a missing network is an answer too, never an exception.</summary>
    Task<Reply<T>> Ask<T>(Call<T> call, string accessToken = "");
}
