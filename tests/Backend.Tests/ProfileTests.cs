using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.Hatchlings;
using Plumora.Game.Services;

namespace Plumora.Backend;

public sealed class ProfileTests : IDisposable
{
    private readonly GameServer m_server = ServerStage.Start();
    private readonly GameStage m_device = new();

    public void Dispose()
    {
        m_device.Dispose();
        ServerStage.Stop(m_server);
    }

    [Fact]
    public void A_new_player_gets_a_name_and_a_face_that_the_server_keeps()
    {
        m_device.StartAt(m_server);
        var player = m_device.SignIn(m_server);
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        m_device.Progress.SetLastLevelIndex(30);
        var settings = m_device.Get<PopupSettings>();
        settings.Open();
        m_device.WaitFor(() => m_device.Progress.GetAvatarSeed() != 0);
        m_device.Settle();
        var panel = settings.Object.GetBelow<ProfileSelection>()!;
        panel.OnRightHatchling();
        int chosen = panel.AvatarSeed;
        settings.OnCloseButtonPressed();
        m_device.WaitFor(() => m_device.Progress.GetAvatarSeed() == chosen);
        int name = m_device.Progress.GetNameSeed();
        Assert.NotEqual(0, name);
        var file = m_server.Database.Read(transaction => Players.Players.Find(transaction, player.PlayerId))!.Value.File;
        Assert.Equal((name, chosen), (file.nameSeed, file.imageSeed));
    }
}
