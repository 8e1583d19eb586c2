using System.Numerics;

namespace Plumora.Engine;

public class LabelTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly Label m_label;

    public LabelTests()
    {
        m_label = new SceneObject("Label", null, isRect: true).Add<Label>();
        m_label.FontSize = 50;
        m_label.Transform.SetScale(0.01f);
    }

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Lines_break_at_words_and_between_ideographs_but_not_before_their_full_stop()
    {
        m_label.Text = "one two three";
        float whole = m_label.PreferredWidth;
        m_label.Rect.Size = new Vector2(whole * 0.8f, 500);
        Assert.Equal(2, m_label.LineCount);
        Assert.True(m_label.Measure(whole * 0.8f).X < whole);
        m_label.Wrap = false;
        Assert.Equal(1, m_label.LineCount);
        m_label.Text = "one\ntwo\n\nfour";
        Assert.Equal(4, m_label.LineCount);

        m_label.Wrap = true;
        m_label.Text = "島島島島。";
        m_label.Rect.Size = new Vector2(m_label.Measure(float.PositiveInfinity).X * 0.85f, 500);
        Assert.Equal(2, m_label.LineCount);
        float glyph = m_label.PreferredWidth / 5;
        Assert.Equal(3 * glyph, m_label.Measure(glyph * 4.2f).X, glyph * 0.3f);
    }

    [Fact]
    public void Letters_stand_as_near_after_the_collector_has_reused_all_free_memory()
    {
        const string Near = "The quick brown fox jumps over the lazy dog. AVATAR, Type, Yawl, LT, WAVE, P. 0123456789";
        m_label.Text = Near;
        float width = m_label.PreferredWidth;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        for (int i = 0; i < 40_000; i++)
            new byte[5_000].AsSpan().Fill(0x7F);

        using var other = new World();
        var label = new SceneObject("Label", null, isRect: true).Add<Label>();
        (label.FontSize, label.Text) = (50, Near);
        Assert.Equal(width, label.PreferredWidth);
    }

    [Fact]
    public void Marks_colour_a_part_and_take_no_room()
    {
        m_label.Text = "ab <3 cd";
        var plain = m_label.PreferredSize;
        m_label.Text = "ab <color=#FF0000><3</color> <color=lime>cd</color>";
        Assert.Equal(plain, m_label.PreferredSize);

        var list = new DrawList();
        list.Build(m_world);
        Color red = new(1, 0, 0), lime = new(0, 1, 0);
        Assert.Equal([Color.White, Color.White, red, red, lime, lime], list.ReadShapes().Select(shape => shape.Color));
    }

    [Theory]
    [InlineData(TextAlign.Center, true)]
    [InlineData(TextAlign.Left, false)]
    public void No_syllable_of_a_centred_text_stands_alone(TextAlign align, bool isBalanced)
    {
        m_label.Text = "島島島島島島島島島島";
        m_label.Align = align;
        m_label.Rect.Size = new Vector2(m_label.PreferredWidth * 0.95f, 500);
        Assert.Equal(isBalanced ? 5 : 1, ReadRows().Min());
        Assert.Equal(2, m_label.LineCount);
    }

    [Theory]
    [InlineData("Venez nous voir !", "Venez nous ")]
    [InlineData("Viens ici : port", "Viens ici : ")]
    [InlineData("Ab heute 39 %", "Ab heute ")]
    [InlineData("Einen Moment …", "Einen ")]
    public void No_line_begins_with_a_mark_that_a_space_sets_apart(string text, string firstLine)
    {
        m_label.Text = text;
        m_label.Align = TextAlign.Left;
        m_label.Rect.Size = new Vector2(m_label.PreferredWidth * 0.97f, 500);
        Assert.Equal(firstLine.Replace(" ", "").Length, ReadRows()[0]);
    }

    [Theory]
    [InlineData("大きな鳥が盤面に落ちて", "大きな鳥が")]
    [InlineData("お好きな受け取り方をどうぞ", "お好きな")]
    [InlineData("どろの上でそろえてきれいにしよう。", "どろの上でそろえて")]
    [InlineData("お店で使うのは、おもちゃのお金だけです。", "お店で使うのは、")]
    [InlineData("海の波を数えてたよ。", "海の波を")]
    [InlineData("もうないよ。すてきだったのに。", "もうないよ。")]
    [InlineData("あああああああああああ", "ああああああ")]
    public void Japanese_lines_end_with_a_phrase_where_there_is_one(string text, string firstLine)
    {
        m_label.Text = text;
        m_label.Rect.Size = new Vector2(m_label.PreferredWidth * 0.75f, 500);
        Assert.Equal([firstLine.Length, text.Length - firstLine.Length], ReadRows());
    }

    [Fact]
    public void Best_fit_shrinks_to_the_rectangle_and_no_further_than_allowed()
    {
        m_label.Text = "Incomprehensible news";
        m_label.BestFit = true;
        m_label.Rect.Size = new Vector2(200, 100);
        Assert.Equal(2, m_label.LineCount);
        Assert.InRange(m_label.ShownFontSize, 15, 40);
        m_label.MinFontSize = 45;
        _ = m_label.LineCount;
        Assert.Equal(45, m_label.ShownFontSize);
        m_label.Text = "OK";
        _ = m_label.LineCount;
        Assert.Equal(50, m_label.ShownFontSize);
    }

    [Theory]
    [InlineData("en-EN", "The quick brown fox, 0123456789 & 100%!")]
    [InlineData("fr-FR", "Où ça ? Là-bas, à l'île ; œuf, garçon, Noël")]
    [InlineData("de-DE", "Größe, Äpfel, Öl, Übung „so“")]
    [InlineData("es-ES", "¿Qué? ¡Año, acción, pingüino!")]
    [InlineData("pt-BR", "Não há lições, avô, à toa")]
    [InlineData("zh-CN", "欢迎来到小岛，获得奖励！继续游戏")]
    [InlineData("zh-TW", "歡迎來到小島，獲得獎勵！繼續遊戲")]
    [InlineData("ja-JP", "島へようこそ！ごほうびをゲット。続ける")]
    [InlineData("ko-KR", "섬에 오신 것을 환영합니다! 계속하기")]
    [InlineData("ru-RU", "Добро пожаловать, ещё объём — съешь эти булки")]
    [InlineData("tr-TR", "Işık, İyi, ağaç, şeker, çöl, gümüş")]
    [InlineData("pl-PL", "Zażółć gęślą jaźń, ŁÓDŹ")]
    public void Every_language_has_its_letters(string locale, string text)
    {
        Fonts.Current.Language = locale;
        Assert.True(Fonts.Current.CanShow(text));
        Assert.False(Fonts.Current.CanShow("\uE123"));
    }

    /// <summary>How many letters each line has.</summary>
    private List<int> ReadRows()
    {
        var list = new DrawList();
        list.Build(m_world);
        return [.. list.ReadShapes().GroupBy(static shape => MathF.Round(shape.Min.Y, 2)).OrderByDescending(static row => row.Key).Select(static row => row.Count())];
    }
}
