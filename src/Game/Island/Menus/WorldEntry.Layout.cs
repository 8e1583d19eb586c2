using Plumora.Engine;

namespace Plumora.Game.Island;

public sealed partial class WorldEntry
{
    public const float Width = 900;
    public const float Height = 636;

    private const float PictureHeight = 430;

    private AreaBar m_areaBar = null!;
    private Picture m_worldImage = null!;
    private SceneObject m_overlay = null!;
    private SceneObject m_lock = null!;
    private SceneObject m_lockBreak = null!;
    private Button m_button = null!;

    public static Template Template { get; } = new("WorldEntry", static made =>
    {
        made.Sized(Width, Height);
        var entry = made.Add<WorldEntry>();
        entry.m_button = made.AddButton("Card", "ui/card", entry.OnEntryClicked).Fill();
        var face = entry.m_button.Content!.Object;
        entry.m_worldImage = face.AddPicture("Picture", "island/card_unknown").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -34).Sized(Width - 76, PictureHeight);
        entry.m_overlay = face.AddBox("Locked").Anchor(0.5f, 1).At(0, -34 - PictureHeight / 2).Sized(Width - 76, PictureHeight).Hidden();
        entry.m_lock = entry.m_overlay.AddPicture("Lock", "icons/lock").Sized(170, 170).Object;
        entry.m_overlay.Add(new Button { Travel = 0 }).Clicked += entry.RattleLock;
        entry.m_areaBar = AreaBar.AddToCard(face, Width - 40);
        entry.m_lockBreak = face.AddBox("Lock breaks").Anchor(0.5f, 1).At(0, -34 - PictureHeight / 2).Sized(0, 0).Hidden();
        entry.m_lockBreak.Add<ParticleEffect>().Load("island_lock_breaks");
    }, isRect: true);
}
