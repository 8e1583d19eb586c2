using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>A level's place on the path: a plate that floats, with a flag once the level is won.</summary>
public sealed class EventLevelNode : Component
{
    private const float Size = 0.45f;

    /// <summary>On the water, under everything that stands.</summary>
    private const int OrderOnWater = 2000;

    public Label m_numberText = null!;
    public Template m_levelNodeEffect = ParticleEffect.Template("trail_plate_lands");
    public Sprite? m_materialActive = Pictures.Get("trail/plate"), m_materialInactive = Pictures.Get("trail/plate_locked");
    public Picture m_plateRenderer = null!;
    public string m_levelNodeDrop = "trail_plate_lands";
    public Animator m_animator = null!;

    private SceneObject m_flag = null!;

    public static Template Template { get; } = new("Level node", static made =>
    {
        made.Add(new DrawLayer { Layer = "Ground", Order = OrderOnWater });
        made.Add<DrawnAsOne>();
        var plate = new SceneObject("Plate", made);
        var look = new SceneObject("Look", plate);
        look.Transform.LocalAngles = new Vector3(QuestScenery.LookDown, 0, 0);
        look.Transform.SetScale(Size);
        look.Add(new Sway { Way = new Vector2(0, 0.03f), Degrees = 1.2f, Seconds = 3.4f, Phase = LookRandom.Range(0, 1f) });
        var node = new EventLevelNode { m_animator = made.Add<Animator>().Load("trailNode") };
        node.m_flag = new SceneObject("AnimatedFlagRoot", look) { ActiveSelf = false };
        node.m_flag.Transform.LocalPosition = new Vector3(0.55f, 0.24f, 0);
        var cloth = new SceneObject("Flag", node.m_flag);
        cloth.Add(new Picture { Sprite = Pictures.Get("trail/flag") });
        cloth.Add(new Sway { Degrees = 3, Seconds = 2.3f });
        node.m_plateRenderer = new SceneObject("Renderer", look).Add(new Picture { Sprite = node.m_materialActive });
        node.m_flag.MakeLast();
        node.m_numberText = new SceneObject("Number", look).Add(new Label { FontSize = 84, Color = Kit.Cream, Wrap = false });
        node.m_numberText.Outlined(Color.FromHex("8A5637"), 9);
        node.m_numberText.Transform.LocalScale = new Vector3(1, 0.8f, 1);
        made.Add(node);
    });

    public int Number
    {
        get => int.Parse(m_numberText.Text, CultureInfo.InvariantCulture);
        set => m_numberText.Text = value.ToString(CultureInfo.InvariantCulture);
    }

    public bool IsLocked { get; private set; }

    public void SetCleared(bool cleared) => m_flag.SetActive(cleared);

    public void SetLocked(bool locked)
    {
        IsLocked = locked;
        m_animator.ResetTrigger(locked ? "Unlocked" : "Locked");
        m_animator.SetTrigger(locked ? "Locked" : "Unlocked");
        m_plateRenderer.Sprite = locked ? m_materialInactive : m_materialActive;
        m_numberText.OutlineColor = Color.FromHex(locked ? "5B7480" : "8A5637");
    }

    /// <summary>Out of sight until it drops.</summary>
    public void HoldInAir()
    {
        m_animator.Play("DropIn");
        m_animator.Speed = 0;
        m_animator.ShowAtOnce();
    }

    public void Drop(float speed) => m_animator.Speed = speed;

    /// <summary>Called by the drop when it meets the water.</summary>
    public void PlayLevelNodeDropInEffect()
    {
        AudioWrapper.Instance.PostEvent(m_levelNodeDrop);
        m_levelNodeEffect.Copy().Transform.Position = Transform.Position;
    }
}
