using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed class SpeechTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly HatchlingBT m_pip;

    public SpeechTests()
    {
        m_stage.StartRoom();
        m_pip = m_stage.AddHatchling("ch1_h1_pip", new Vector3(0, 0, -10));
        // It stands still, so that it says nothing of its own.
        m_pip.IsExternalAnimation = true;
    }

    public void Dispose() => m_stage.Dispose();

    /// <summary>What is read in the newest bubble.</summary>
    private string Listen()
    {
        m_stage.World.StepSeconds(0.3);
        return IslandMenus.Instance!.Object.GetAllBelow<SpeechBubble>().Last().Object.FindDeep("Text")!.Get<Label>() is { Object.ActiveSelf: true } label
            ? label.Text
            : "";
    }

    [Fact]
    public void An_emotion_isnt_put_in_the_same_words_again_at_once()
    {
        m_pip.SayEmotion(SimSpeechItem.Emotions.Sad);
        string first = Listen();
        Assert.NotEmpty(first);
        m_stage.World.StepSeconds(5);
        m_pip.SayEmotion(SimSpeechItem.Emotions.Sad);
        Assert.Empty(Listen());
        m_stage.World.StepSeconds(90);
        m_pip.SayEmotion(SimSpeechItem.Emotions.Sad);
        Assert.Equal(first, Listen());
    }

    [Fact]
    public void Of_two_lines_at_once_the_later_is_said_and_queued_ones_take_their_time()
    {
        m_pip.SayText("One", null, 2);
        m_pip.SayText("Two", null, 2);
        Assert.Equal("Two", Listen());
        var items = SimManager.Instance!.SpeechData.m_welcomeSpeech;
        m_pip.AddSpeechItem(items[0]);
        m_pip.AddSpeechItem(items[1]);
        Assert.True(m_pip.HasSpeechItems());
        m_pip.SaySpeechItem();
        Assert.Equal(items[0].LocalizedText, Listen());
        Assert.False(m_pip.HasSpeechItems());
        m_stage.World.StepSeconds(2);
        Assert.True(m_pip.HasSpeechItems());
        m_pip.IsExternalSpeechEnabled = false;
        m_pip.ClearSpeechItems();
        m_pip.AddSpeechItem(items[0]);
        m_stage.World.StepSeconds(2);
        Assert.False(m_pip.HasSpeechItems());
    }
}
