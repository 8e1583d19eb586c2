using Plumora.Bench;
using Plumora.Game.Framework;

var commands = Features.MakeAll<Command>();
if (args.Length > 0 && Array.Find(commands, command => command.Name == args[0]) is { } wanted)
    return wanted.Run(args[1..]);

var answer = args.Length == 0 ? Console.Out : Console.Error;
answer.WriteLine("usage: dotnet run -c Release --project bench -- COMMAND ...");
foreach (var command in commands)
    answer.WriteLine($"\n{command.Usage}");
return args.Length == 0 ? 0 : 2;
