using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Connects a social account: asks the player to wait, tells how it went, and hands over the gift. One at a time.</summary>
public sealed class FBConnectUIFlow : Component
{
    private const string Icon = "services/linked";

    private readonly AccountWelcome m_welcome = new();
    private bool m_isUserChanged;
    private bool m_isOwner;

    public static Template Template { get; } = Template.Of<FBConnectUIFlow>();

    public static bool IsActive
    {
        get => World.Current.Slot<Run>().IsActive;
        private set => World.Current.Slot<Run>().IsActive = value;
    }

    /// <summary>Pretends that all went well.</summary>
    public bool IsDebug { get; set; }

    /// <summary>Whoever started it looks at the services for how it ended.</summary>
    public event Action? onFinished;

    protected override void OnCreate()
    {
        if (IsActive)
        {
            Log.Error("You can't run several FBConnectUIFlow in parallel!");
            Object.Remove();
            return;
        }

        IsActive = m_isOwner = true;
        World.Scenes.KeepAlive(Object);
    }

    protected override void OnFirstRun()
    {
        Hatch.Services?.onLogin += OnLogin;
        EventManager.Connect(Events.UserChanged, OnUserChanged);
        PopupManager.Instance!.GetPopup<PopupWait>()!.Open(showText: true, showSpinner: false);
        if (IsDebug)
            StartRoutine(Connected());
        else
            Hatch.Services!.ConnectFB();
    }

    protected override void OnDestroyed()
    {
        if (!m_isOwner)
            return;
        IsActive = false;
        EventManager.Disconnect(Events.UserChanged, OnUserChanged);
        Hatch.Services?.onLogin -= OnLogin;
    }

    private void OnUserChanged() => m_isUserChanged = true;

    private void OnLogin()
    {
        if (Hatch.Services!.IsConnectingAccount)
            return;
        // The account may have been connected by this login; a later one has nothing to add.
        Hatch.Services!.onLogin -= OnLogin;
        if (Hatch.Services!.IsFBConnected)
        {
            StartRoutine(Connected());
            return;
        }

        AccountWelcome.CloseWait();
        PopupManager.Instance!.GetPopup<PopupGenericError>()!.Open(
            "TID_SAVE_PROGRESS_CONNECT_ERROR_DESCRIPTION", "TID_FB_CONNECT_ERROR_TITLE", onClose: Finish);
    }

    private IEnumerator Connected()
    {
        if (IsDebug)
            m_welcome.OnAnswer(GameRequestError.NoError, new srv.FacebookConnectedResponse { giftItem = new srv.GachaGiftItem { count = 10 } });
        GameClient.OnFacebookConnected += m_welcome.OnAnswer;
        try
        {
            yield return m_welcome.Show(Icon, () => m_isUserChanged && !IsDebug);
        }
        finally
        {
            GameClient.OnFacebookConnected -= m_welcome.OnAnswer;
        }

        if (!m_welcome.HasError)
            EventManager.SendSimpleEvent(Events.FBConnected);
        Finish();
    }

    private void Finish()
    {
        IsActive = false;
        onFinished?.Invoke();
        Object.Remove();
    }

    private sealed class Run
    {
        public bool IsActive;
    }
}
