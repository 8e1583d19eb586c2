using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

public sealed partial class SeasonGoalChestInRoom
{
    private const float BubbleHeight = 3.1f;

    private Animator m_animator = null!;
    private Figure m_animatedChest = null!;
    private Label m_progressText = null!;
    private SceneObject m_progressIndicatorRoot = null!;
    private Animator m_progressBubbleAnimator = null!;
    private SceneObject m_appearDisappearEffect = null!;

    public static Template Template { get; } = new("Season chest", static made =>
    {
        made.Layer = RoomLayers.Decoration;
        var chest = new SeasonGoalChestInRoom { m_animatedChest = made.AddChest(ChestType.SeasonGrand) };
        made.Add(new BoxCollider { Center = new Vector3(0, 1, 0), Size = new Vector3(2.4f, 2.2f, 0.8f) });
        chest.m_animator = made.Add<Animator>().Load("seasonChest");
        chest.AddBubble(made);
        chest.m_appearDisappearEffect = new SceneObject("Effect", made) { ActiveSelf = false };
        chest.m_appearDisappearEffect.Transform.LocalPosition = new Vector3(0, 1, 0);
        chest.m_appearDisappearEffect.Add<ParticleEffect>().Load("reward_puff");
        made.Add(chest);
        made.Add<Economy.ChestUnboxerSpawner>();
    });

    private void AddBubble(SceneObject made)
    {
        m_progressIndicatorRoot = new SceneObject("Progress", made);
        m_progressIndicatorRoot.Transform.LocalPosition = new Vector3(0, BubbleHeight, 0);
        var bubble = new SceneObject("Bubble", m_progressIndicatorRoot, isRect: true).Sized(330, 104);
        bubble.Transform.SetScale(1 / GameScreen.UnitsPerWorldUnit);
        var look = bubble.AddBox("Look").Fill();
        look.AddPicture("Back", "ui/bubble").Fill();
        look.AddPicture("Tail", "ui/bubble_point").Anchor(0.5f, 0).Pivot(0.5f, 1).At(0, 16);
        m_progressText = look.AddLabel("Text", "", 46, Kit.Brown).Fill(24, 20, 24, 16);
        m_progressText.BestFit = true;
        m_progressText.Wrap = false;
        m_progressBubbleAnimator = bubble.Add<Animator>().Load("seasonChestProgress");
    }
}
