using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>One level of a row.</summary>
public sealed class QuestTrackItem : Component
{
    private Label m_levelNumber = null!;
    private Animator m_animator = null!;
    private SceneObject m_genericBackground = null!;
    private SceneObject m_chestBackground = null!;
    private QuestTrackItemData m_data = new();

    public static Template Template { get; } = new("Item", static made =>
    {
        made.Sized(130, 130);
        var item = new QuestTrackItem { m_animator = made.Add<Animator>().Load("questTrackItem") };
        var face = made.AddBox("Face").Fill();
        item.m_genericBackground = face.AddPicture("Place", "ui/goal_slot").Fill().Object;
        item.m_chestBackground = face.AddPicture("Chest", "icons/chest").Fill(10, 10, 10, 10).Hidden().Object;
        face.AddPicture("Light", "ui/glow", Color.FromHex("FFE08A")).Sized(230, 230).Hidden();
        item.m_levelNumber = face.AddLabel("Number", "", 66, Kit.Cream).Fill(10, 16, 10, 16).Outlined(Kit.Brown, 7);
        face.AddPicture("Tick", "icons/check").Sized(92, 92).Hidden();
        face.AddPicture("Cross", "icons/cross").Sized(92, 92).Hidden();
        made.Add(item);
    }, isRect: true);

    public bool IsActive => m_data.state == QuestItemState.Active;

    public void SetData(QuestTrackItemData data) => m_data = data;

    public void Complete() => m_animator.SetTrigger("Complete");

    public void Fail() => m_animator.SetTrigger("Fail");

    public void Activate() => m_animator.SetTrigger("Activate");

    public void Pulse() => m_animator.SetTrigger("Pulse");

    protected override void OnFirstRun()
    {
        m_genericBackground.SetActive(true);
        m_chestBackground.SetActive(false);
        m_levelNumber.Text = (m_data.index + 1).ToString(CultureInfo.InvariantCulture);
        if (m_data.state != QuestItemState.Inactive)
            m_animator.SetTrigger(m_data.state switch { QuestItemState.Active => "ForceActivate", QuestItemState.Completed => "ForceComplete", QuestItemState.Failed => "ForceFail", _ => "ForceIdle" });
    }
}
