using Plumora.Engine;

namespace Plumora.Game.Services;

public static class HatchConfig
{
    public static string ServerUrl => HomeServer is { IsCompletedSuccessfully: true } home ? home.Result : "";

    public static Task<string>? HomeServer
    {
        get => World.Current.Slot<Values>().HomeServer;
        set => World.Current.Slot<Values>().HomeServer = value;
    }

    private sealed class Values
    {
        public Task<string>? HomeServer;
    }
}
