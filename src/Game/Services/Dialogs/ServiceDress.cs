using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>What the popups of the services have in common: one large thing in a warm light, and a few words below.</summary>
public static class ServiceDress
{
    private static readonly Color s_light = Color.FromHex("FFD98A");

    /// <summary>Answers the popup's column, for the buttons.</summary>
    public static SceneObject DressQuestion(this PopupBase popup, string titleId, string picture, string textId, float width = 940)
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(width, spacing: 34);
        made.AddLitPicture(picture, 230);
        made.AddText("Text", textId, 46, Kit.Brown).Sized(width - 150, 60).GrowingDown();
        // The ribbon's text is wider in some languages than the words below it.
        made.AddTitle(titleId, Math.Min(760, width - 140));
        return made;
    }

    public static Picture AddLitPicture(this SceneObject parent, string picture, float size)
    {
        var place = parent.AddBox("Picture").Sized(size * 1.6f, size + 10);
        place.AddPicture("Glow", "ui/glow", s_light).Sized(size * 2.3f, size * 1.7f);
        var shown = place.AddPicture("Shown", picture).Sized(size * 1.4f, size).Breathing(0.035f, 1.3f);
        shown.PreserveAspect = true;
        return shown;
    }

    /// <summary>Two answers of the same weight.</summary>
    public static void AddAnswers(this SceneObject parent, string noId, Action no, string yesId, Action yes, string noColor = "orange")
    {
        var answers = parent.AddRow("Answers", 32).Sized(812, 148);
        answers.Object.AddTextButton("No", noId, no, noColor, 390);
        answers.Object.AddTextButton("Yes", yesId, yes, "green", 390);
    }

    /// <summary>A quiet button for what few people look for.</summary>
    public static Button AddSmallButton(this SceneObject parent, string name, string textId, Action clicked, string color = "blue", float width = 400)
    {
        var button = parent.AddTextButton(name, textId, clicked, color, width).Sized(width, 112);
        button.IsMain = false;
        var label = button.Content!.Object.GetBelow<Label>(includeHidden: true)!;
        label.FontSize = 42;
        label.Fill(34, 26, 34, 14);
        return button;
    }

    /// <summary>A wide button with a picture before its text.</summary>
    public static Button AddIconButton(
        this SceneObject parent, string name, string icon, string textId, Action clicked, string color, float width = 640)
    {
        var button = parent.AddTextButton(name, textId, clicked, color, width);
        var content = button.Content!.Object;
        content.GetBelow<Label>(includeHidden: true)!.Fill(150, 36, 44, 18);
        content.AddPicture("Icon", icon).Anchor(0, 0.5f).At(92, 8).Sized(92, 92).PreserveAspect = true;
        return button;
    }

    public static Slider AddSlider(this SceneObject parent, string name, float width, float max)
    {
        var track = parent.AddPicture(name, "ui/slider_back").Sized(width, 60).Object;
        var fill = track.AddPicture("Fill", "ui/slider_fill").Span(0, 0, 0, 1, 7, 7, 0, 7).Rect;
        var handle = track.AddPicture("Handle", "ui/slider_knob").Anchor(0, 0.5f).Sized(112, 120).Rect;
        return track.Add(new Slider { Max = max, Fill = fill, Handle = handle });
    }
}
