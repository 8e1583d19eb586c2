using System.Text.Json;

namespace Plumora.Game.Player;

/// <summary>Stored logs and the game's server know every operation by its class, its wire name and its members.</summary>
internal static class OperationForm
{
    public static IEnumerable<Type> All { get; } =
        typeof(Inventory).GetNestedTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Inventory.OperationBase)));

    /// <summary>Each line holds a class, its wire name and its own members in the order of the alphabet.</summary>
    public static void AssertAgreed(string lines)
    {
        foreach (string line in lines.Split('\n'))
            Assert.Equal(line, Describe(All.Single(type => type.Name == line.Split(' ')[0])));
    }

    public static string Describe(Type type)
    {
        var maker = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length)!;
        var made = (Inventory.OperationBase)maker.Invoke([.. maker.GetParameters().Select(argument => Sample(argument.ParameterType))]);
        string text = JsonSerializer.Serialize(made, Records.Hinted);
        var stored = JsonDocument.Parse(text).RootElement;
        Assert.Equal($"Inventory+{type.Name}, Plumora", stored.EnumerateObject().First().Value.GetString());
        Assert.IsType(type, Records.Read<Inventory.OperationBase>(stored));
        string[] common = ["__type", "opId", "action", "description"];
        string members = string.Join(',', stored.EnumerateObject().Select(member => member.Name).Where(name => !common.Contains(name)).Order(StringComparer.Ordinal));
        return $"{type.Name} {stored.GetProperty("action").GetString()} {members}".TrimEnd();
    }

    private static object? Sample(Type type) =>
        type == typeof(InventoryItemBase) ? Inventory.NewOutfitItem("o") : type.IsValueType ? Activator.CreateInstance(type) : null;
}
