using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using Plumora.Game.Services;

namespace Plumora.Game.Debug;

/// <summary>Accounts, servers, the shop's till and the remote configuration. What they answer stands in one box.</summary>
internal sealed class NetPage(DebugPanel panel, SceneObject page)
{
    private const int TestProducts = 4;

    private Label m_output = null!;

    private static HatchServices Services => Hatch.Services!;

    public void Build()
    {
        m_output = DebugPanel.AddInfo(page, "Output", isLeftColumn: false);
        AddNetworks();
        Left("Get League", GetLeague);
        Left("Reset Server Progress", static () => GameClient.Instance?.PlayerReset());
        Left("Consume All Gems", ConsumeAllGems);
        for (int i = 0; i < TestProducts; i++)
        {
            int product = i;
            Left("Purchase product " + i, () => PurchaseProduct(product));
        }

        Left("Log Vouchers", static () => Log.Error(Services.IsLoggedIn ? "Not implemented in Billing!" : "Can't get vouchers. User is not logged in!"));
        Right("Consume GachaToken", () => GameClient.Instance?.ConsumeGachaToken(true, Inventory.ItemTypes.GachaToken, Tell));
        AddConfiguration();
        AddServers();
        Right("Print Playout", () => m_output.Text = DebugPanel.PrintPlayout(GameManager.Instance!.PlayoutData));
        panel.AddToggle(page, "Fail server request on purchase", panel.FailServerRequestOnPurchase, isOn => panel.FailServerRequestOnPurchase = isOn);
        panel.AddToggle(page, "Force no-cache on server", GameClient.Instance is { DebugNoCacheOnServer: true }, static isOn => GameClient.Instance?.DebugNoCacheOnServer = isOn);
        Right("ADS state", () => m_output.Text = Services.DebugAdsStates());
    }

    private void AddNetworks()
    {
        Left("Connect FB", static () => Services.ConnectFB());
        Left("Disconnect FB", static () => Services.DisconnectFB());
        Left("Remove FB", static () => Services.RemoveFB());
        Left("Disconnect Apple", static () => AppleSigninManager.Instance?.Disconnect(static isDone => Log.Info("Disconnect SIWA, succeeded: " + isDone)));
    }

    private void AddConfiguration()
    {
        Right("Print AppConfig", () => m_output.Text = Write(Services.AppConfigData));
        Right("Fetch AppConfig", () => Services.AppConfig?.Fetch(text =>
        {
            m_output.Text = text;
            Log.Info("Fetch AppConfig\n" + text);
        }, (code, message) => m_output.Text = $"ErrCode={code} Message: {message}"));
        Right("Reload AppConfig", static () => Services.LoadAppConfigData());
    }

    private void AddServers()
    {
        Server("Switch GameServer", static () => BuildConfig.SetDebugGameServerType(BuildConfig.GameServerType != "development"));
        Server("Switch Dev <--> Stg", BuildConfig.SwitchDebugGameServerEnv);
        Server("Reset server env", HatchServices.ResetServerEnv);

        void Server(string label, Action change) => Right(label, () =>
        {
            change();
            panel.UpdateVersionInfo();
        });
    }

    private void GetLeague()
    {
        if (QuestManager.Instance?.CurrentCampaignData is { } campaign)
            GameClient.Instance?.GetLeague(campaign.id, Tell);
        else
            Log.Info("DebugPanel :: Get League :: CurrentCampaignData is null");
    }

    private static void ConsumeAllGems()
    {
        DebugPanel.AddCoins(0, -Inventory.Instance!.GetHardCoins());
        GameClient.Instance?.PlayerStatus(static (_, _) =>
        {
            if (Inventory.Instance!.GetHardCoins() != 0)
                Log.Warning("Not all Gems are consumed");
        }, false, "DebugConsumeAllGems");
    }

    /// <summary>What it brings comes with the player's status; nothing is shown.</summary>
    private static void PurchaseProduct(int index)
    {
        if (ShopConfig.Instance?.IapProducts.ElementAtOrDefault(index) is not { } wanted)
            return;
        if (Services.Payment?.GetProducts().FirstOrDefault(product => product.GetVirtualProductName() == wanted.productId) is not { } product)
        {
            Log.Error("Can't find product in catalog! Product Id: " + wanted.productId);
            return;
        }

        string name = product.GetVirtualProductName();
        bool isAtOnce = true;
        Services.Payment.Purchase(product, _ =>
        {
            Log.Info("Purchases succeeded " + name);
            GameClient.Instance?.PlayerStatus(static (error, status) =>
            {
                if (error == GameRequestError.NoError)
                    Log.Info("Purchase Complete: " + status?.iapProduct);
                else
                    Log.Error("Failed to complete purchase with error: " + error);
            }, true, "DebugPurchaseProduct");
        }, (_, _) =>
        {
            Log.Error("Failed to purchse " + name);
            if (isAtOnce)
                Log.Error($"Failed to purchse {name} Error: Billing Error");
        });
        isAtOnce = false;
    }

    private void Tell<T>(GameRequestError error, T? answer) => m_output.Text = error == GameRequestError.NoError ? Write(answer) : error.ToString();

    private static string Write<T>(T value) => JsonSerializer.Serialize(value, Records.HintedIndented).ReplaceLineEndings("\n");

    private void Left(string label, Action action) => panel.AddButton(page, label, action);

    private void Right(string label, Action action) => panel.AddButton(page, label, action, isLeftColumn: false);
}
