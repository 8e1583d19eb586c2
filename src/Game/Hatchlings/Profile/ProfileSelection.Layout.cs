using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class ProfileSelection
{
    private const float AvatarX = -222, TextX = 186;

    private AvatarDisplay m_avatarDisplay = null!;
    private Label m_profileName = null!;
    private SceneObject m_pictureSelectionButtons = null!;
    private SceneObject m_otherPictures = null!;
    private Button m_fbButton = null!;
    private Button m_seasonalButton = null!;

    public static ProfileSelection AddTo(SceneObject settings)
    {
        var place = settings.AddPicture("Profile", "ui/panel_inner").Sized(820, 300).Object;
        var panel = new ProfileSelection();
        panel.m_avatarDisplay = AvatarDisplay.Template.Copy<AvatarDisplay>(place);
        panel.m_avatarDisplay.At(AvatarX, 4).Scaled(0.9f);
        panel.m_pictureSelectionButtons = place.AddBox("Arrows").At(AvatarX, 0).Sized(340, 100);
        AddRound(panel.m_pictureSelectionButtons, "Left", "icons/arrow", -126, 0, panel.OnLeftHatchling, isMirrored: true);
        AddRound(panel.m_pictureSelectionButtons, "Right", "icons/arrow", 126, 0, panel.OnRightHatchling);

        var beside = place.AddColumn("Beside", 14).At(TextX, 0).Sized(420, 260).Object;
        var line = beside.AddRow("Name", 10).Sized(420, 106).Object;
        var field = line.AddPicture("Field", "ui/text_field").Sized(312, 96).Object;
        panel.m_profileName = field.AddLabel("Text", "…", 42, Kit.Brown).Fill(28, 12, 28, 8);
        panel.m_profileName.BestFit = true;
        panel.m_profileName.Wrap = false;
        panel.m_profileName.OutlineWidth = 4;
        AddRound(line, "New name", "icons/retry", 0, 0, panel.OnSelectRandomName);
        panel.m_otherPictures = beside.AddRow("Other pictures", 26).Sized(420, 106).Object;
        panel.m_seasonalButton = AddRound(panel.m_otherPictures, "Seasonal", "icons/calendar", 0, 0, panel.ToggleSeasonal);
        panel.m_fbButton = AddRound(panel.m_otherPictures, "Social", "services/people", 0, 0, panel.ResetAvatar);
        return place.Add(panel);
    }

    private static Button AddRound(SceneObject parent, string name, string icon, float x, float y, Action tapped, bool isMirrored = false)
    {
        var button = parent.AddButton(name, "ui/button_round", tapped).At(x, y).Sized(98, 106);
        var picture = button.Content!.Object.AddPicture("Icon", icon).At(0, 5).Sized(62, 62);
        picture.Rect.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        return button;
    }
}
