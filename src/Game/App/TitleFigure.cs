using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>Somebody on the title picture who hops and says something when tapped.</summary>
public sealed class TitleFigure : Component
{
    private const float Reach = 46;

    private Figure m_figure = null!;

    public required string Answer { get; init; }
    public required string Sound { get; init; }

    protected override void OnCreate()
    {
        m_figure = Get<Figure>()!;
        Object.AddBox("Touch").Sized(Reach * 2, Reach * 2).Add<Button>().Clicked += Respond;
    }

    private void Respond()
    {
        AudioWrapper.Instance.PostEvent(Sound);
        m_figure.SetAnimation(0, Answer, false);
        m_figure.AddAnimation(0, "IDLE", true);
    }
}
