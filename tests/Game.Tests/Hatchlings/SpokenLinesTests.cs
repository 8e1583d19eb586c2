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
        Assert.Equal((12, 9), (data.m_welcomeSpeech.Length, data.m_welcomeSpeechAlone.Length));
        Assert.Equal((42, 9, 9), (data.m_welcomeAfterWinLevel.Length, data.m_welcomeAfterFailLevel.Length, data.m_welcomeAfterFailHardLevel.Length));
        Assert.Equal(6, data.m_emotionSpeech.Length);
        Assert.All(data.m_emotionSpeech, static line => Assert.NotEqual(line.textId, line.LocalizedText));
        Assert.Equal(GameConfig.RoomConfigs!.Length, data.m_roomIntroSpeech.Length);
        Assert.All(data.m_roomIntroSpeech, static intro => Assert.InRange(intro.speech.Length, 3, 4));
        Assert.Equal(4, data.Groups.Length);
        Assert.All(data.Groups, static group =>
        {
            Assert.Equal((18, 6), (group.idleSpeech.Length, group.dialogues.Length));
            Assert.All(group.dialogues, static talk => Assert.InRange(talk.speech.Length, 3, 4));
        });
    }

    [Fact]
    public void No_line_comes_again_before_all_others_were_said()
    {
        var data = new SceneObject("Speech").Add<SpeechBubbleData>();
        string[] tempers = ["bold", "grumpy"];
        SimSpeechItem? last = null;
        for (int round = 0; round < 5; round++)
        {
            var said = new HashSet<SimSpeechItem>();
            for (int i = 0; i < 35; i++)
            {
                var line = data.GetRandomSpeechItem(SimSpeechGroup.UseCaseIdleSpeech, tempers)!;
                Assert.NotEqual(last, line);
                said.Add(line);
                last = line;
            }

            Assert.True(said.Count >= 34);
        }

        Assert.Null(data.GetRandomSpeechItem(SimSpeechGroup.UseCaseIdleSpeech, ["nobody"]));
        Assert.Null(data.GetRandomSpeechItem("Singing", tempers));
    }

    [Fact]
    public void Nobody_repeats_a_greeting_because_the_player_was_away()
    {
        var said = Enumerable.Range(0, 8).Select(static _ =>
        {
            var data = new SceneObject("Speech").Add<SpeechBubbleData>();
            return data.GetRandomItem(data.m_welcomeAfterWinLevel)!.textId;
        });
        Assert.Equal(8, said.Distinct().Count());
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
