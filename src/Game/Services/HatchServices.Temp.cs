using System.Collections;

namespace Plumora.Game.Services;

public sealed partial class HatchServices
{
#pragma warning disable CS0067
    public event Action? onPaymentReady;
    public event Action<Lumet.Billing.PurchaseInfo>? onPaymentDuringInit;
#pragma warning restore CS0067
    public bool IsFBConnected { get; set; }
    public bool IsAppleConnected { get; set; }
    public string GetAccesToken() => Session?.GetAccessToken().GetToken() ?? "";

    public IEnumerator UpdateAccessToken(bool force)
    {
        if (Session is not { } session || (!session.GetAccessToken().IsExpired && !force))
            yield break;
        bool done = false;
        session.UpdateAccessToken(_ => done = true, _ => done = true);
        while (!done)
            yield return null;
    }
}
