using Plumora.Board;

namespace Lumet;

/// <summary>The shop's till. The only store on a desktop is a pretend one, which asks and then gives.</summary>
public sealed partial class Billing : LumetService
{
    private readonly Provider m_provider;

    public Billing(Session session, Provider provider, bool migrateOldWallet) : base(session)
    {
        if (provider is not (Provider.Default or Provider.Simulator))
            throw new InvalidOperationException("Requested billing provider is not available!");
        m_provider = provider;
        IsMigratingWallet = migrateOldWallet;
    }

    public delegate void ErrorHandler(ErrorCode code, string message);

    public delegate void PurchaseErrorHandler(ErrorCode code, PurchaseInfo purchase);

    /// <summary>There has been one form of wallet only, so there is nothing to move.</summary>
    public bool IsMigratingWallet { get; }

    public bool IsInitialized { get; private set; }

    public bool IsEnabled => true;

    public IReadOnlyList<Product> GetProducts() => [];

    public void Initialize(Action onSuccess, ErrorHandler onError, Action<PurchaseInfo> onPendingPurchaseSuccess)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        ArgumentNullException.ThrowIfNull(onPendingPurchaseSuccess);
        Application.Post(() => onError(ErrorCode.ErrorOperationFailed, "Failed to load catalog"));
    }

    public void Purchase(Product product, Action<PurchaseInfo> onSuccess, PurchaseErrorHandler onError) =>
        Purchase(product, new PurchaseMeta(), onSuccess, onError);

    public void Purchase(Product product, PurchaseMeta meta, Action<PurchaseInfo> onSuccess, PurchaseErrorHandler onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        if (!GetProducts().Contains(product))
            throw new ArgumentException("Product not found", nameof(product));
        Log.Info("Initiating purchase for virtual product: " + product.VirtualProductName + m_provider);
    }
}
