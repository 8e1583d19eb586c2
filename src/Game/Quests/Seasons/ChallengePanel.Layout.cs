using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class ChallengePanel
{
    public const float Width = 940;
    public const float Height = 236;

    private Animator m_animator = null!;
    private Label m_timer = null!;
    private Label m_textPrice = null!;
    private Label m_textPleaseWait = null!;
    private SceneObject m_buttonStartNow = null!;
    private Picture m_questIcon = null!;
    private Label m_questName = null!;
    private Picture m_fill = null!;
    private Label m_progress = null!;

    /// <summary>Three faces, one upon the other; the animator shows one of them.</summary>
    public static Template Template { get; } = new("Challenge panel", static made =>
    {
        made.Sized(Width, Height);
        made.AddPicture("Card", "seasons/challenge").Fill();
        var panel = new ChallengePanel();
        panel.AddLocked(AddFace(made, "Locked"));
        panel.AddWaiting(AddFace(made, "Waiting"));
        panel.AddActive(AddFace(made, "Active"));
        panel.m_animator = made.Add<Animator>().Load("challengePanel");
        made.Add(panel);
    }, isRect: true);

    private static SceneObject AddFace(SceneObject made, string name)
    {
        var face = made.AddBox(name).Fill();
        face.Add<OpacityGroup>();
        return face;
    }

    private void AddLocked(SceneObject face)
    {
        face.AddPicture("Lock", "icons/lock").Anchor(0, 0.5f).At(122, 4).Sized(124, 124);
        AddLine(face, "Text", "TID_CHALLENGES_LOCKED", 46).Fill(220, 40, 44, 40);
    }

    private void AddWaiting(SceneObject face)
    {
        face.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).At(122, 4).Sized(124, 124);
        m_timer = AddLine(face, "Time", "", 44).Fill(220, 40, 380, 40);
        var button = face.AddButton("Start now", "ui/button_green", OnStartNow).Anchor(1, 0.5f).At(-200, 4).Sized(320, 148);
        m_buttonStartNow = button.Object;
        var price = button.Content!.Object;
        price.AddPicture("Coin", "icons/coin").Anchor(0, 0.5f).At(76, 8).Sized(78, 78);
        m_textPrice = price.AddLabel("Price", "", 58, Kit.Cream).Fill(120, 36, 34, 18).Outlined(Color.FromHex("3C7A24"));
        m_textPrice.BestFit = true;
        m_textPrice.Wrap = false;
        m_textPleaseWait = face.AddText("Please wait", "TID_PLEASE_WAIT", 40, Kit.Cream).Anchor(1, 0.5f).At(-200, 4).Sized(320, 100).Outlined(Kit.Night, 6);
    }

    private void AddActive(SceneObject face)
    {
        m_questIcon = face.AddPicture("Icon", null).Anchor(0, 0.5f).At(122, 4).Sized(150, 150);
        m_questIcon.PreserveAspect = true;
        m_questName = AddLine(face, "Name", "", 48).Span(0, 0.5f, 1, 0.5f, 220, 4, 260, -84);
        m_questName.Wrap = false;
        m_questName.BestFit = true;
        var bar = face.AddPicture("Bar", "ui/bar_back").Span(0, 0.5f, 1, 0.5f, 220, -66, 260, 14).Object;
        m_fill = bar.AddPicture("Fill", "ui/bar_fill_orange").Fill(5, 5, 5, 5);
        m_progress = bar.AddLabel("Progress", "", 36, Kit.Cream).Fill(0, 2, 0, 0).Outlined(Kit.Brown, 6);
        var play = face.AddButton("Play", "ui/button_round_green", OnPlayChallengeQuest).Anchor(1, 0.5f).At(-128, 4).Sized(172, 172);
        play.IsMain = true;
        play.Content!.Object.AddPicture("Icon", "icons/play").Sized(84, 84).At(6, 8);
    }

    private static Label AddLine(SceneObject face, string name, string textId, float size)
    {
        var line = textId.Length > 0 ? face.AddText(name, textId, size, Kit.Cream) : face.AddLabel(name, "", size, Kit.Cream);
        line.Align = TextAlign.Left;
        return line.Outlined(Kit.Night, 6);
    }
}
