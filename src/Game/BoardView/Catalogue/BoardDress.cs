using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>Builds the objects that pieces and cells are made of. Places and sizes are cells, measured from the middle.</summary>
internal static class BoardDress
{
    private const float WaterLine = -0.32f;

    /// <summary>The view of a piece on the pieces' drawing layer. It has to be the first component.</summary>
    public static TileObjectView AddPieceView(this SceneObject made)
    {
        made.Add(new DrawLayer { Layer = "Pieces" });
        return made.Add<TileObjectView>();
    }

    public static SceneObject AddPart(this SceneObject parent, string name, Vector2 at = default, float scale = 1)
    {
        var part = new SceneObject(name, parent);
        part.Transform.LocalPosition = new Vector3(at, 0);
        part.Transform.LocalScale = new Vector3(scale, scale, 1);
        return part;
    }

    public static Picture AddSprite(this SceneObject parent, string name, string? picture, Vector2 at = default, float scale = 1) =>
        parent.AddPart(name, at, scale).Add(new Picture { Sprite = Pictures.Get(picture) });

    /// <summary>A picture that waits until it is needed.</summary>
    public static SceneObject AddHidden(this SceneObject parent, string name, string picture, Vector2 at = default, float scale = 1)
    {
        var hidden = parent.AddSprite(name, picture, at, scale).Object;
        hidden.SetActive(false);
        return hidden;
    }

    /// <summary>What the piece's animator moves: it holds every picture and fades them together.</summary>
    public static SceneObject AddBody(this TileObjectView view, Vector2 at = default)
    {
        var body = view.Object.AddPart("Body", at);
        body.Add<OpacityGroup>();
        return body;
    }

    /// <summary>On the body, the shadow goes when the piece goes.</summary>
    public static Picture AddShadow(this TileObjectView view, Vector2 at, float scale, SceneObject? body = null) =>
        view.m_spriteShadow = (body ?? view.Object).AddSprite("Shadow", "pieces/shadow", at, scale);

    /// <summary>Shown below a piece that stands on another one.</summary>
    public static void AddStackMarker(this TileObjectView view, float y = -0.47f) =>
        view.m_highlight = view.Object.AddHidden("StackShadow", "cells/stack_shadow", new Vector2(0, y));

    /// <summary>The water line in front of what floats. Add it last, so that it lies before the body.</summary>
    public static void AddWave(this TileObjectView view, Vector2 at = default, float scale = 0.8f)
    {
        view.m_wave = AddWave(view.Object, "Wave", "cells/wave", at, scale);
        view.m_waveParticlesTemplate = BoardEffect.Template("splash");
    }

    public static void AddWavesOfMatchable(this TileObjectView view)
    {
        view.AddWave();
        view.m_waveGoo = AddWave(view.Object, "WaveGoo", "cells/wave_goo", default, 0.8f);
        view.m_waveIce = AddWave(view.Object, "WaveIce", "cells/wave_ice", default, 0.8f);
    }

    /// <summary>Marks for boosters and goals, before everything else of the piece.</summary>
    public static void AddMarks(this TileObjectView view, Vector2 at = default, float scale = 1)
    {
        view.m_objectiveHighlight = view.Object.AddHidden("Objective", "cells/objective_highlight", at, scale);
        view.m_objectiveHighlight.Add(new Breathe { Amount = 0.04f });
        view.m_rectangleNoDrop = view.Object.AddHidden("NoDrop", "cells/no_drop", at, scale);
        view.m_colorRemoverSelectionEffect = view.Object.AddHidden("Target", "effects/target", at, scale);
        view.m_colorRemoverSelectionEffect.Add(new Breathe { Amount = 0.08f, Seconds = 0.4f });
        view.m_colorRemoverDestroyEffect = view.Object.AddHidden("Doomed", "effects/ring", at, scale);
        view.m_colorRemoverDestroyEffect.Add(new Breathe { Amount = 0.15f, Seconds = 0.25f });
        view.m_colorRemoverLaserHitEffect = BoardEffect.Template("arrival", "Overlay", 2);
        view.m_colorRemoverExplodeEffect = BoardEffect.Template("firework");
    }

    public static Figure AddFigure(this TileObjectView view, string rig, string skin, Vector2 at = default)
    {
        var figure = view.Object.AddPart("Figure", at).Add<Figure>().Load(rig, skin);
        view.m_animation = figure;
        return figure;
    }

    /// <summary>Art of one kind by hits left, the whole one first.</summary>
    public static List<Sprite> ByHitsLeft(string art, int health)
    {
        var sprites = new List<Sprite>(health);
        for (int left = health; left > 0; left--)
        {
            if (Pictures.Get($"{art}_{left}") is { } sprite)
                sprites.Add(sprite);
        }

        return sprites;
    }

    private static SceneObject AddWave(SceneObject piece, string name, string picture, Vector2 at, float scale)
    {
        var wave = piece.AddHidden(name, picture, at + new Vector2(0, WaterLine), scale);
        wave.Add(new Sway { Way = new Vector2(0.015f, 0.03f), Seconds = 1.9f });
        return wave;
    }
}
