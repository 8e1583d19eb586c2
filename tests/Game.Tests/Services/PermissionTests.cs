using Plumora.Engine;

namespace Plumora.Game.Services;

public sealed class PermissionTests : IDisposable
{
    private const string Camera = "camera", Files = "files";

    private readonly GameStage m_device = new();
    private readonly List<string> m_loaded = [];

    public PermissionTests()
    {
        m_device.Start();
        m_device.World.Scenes.Register("Start", () => m_loaded.Add("Start"));
    }

    public void Dispose() => m_device.Dispose();

    [Fact]
    public void The_game_needs_no_permission()
    {
        Open();
        Assert.Equal(["Start"], m_loaded);
    }

    [Fact]
    public void Each_missing_permission_is_explained_before_the_device_asks()
    {
        var device = DevicePermissions.Current;
        device.Missing.Add(Files);
        device.IsGrantedWhenAsked = false;
        var checker = Open(Camera, Files);
        Assert.Equal(("why files", true, false), Look(checker));
        checker.ContinueButtonClicked();
        Assert.Equal(("why files", false, false), Look(checker));
        m_device.World.StepSeconds(0.1);
        Assert.Equal(("why files", true, false), Look(checker));

        // Never to be asked again: the device's own settings are the only way left.
        device.CanAskAgain = false;
        checker.ContinueButtonClicked();
        m_device.World.StepSeconds(0.1);
        Assert.Equal(("why files", false, true), Look(checker));
        string opened = "";
        Lumet.Browser.Opener = address => opened = address;
        checker.MoreInfoButtonClicked();
        Assert.Equal("https://example.org/files", opened);

        device.Missing.Clear();
        foreach (int seconds in (int[])[120, 121])
        {
            Assert.Empty(m_loaded);
            m_device.World.Pause(true);
            m_device.Clock.Now += TimeSpan.FromSeconds(seconds);
            m_device.World.Pause(false);
            m_device.World.StepSeconds(0.1);
        }

        Assert.Equal(["Start"], m_loaded);
    }

    private AndroidPermissionsChecker Open(params string[] permissions)
    {
        var checker = AndroidPermissionsChecker.Template.Copy<AndroidPermissionsChecker>(Canvas.Make("Gate"));
        foreach (string permission in permissions)
            checker.m_permissions.Add(permission, new AndroidPermissionsChecker.PermissionInfo("why " + permission, "https://example.org/" + permission));
        m_device.World.StepSeconds(0.1);
        return checker;
    }

    private static (string Text, bool CanContinue, bool HasMore) Look(AndroidPermissionsChecker checker) =>
        (checker.Object.FindDeep("Feedback")!.Get<Label>()!.Text, checker.Object.FindDeep("Continue")!.IsActive, checker.Object.FindDeep("More info")!.IsActive);
}
