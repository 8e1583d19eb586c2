using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>One of the team's news. What others did can be liked, once.</summary>
public sealed class SBTeamLogAnnoucementEntry : CellView
{
    public const float Height = 100;

    private SBTeamLogAnnoucementData m_data = new();
    private PopupSocialBingo m_screen = null!;
    private Label m_annoucementText = null!;
    private Button m_likeButton = null!;
    private SceneObject m_likedObject = null!;

    public static Template OwnTemplate { get; } = Make("Own news", Color.FromHex("FFE08A"));

    public static Template OtherTemplate { get; } = Make("News", Color.FromHex("FFF6E4"));

    public void Populate(SBTeamLogAnnoucementData data, PopupSocialBingo screen)
    {
        (m_data, m_screen) = (data, screen);
        m_likedObject.StopTweens();
        m_likedObject.Transform.SetScale(1);
        m_likedObject.SetActive(data.isLiked);
        m_likeButton.Object.SetActive(!data.isYourLog && !data.isLiked);
        m_annoucementText.Text = data.annoucementText;
    }

    public void OnClickLike()
    {
        AudioWrapper.Instance.PostEvent("ui_team_like");
        m_data.isLiked = true;
        m_likeButton.Object.SetActive(false);
        m_likedObject.SetActive(true);
        m_likedObject.Transform.SetScale(0.3f);
        m_likedObject.ScaleTo(1, 0.35f).SetEase(Ease.OutBack);
        GameClient.Instance!.SocialBingoTeamLogLike(m_data.logIndex, static (_, _) => { });
        m_screen.Report("like");
    }

    private static Template Make(string name, Color color) => new(name, made =>
    {
        made.Span(0, 1, 1, 1, 0, -Height, 0, 0).Pivot(0.5f, 1);
        var row = made.Add<SBTeamLogAnnoucementEntry>();
        var back = made.AddPicture("Background", "ui/chip", color).Fill(6, 5, 6, 5).Object;
        row.m_annoucementText = back.AddLabel("Text", "", 40, Kit.Brown).Fill(34, 10, 130, 6);
        row.m_annoucementText.Align = TextAlign.Left;
        row.m_annoucementText.BestFit = true;
        row.m_annoucementText.Wrap = false;
        row.m_likeButton = back.AddButton("Like", "ui/button_round", row.OnClickLike).Anchor(1, 0.5f).At(-66, 0).Sized(80, 84);
        row.m_likeButton.Content!.Object.AddPicture("Heart", "teamBingo/like", Color.White.WithAlpha(0.9f)).Sized(46, 46).At(0, 3);
        row.m_likedObject = back.AddPicture("Liked", "teamBingo/like").Anchor(1, 0.5f).At(-66, 0).Sized(66, 66).Hidden().Object;
    }, isRect: true);
}
