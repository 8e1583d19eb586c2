using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class AvatarDisplay
{
    private static readonly string[] s_frames = ["wood", "bronze", "silver", "gold"];

    /// <summary>240 units square; rows scale it. The outfit's level chooses the frame.</summary>
    public static Template Template { get; } = new("Avatar", made =>
    {
        made.Sized(240, 240);
        var display = made.Add(new AvatarDisplay
        {
            m_bgFrameColors = [Color.FromHex("A9DDD2"), Color.FromHex("F6C9A0"), Color.FromHex("BFD6EE"), Color.FromHex("FFE08A")],
            m_defaultPicture = Pictures.Get("icons/hatchling"),
        });
        display.m_frameBackground = made.AddPicture("Background", "avatars/background").Fill();
        display.m_profilePicture = made.AddPicture("Picture", "icons/hatchling").Fill(30, 30, 30, 30);
        display.m_profilePicture.PreserveAspect = true;
        display.m_frameSelector = made.AddBox("Frames").Fill().Add<GraphicSelector>();
        foreach (string frame in s_frames)
            display.m_frameSelector.objectList.Add(display.m_frameSelector.Object.AddPicture(frame, "avatars/frame_" + frame).Fill().Object);
        display.neoFrameNoFrame = made.AddPicture("Premium", "avatars/premium").Fill(-16, -16, -16, -16).Hidden().Object;
        display.neoFrameWithFrame = made.AddPicture("Premium with frame", "avatars/premium_crown").Anchor(0.5f, 1).At(0, 8).Hidden().Object;
    }, isRect: true);
}
