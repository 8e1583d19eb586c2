using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class PopupThemeMatchableFTUE
{
    private const float PieceSize = 150;

    private TutorialSpeechBubble speechBubble = null!;
    private TutorialCharacterLayout characterLayout = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupThemeMatchableFTUE>(static popup =>
    {
        popup.m_openDirection = popup.m_closeDirection = PopupManager.Direction.None;
        popup.m_openDuration = 0.45f;
        popup.m_closeDuration = 0.35f;
        var made = popup.Object.Fill();
        var pieces = made.AddPicture("Pieces", "ui/panel").Anchor(0.5f, 0.66f).Sized(980, 280);
        string[] names = ["kite", "lantern", "sweet", "bell", "fan"];
        for (int i = 0; i < names.Length; i++)
        {
            var piece = pieces.Object.AddPicture(names[i], "pieces/festival_" + names[i]).Sized(PieceSize, PieceSize).At((i - (names.Length - 1) / 2f) * (PieceSize + 24), 0);
            piece.Object.Add(new Sway { Degrees = 5, Seconds = 1.2f + i * 0.13f });
        }

        popup.characterLayout = TutorialCharacterLayout.AddTo(made, isLeft: true);
        popup.speechBubble = popup.characterLayout.m_speechBubble;
    });
}
