using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>Dims the whole level while something on it deserves all eyes.</summary>
public sealed class GameOverlay : SceneSingleton<GameOverlay, SingletonPolicyBase>
{
    public Picture? m_overLay;

    public void ShowOverlay() => Show(true);

    public void HideOverlay() => Show(false);

    private void Show(bool isShown)
    {
        if (m_overLay != null)
            m_overLay.Enabled = isShown;
    }
}
