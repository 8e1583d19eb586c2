using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A pulsing rim around a piece that a move would touch. The first colour stays until the light goes out.</summary>
public sealed class HighlightController : PieceController
{
    public SceneObject? m_rimLightEffect;
    public SceneObject? m_rimLightEffectColored;
    public SceneObject? m_rimLightEffectGoo;
    public SceneObject? m_rimLightEffectGooColored;
    public SceneObject? m_rimLightEffectIce;
    public SceneObject? m_rimLightEffectIceColored;

    private bool m_isHighlighted;

    public void TileHighlighted(TileObject.Type type)
    {
        if (m_isHighlighted || Stage is not { } stage)
            return;
        m_isHighlighted = true;
        var view = m_view!;
        var color = stage.HighlightColor(type);
        if (!view.TileObject!.IsMatchable)
        {
            if (m_rimLightEffect == null)
                return;
            m_rimLightEffect.SetActive(true);
            TweenColorIn(m_rimLightEffect, Color.White);
            m_rimLightEffectColored?.SetActive(true);
            TweenColorIn(m_rimLightEffectColored, color);
            return;
        }

        Light(m_rimLightEffect, m_rimLightEffectColored, !view.IsInGoo, color);
        Light(m_rimLightEffectGoo, m_rimLightEffectGooColored, view.IsInGoo, color);
        if (view.IsInIce)
            Light(m_rimLightEffectIce, m_rimLightEffectIceColored, true, color);
    }

    public void TileUnhighlighted()
    {
        ResetAndHide(m_rimLightEffectColored);
        ResetAndHide(m_rimLightEffectGooColored);
        ResetAndHide(m_rimLightEffect);
        ResetAndHide(m_rimLightEffectGoo);
        ResetAndHide(m_rimLightEffectIce);
        ResetAndHide(m_rimLightEffectIceColored);
        m_isHighlighted = false;
    }

    public void TweenColorIn(SceneObject? rim, Color color) => Pulse(rim, color, Stage!.m_highlightMinAlpha, Stage.m_highlightMaxAlpha);

    public void TweenColorIn(SceneObject? rim, Color color, float alpha) =>
        Pulse(rim, color, Stage!.m_highlightMinAlpha * alpha, alpha);

    public void ResetAndHide(SceneObject? rim)
    {
        if (rim == null)
            return;
        rim.StopTweens();
        rim.Get<Picture>()!.Color = Color.Clear;
        rim.SetActive(false);
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnTileHighlighted = TileHighlighted;
        view.OnTileUnhighlighted = TileUnhighlighted;
    }

    private void Light(SceneObject? rim, SceneObject? colored, bool isOn, Color color)
    {
        if (rim == null)
            return;
        rim.SetActive(isOn);
        TweenColorIn(rim, Color.White);
        colored?.SetActive(isOn);
        TweenColorIn(colored, color, color.A);
    }

    private void Pulse(SceneObject? rim, Color color, float from, float to)
    {
        if (rim?.Get<Picture>() is not { } picture)
            return;
        picture.Color = color.WithAlpha(from);
        World.Tweens.Value(rim, from, to, Stage!.m_highlightFlickeringTime, alpha => picture.Opacity = alpha).SetLoops(-1);
    }
}
