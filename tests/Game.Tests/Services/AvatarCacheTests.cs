using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

public sealed class AvatarCacheTests : IDisposable, IWebTransport
{
    private readonly GameStage m_device = new();
    private readonly TaskCompletionSource<WebAnswer> m_answer = new();

    public void Dispose() => m_device.Dispose();

    [Theory]
    [InlineData("friend-1", true)]
    [InlineData("../friend", false)]
    [InlineData("", false)]
    public void Only_an_id_that_names_a_file_is_kept(string friend, bool isKept)
    {
        m_device.Start();
        var cache = new SceneObject("Cache").Add<AvatarCache>();
        cache.SaveAvatar(new PixelImage(2, 2), friend, UserPrefs.CurrentUserId);
        Assert.Equal(isKept ? [m_device.UserFolder + "/avatars/friend-1.png"] : [], m_device.Disk.Files(m_device.UserFolder + "/avatars"));
    }

    [Fact]
    public void A_picture_belongs_to_the_player_who_asked_for_it()
    {
        m_device.Start();
        m_device.World.Web.Transport = this;
        m_device.Login("one", HatchServices.UserLoginStatuses.NewUser);
        Hatch.Instance!.Get<FBNetwork>()!.Friends["f"] = new FBNetwork.FriendInfo("f", "Fay", "https://example.org/f");
        var cache = new SceneObject("Cache").Add<AvatarCache>();
        string folder = m_device.UserFolder + "/avatars";
        cache.StartRoutine(cache.LoadAvatarTexture("f"));
        m_device.Login("two", HatchServices.UserLoginStatuses.SwitchedUser);
        cache.LoadCached();
        m_answer.SetResult(new WebAnswer(200, "OK", new PixelImage(2, 2).ToPng()));
        m_device.World.StepSeconds(0.2);
        Assert.Null(cache.GetAvatarTexture("f"));
        Assert.Equal([folder + "/f.png"], m_device.Disk.Files(folder));

        m_device.Disk.Replace(folder + "/broken.png", [1, 2, 3]);
        m_device.Login("one", HatchServices.UserLoginStatuses.SwitchedUser);
        cache.LoadCached();
        Assert.NotNull(cache.GetAvatarTexture("f"));
        Assert.Single(m_device.Disk.Files(folder));
    }

    Task<WebAnswer> IWebTransport.Send(WebRequest request, CancellationToken abandoned) =>
        request.Url.EndsWith("/f", StringComparison.Ordinal) ? m_answer.Task : Task.FromResult(WebAnswer.Failed("No network"));
}
