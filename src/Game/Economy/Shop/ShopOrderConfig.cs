/*
 * Serves the shop's product order and its two praised products out of m_data, which ShopFile
 * replaces when newer text is taken. The properties read m_data on each call, so a caller sees new
 * data at its next read. FindFault runs only through Validate and not on loading, so data with a
 * fault still takes effect.
 */
namespace Plumora.Game.Economy;

/// <summary>In which order the shop shows its products, and which of them it praises.</summary>
public sealed partial class ShopOrderConfig : ShopFile<ShopOrderConfig, ShopOrderConfig.ShopOrderData>
{
    public bool ShowPopularProduct => m_data.showPopularProduct;

    public bool ShowMostValuableProduct => m_data.showMostValuableProduct;

    public string? PopularProduct => m_data.popularProduct;

    public string? MostValuableProduct => m_data.mostValuableProduct;

    /// <summary>Those of the first page, the most wanted first.</summary>
    public string[] HighlightedProducts => m_data.highlightedProductsOrder;

    /// <summary>
    /// A null or empty list gives way to the default order of ShopConfig, and that to an empty
    /// array, so callers don't get null.
    /// </summary>
    public string[] AllProducts => m_data.allProductsOrder is { Length: > 0 } order ? order : ShopConfig.Instance?.DefaultProductOrder ?? [];

    protected override string FileName => "shopOrderConfig";

    protected override string? FindFault()
    {
        if (HighlightedProducts.Length == 0)
            return "Define highlighted products order!";
        // A praised product needs an id only while its switch is on; with the switch off, an empty
        // id passes.
        if (ShowMostValuableProduct && string.IsNullOrEmpty(MostValuableProduct))
            return "Most Valuable is set to SHOWN but not defined!";
        if (ShowPopularProduct && string.IsNullOrEmpty(PopularProduct))
            return "Most Popular is set to SHOWN but not defined!";
        if (m_data.allProductsOrder.Length > 0 && m_data.allProductsOrder.Length < HighlightedProducts.Length)
            return "All products list is defined but is shorter than highlight list!";
        return Array.Find(HighlightedProducts, id => !m_data.allProductsOrder.Contains(id)) is { } missing
            ? "Missing highlight item from all list: " + missing : null;
    }

    public sealed class ShopOrderData
    {
        /// <summary>
        /// System.Text.Json skips public fields unless its options include them, so the options in
        /// Records have to do that.
        /// </summary>
        public bool showPopularProduct, showMostValuableProduct;
        public string? popularProduct, mostValuableProduct;
        public string[] highlightedProductsOrder = [];

        /// <summary>Empty for the order of the products themselves.</summary>
        public string[] allProductsOrder = [];
    }
}
