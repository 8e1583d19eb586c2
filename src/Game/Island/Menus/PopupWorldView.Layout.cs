using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed partial class PopupWorldView
{
    private SceneObject m_content = null!;
    private ScrollView m_scrollRect = null!;
    private Button m_continueButton = null!;
    private SceneObject m_fireworks = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupWorldView>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.Fill();
        made.AddPicture("Sea", "island/sea").Blocking().Object.Add<CoverWindow>();
        popup.m_scrollRect = made.AddScroll("Rooms").Fill(0, 0, 0, 0);
        popup.m_content = popup.m_scrollRect.Content.Object;
        popup.m_content.Add(new LineLayout
        {
            IsColumn = true,
            FitHeight = true,
            Spacing = new Vector2(46),
            Padding = new Vector4(0, 330, 0, 250),
        });
        made.AddTitle("TID_WORLD_VIEW_TITLE", 760).Object.Parent!.Anchor(0.5f, 1).At(0, -112);
        popup.m_continueButton = made.AddTextButton("Continue", "TID_BUTTON_CONTINUE", popup.OnContinue, width: 460).Anchor(0.5f, 0).At(0, 130);
        popup.m_fireworks = made.AddBox("Fireworks").At(0, 240).Sized(0, 0).Hidden();
        popup.m_fireworks.Add<ParticleEffect>().Load("island_fireworks");
    });
}
