using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class SeasonQuestItemState
{
    private const float TextLeft = 194;
    private const float PrizeWidth = 250;

    private static readonly Color s_asleep = Color.FromHex("C3D6DE");

    private Label m_title = null!;
    private Picture m_icon = null!;
    private Picture? m_chestIcon;
    private Picture? m_outfitIcon;
    private SceneObject? m_compensationIcon;
    private Picture? m_decoIcon;
    private Picture? m_fill;
    private Label? m_counter;
    private SceneObject? m_buttonPlay;
    private CountBadge? m_badge;

    internal static SeasonQuestItemState AddLocked(SceneObject entry)
    {
        var state = AddFace(entry, "Locked", "ui/card", s_asleep, Kit.SoftBrown, PrizeWidth + 40);
        state.m_icon.Color = Color.White.WithAlpha(0.55f);
        state.Object.AddPicture("Lock", "icons/lock").Anchor(0, 0.5f).At(140, -38).Sized(78, 78);
        state.AddPrize(-40);
        return state;
    }

    /// <summary>The whole card is to be pressed, since few aim for the small button on it.</summary>
    internal static SeasonQuestItemState AddActive(SceneObject entry, Action play)
    {
        var state = AddFace(entry, "Active", "ui/goal_slot", Color.White, Kit.Brown, PrizeWidth + 200);
        state.Object.Add(new Button { Shrink = 0.015f }).Clicked += play;
        state.m_title.Span(0, 0.5f, 1, 0.5f, TextLeft, 2, PrizeWidth + 200, -70);
        var bar = state.Object.AddPicture("Bar", "ui/bar_back").Span(0, 0.5f, 1, 0.5f, TextLeft, -62, PrizeWidth + 200, 8).Object;
        state.m_fill = bar.AddPicture("Fill", "ui/bar_fill_green").Fill(5, 5, 5, 5);
        state.m_counter = bar.AddLabel("Counter", "", 38, Kit.Cream).Fill(0, 2).Outlined(Kit.Brown, 6);
        state.AddPrize(-200);
        var button = state.Object.AddButton("Play", "ui/button_round_green", play).Anchor(1, 0.5f).At(-108, 4).Sized(148, 150);
        button.IsMain = true;
        button.Content!.Object.AddPicture("Icon", "icons/play").Sized(70, 70).At(6, 8);
        state.m_badge = CountBadge.AddTo(button.Content.Object, 99);
        state.m_buttonPlay = button.Object;
        return state;
    }

    internal static SeasonQuestItemState AddCompleted(SceneObject entry)
    {
        var state = AddFace(entry, "Completed", "ui/card", Color.FromHex("E6F6D2"), Kit.Brown, 200);
        state.Object.AddPicture("Check", "ui/check").Anchor(1, 0.5f).At(-108, 4).Sized(112, 112);
        return state;
    }

    private static SeasonQuestItemState AddFace(SceneObject entry, string name, string card, Color tint, Color text, float right)
    {
        var face = entry.AddBox(name).Fill();
        face.Add<OpacityGroup>();
        var state = face.Add<SeasonQuestItemState>();
        face.AddPicture("Card", card, tint).Fill();
        state.m_icon = face.AddPicture("Icon").Anchor(0, 0.5f).At(106, 4).Sized(136, 136);
        state.m_icon.PreserveAspect = true;
        state.m_title = face.AddLabel("Title", "", 54, text).Fill(TextLeft, 30, right, 26);
        state.m_title.Align = TextAlign.Left;
        state.m_title.BestFit = true;
        return state;
    }

    /// <summary>The chest at the quest's end, and what is known of its content.</summary>
    private void AddPrize(float right)
    {
        var prize = Object.AddBox("Prize").Anchor(1, 0.5f).Pivot(1, 0.5f).At(right, 4).Sized(PrizeWidth, 150);
        prize.Add(new Button()).Clicked += OnPrizePressed;
        m_chestIcon = prize.AddPicture("Chest").Anchor(0, 0.5f).At(66, -2).Sized(126, 126);
        m_chestIcon.PreserveAspect = true;
        m_outfitIcon = prize.AddPicture("Outfit").Anchor(1, 0.5f).At(-62, 4).Sized(128, 128).Hidden();
        m_outfitIcon.PreserveAspect = true;
        m_compensationIcon = prize.AddPicture("Instead", "icons/crafting_token").Anchor(1, 0).At(-24, 28).Sized(58, 58).Hidden().Object;
        m_decoIcon = prize.AddPicture("Decoration").Anchor(0, 0).At(112, 36).Sized(84, 84).Hidden();
        m_decoIcon.PreserveAspect = true;
    }
}
