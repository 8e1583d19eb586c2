using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed partial class ColorRemoverButton
{
    public static ColorRemoverButton AddTo(SceneObject parent, SceneObject info)
    {
        var button = parent.AddBox("Colour remover").Add<ColorRemoverButton>();
        button.Build("icons/color_remover", info);
        button.m_powerupInfoMessageText = "TID_BOOSTER_COLOR_REMOVER_TOOLTIP";
        button.m_colorRemover = ColorRemover.AddTo(button.m_figure);
        return button;
    }
}
