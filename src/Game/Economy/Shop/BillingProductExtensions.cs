using Lumet;

namespace Plumora.Game.Economy;

/// <summary>What a product of the store costs.</summary>
public static class BillingProductExtensions
{
    extension(Billing.Product product)
    {
        public string GetCurrencyCode() => product.Price.CurrencyCode;

        /// <summary>With the currency's sign after all: the store has no plainer text.</summary>
        public string GetUnformattedPrice() => product.Price.LocalizedPrice;

        /// <summary>In US dollars, as purchases are counted; 1 for a product that the shop doesn't know.</summary>
        public float GetReferencePrice() => ShopConfig.Instance?.Find(product.VirtualProductName)?.lumetReferencePriceUSD ?? 1;
    }
}
