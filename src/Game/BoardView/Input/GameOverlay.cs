using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class GameOverlay : SceneSingleton<GameOverlay, SingletonPolicyBase>
{
    public Picture? m_overLay;

    public void ShowOverlay() => throw new NotImplementedException();
    public void HideOverlay() => throw new NotImplementedException();
}
