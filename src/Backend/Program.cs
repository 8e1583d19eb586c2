using System.Net;
using Plumora.Backend.Web;

string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

if (Option("--folder") is not { } folder || !IPEndPoint.TryParse(Option("--address") ?? "127.0.0.1:0", out var address))
{
    Console.Error.WriteLine("""
        The game's server as a program of its own.
          --folder PATH        where its files lie
          --address IP:PORT    where it listens; any free port of this machine without it
          --many               serves players from everywhere: their games aren't believed when its own files are lost
          --queue SECONDS      how long those who join a race, a party or a team wait for each other; 2 without it
        Games that may register players name the client and the secret of the variables PLUMORA_CLIENT and PLUMORA_SECRET.
        """);
    return 2;
}

await using var server = new GameServer(new ServerSettings
{
    Folder = folder,
    Address = address,
    IsHome = !args.Contains("--many"),
    Queue = TimeSpan.FromSeconds(uint.TryParse(Option("--queue"), out uint seconds) ? seconds : 2),
    ClientId = Environment.GetEnvironmentVariable("PLUMORA_CLIENT") ?? "",
    ClientSecret = Environment.GetEnvironmentVariable("PLUMORA_SECRET") ?? "",
});
try
{
    await server.Start();
}
catch (IOException fault)
{
    // Most often another server listens there.
    Console.Error.WriteLine(fault.Message);
    return 1;
}

Console.WriteLine(server.Address);
var end = new TaskCompletionSource();
Console.CancelKeyPress += (_, stop) =>
{
    stop.Cancel = true;
    end.TrySetResult();
};
await end.Task;
return 0;
