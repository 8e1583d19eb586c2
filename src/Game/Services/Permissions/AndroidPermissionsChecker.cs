using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Tells why each missing permission is needed, then goes on to the start screen. The game itself needs none.</summary>
public sealed class AndroidPermissionsChecker : AndroidPermissionsControllerBase
{
    private const string StartScreen = "Start";

    private SceneObject m_permissionUI = null!;
    private Button m_buttonContinue = null!;
    private Button m_buttonMoreInfo = null!;
    private Label m_textPermissionFeedback = null!;

    /// <summary>By the permissions' names, in the order in which they are asked for.</summary>
    public OrderedDictionary<string, PermissionInfo> m_permissions { get; } = [];

    public static Template Template { get; } = new("Permissions", static made =>
    {
        made.Add<AndroidPermissionsPlugin>();
        var checker = made.Add<AndroidPermissionsChecker>();
        var panel = checker.m_permissionUI = made.AddBox("Panel").DressPopup(940);
        panel.AddLitPicture("services/shield", 230);
        checker.m_textPermissionFeedback = panel.AddLabel("Feedback", "", 46, Kit.Brown).Sized(790, 60).GrowingDown();
        checker.m_buttonContinue = panel.AddTextButton("Continue", "TID_BUTTON_CONTINUE", checker.ContinueButtonClicked, width: 540);
        checker.m_buttonMoreInfo = panel.AddTextButton("More info", "TID_PERMISSIONS_MORE", checker.MoreInfoButtonClicked, "blue", 540);
        checker.OnReset();
    }, isRect: true);

    public void ContinueButtonClicked() => Continue();

    public void MoreInfoButtonClicked()
    {
        if (CurrentPermission is { } current)
            Browser.Open(m_permissions[current].URL);
    }

    protected override void OnInitializePermissions(AndroidPermissionsInitializer initializer) => initializer.AddRequiredPermissions(m_permissions.Keys);

    protected override void OnReset() => m_permissionUI.SetActive(false);

    protected override void OnPreRequestPermission(string permission) => OnPermissionDenied(permission, false);

    protected override void OnPermissionDenied(string permission, bool neverAskAgainWasChecked)
    {
        m_permissionUI.SetActive(true);
        m_textPermissionFeedback.Text = Localizer.Localize(m_permissions[permission].Message);
        m_buttonContinue.Object.SetActive(!neverAskAgainWasChecked);
        m_buttonMoreInfo.Object.SetActive(neverAskAgainWasChecked);
    }

    protected override void OnAllPermissionsGranted()
    {
        OnReset();
        World.Scenes.Load(StartScreen);
    }

    /// <param name="Message">Why it is needed; a text id.</param>
    /// <param name="URL">What to read when the device no longer asks.</param>
    public sealed record PermissionInfo(string Message, string URL);
}
