using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>How a piece comes onto the board: in its place, or dropped in as a booster.</summary>
public class AppearControllerBase : Component
{
    public string m_animAppear = "";
    public string m_animDropIn = "";
    public string m_animCascading = "";
    public string m_animSettle = "";
    public string m_animSettleWater = "";
    public List<string> m_appearAudioEvents = [];
    public List<string> m_dropInAudioEvents = [];
    public List<string> m_landingAudioEvents = [];
    public float m_dropTime = 0.7f;
    public TileObjectView? m_view;

    public virtual void OnAppear() => throw new NotImplementedException();
}
