using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Grass, and the birds that carry it along: each speaks of what it can do.</summary>
public sealed class Match3Tutorial_Grass : Match3Tutorial
{
    public Sprite? tutorialPyrraSprite;
    public Sprite? tutorialVexelSprite;
    public Sprite? tutorialThudraSprite;

    public override void Construct() => Teach(
        () =>
        {
            BlockMove = true;
            SetCustomCharacter(tutorialVexelSprite);
            TextOnTop("TID_GRASS_TUT1", tap: true);
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(1);
            BlockMove = false;
            SetCustomCharacter(tutorialVexelSprite);
            TextOnTop("TID_GRASS_TUT2");
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(2);
            BlockMove = false;
            SetCustomCharacter(tutorialPyrraSprite);
            TextOnTop("TID_GRASS_TUT3");
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(3);
            BlockMove = false;
            SetCustomCharacter(tutorialPyrraSprite);
            TextOnTop("TID_GRASS_TUT4");
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(4);
            BlockMove = false;
            SetCustomCharacter(tutorialThudraSprite);
            TextOnTop("TID_GRASS_TUT5");
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(5);
            BlockMove = true;
            SetCustomCharacter(tutorialVexelSprite);
            TextOnTop("TID_GRASS_TUT6", tap: true);
        },
        () => GiveBoardBack(immediate: true));

    public void SetCustomCharacter(Sprite? sprite) => m_characterSprite = sprite;
}
