using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

public sealed partial class PowerUpButton
{
    /// <summary>In the player's hand he is smaller, so that the cell below him can be seen.</summary>
    private const float SizeInHand = 0.72f;

    public static PowerUpButton AddTo(SceneObject parent, SceneObject info)
    {
        var button = parent.AddBox("Big bird").Add<PowerUpButton>();
        button.Build("icons/booster_hulvar", info);
        button.m_powerupInfoMessageText = "TID_BOOSTER_THUDRA_TOOLTIP";
        button.m_hulvar = button.m_figure.AddPart("Hulvar", default, SizeInHand);
        button.m_hulvar.Add<Figure>().Load("bird", "hulvar");
        return button;
    }
}
