namespace Lumet;

/// <summary>The store behind the shop.</summary>
public sealed partial class Billing
{
    /// <summary>One product of the store's catalogue.</summary>
    public sealed partial class Product;
}
