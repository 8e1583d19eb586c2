using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

public sealed class SpokenLinesTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();

    public void Dispose() => m_stage.Dispose();

    /// <summary>Who adds a room or a temper has to give it a voice as well.</summary>
    [Fact]
    public void Every_room_and_every_temper_has_something_to_say()
    {
        var data = new SceneObject("Speech").Add<SpeechBubbleData>();
        SimSpeechItem[][] greetings =
            [data.m_welcomeSpeech, data.m_welcomeSpeechAlone, data.m_welcomeAfterWinLevel, data.m_welcomeAfterFailLevel, data.m_welcomeAfterFailHardLevel];
        Assert.All(greetings, static lines => Assert.True(lines.Length > 1));
        Assert.Equal(Enum.GetValues<SimSpeechItem.Emotions>().Length, data.m_emotionSpeech.Length);
        Assert.All(greetings.Append(data.m_emotionSpeech).SelectMany(static lines => lines), static line => Assert.NotEqual(line.textId, line.LocalizedText));
        Assert.Equal(GameConfig.RoomConfigs!.Length, data.m_roomIntroSpeech.Length);
        Assert.All(data.m_roomIntroSpeech, static intro => Assert.InRange(intro.speech.Length, 3, 4));
        Assert.Equal(
            IslandData.Instance!.m_hatchlingsData.Select(static hatchling => hatchling.config.m_temper).Distinct().Order(StringComparer.Ordinal),
            data.Groups.Select(static group => group.name).Order(StringComparer.Ordinal));
        Assert.All(data.Groups, static group =>
        {
            Assert.True(group.idleSpeech.Length > 1 && group.dialogues.Length > 1);
            Assert.All(group.dialogues, static talk => Assert.InRange(talk.speech.Length, 3, 4));
        });
    }

    [Fact]
    public void No_line_comes_again_before_all_others_were_said()
    {
        var data = new SceneObject("Speech").Add<SpeechBubbleData>();
        string[] tempers = ["bold", "grumpy"];
        int lines = data.Groups.Where(group => tempers.Contains(group.name)).Sum(static group => group.idleSpeech.Length);
        SimSpeechItem? last = null;
        for (int round = 0; round < 5; round++)
        {
            var said = new HashSet<SimSpeechItem>();
            for (int i = 0; i < lines - 1; i++)
            {
                var line = data.GetRandomSpeechItem(SimSpeechGroup.UseCaseIdleSpeech, tempers)!;
                Assert.NotEqual(last, line);
                said.Add(line);
                last = line;
            }

            Assert.True(said.Count >= lines - 2);
        }

        Assert.Null(data.GetRandomSpeechItem(SimSpeechGroup.UseCaseIdleSpeech, ["nobody"]));
        Assert.Null(data.GetRandomSpeechItem("Singing", tempers));
    }

    [Fact]
    public void Nobody_repeats_a_greeting_because_the_player_was_away()
    {
        int lines = new SceneObject("Speech").Add<SpeechBubbleData>().m_welcomeAfterWinLevel.Length;
        var said = Enumerable.Range(0, lines).Select(static _ =>
        {
            var data = new SceneObject("Speech").Add<SpeechBubbleData>();
            return data.GetRandomItem(data.m_welcomeAfterWinLevel)!.textId;
        });
        Assert.Distinct(said);
    }

    /// <summary>Beside the head, towards the middle, and never out of the picture.</summary>
    [Theory]
    [InlineData(0.5f, "Hm.")]
    [InlineData(-5.2f, "That is a much longer thought than anybody here has ever had.")]
    [InlineData(5.2f, "That is a much longer thought than anybody here has ever had.")]
    public void A_bubble_follows_its_speaker_and_stays_in_the_picture(float x, string text)
    {
        var canvas = Canvas.Make("Menus");
        var bubble = Say(canvas, x, text);
        m_stage.World.StepSeconds(0.5);
        var body = bubble.Object.Find("Body")!.Rect;
        float left = bubble.Rect.LocalPosition.X + body.LocalPosition.X + body.Min.X;
        Assert.InRange(left, canvas.Rect.Min.X + 1.9f, canvas.Rect.Max.X - body.Width - 1.9f);
        if (text.Length < 5)
            Assert.Equal(x * 100 - 100, bubble.Rect.LocalPosition.X, 0.5f);
        bubble.HideAndDestroy();
        m_stage.World.StepSeconds(0.125);
        Assert.Equal(0.5f, bubble.Get<OpacityGroup>()!.Opacity, 0.1f);
        m_stage.World.StepSeconds(0.2);
        Assert.False(bubble.Object.IsAlive);
    }

    [Fact]
    public void Two_who_speak_side_by_side_can_both_be_read()
    {
        var canvas = Canvas.Make("Menus");
        UIRect first = Say(canvas, -0.4f, "Has anyone told the bush?").Rect, second = Say(canvas, 0.1f, "I told it.").Rect;
        m_stage.World.StepSeconds(1.5);
        Assert.True(second.LocalPosition.Y >= first.LocalPosition.Y + first.Object.Find("Body")!.Rect.Height);
        first.Object.RemoveNow();
        m_stage.World.StepSeconds(1.5);
        Assert.Equal(0, second.LocalPosition.Y, 1f);
    }

    private static SpeechBubble Say(SceneObject canvas, float x, string text)
    {
        var head = new SceneObject("Head");
        head.Transform.Position = new Vector3(x, 0, 0);
        var bubble = SpeechBubble.Template.Copy<SpeechBubble>(canvas);
        bubble.SourceHead = bubble.Source = head;
        bubble.SetText(text);
        return bubble;
    }
}
