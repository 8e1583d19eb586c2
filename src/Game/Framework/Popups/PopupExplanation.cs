using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Explains something in a few lines, each with a picture.</summary>
public abstract class PopupExplanation : PopupBase
{
    private const float Width = 820;
    private const float LineHeight = 230;
    private const float PictureSide = 190;

    /// <summary>The player has read it.</summary>
    protected virtual void OnRead() => OnCloseButtonPressed();

    protected void Dress(string titleId, params ReadOnlySpan<(string? Picture, string TextId)> lines)
    {
        this.ComesFromBelow();
        var made = Object.DressPopup(960, 22, top: 150);
        for (int i = 0; i < lines.Length; i++)
        {
            var line = made.AddPicture("Line", "ui/panel_inner").Sized(Width, LineHeight).Object;
            // They take turns in standing left and right, as one tells a story.
            bool isLeft = i % 2 == 0;
            float inset = PictureSide + 56;
            line.AddPicture("Picture", lines[i].Picture).Anchor(isLeft ? 0 : 1, 0.5f).At(isLeft ? inset / 2 : -inset / 2, 0).Sized(PictureSide, PictureSide)
                .Breathing(0.03f, 1 + i * 0.2f).PreserveAspect = true;
            line.AddText("Text", lines[i].TextId, 48, Kit.Brown).Fill(isLeft ? inset : 36, 20, isLeft ? 36 : inset, 20).BestFit = true;
        }

        made.AddTextButton("Great", "TID_BTN_GREAT", OnRead, width: 480).Breathing();
        made.AddTitle(titleId, 720);
    }
}
