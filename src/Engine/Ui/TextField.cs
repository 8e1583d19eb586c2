using System.Numerics;

namespace Plumora.Engine;

/// <summary>A line of text that the player types. A tap takes the keyboard; a tap elsewhere, enter or escape gives it back.</summary>
public sealed class TextField : PointerTarget
{
    private const float BlinkSeconds = 0.5f;

    private string m_text = "";
    private float m_blinkStart;

    public Label Label { get; set; } = null!;

    /// <summary>Seen while there is no text.</summary>
    public Label? Placeholder { get; set; }

    /// <summary>Lies in the label, at its left edge.</summary>
    public UIRect? Caret { get; set; }

    /// <summary>0 has no limit.</summary>
    public int MaxLength { get; set; }

    public bool HasFocus
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            FocusChanged?.Invoke(value);
        }
    }

    public event Action<string>? Changed;

    /// <summary>Told when the player begins to write here, and when that ends in whatever way.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The enter key was pressed. The field keeps the keyboard until everybody has been told.</summary>
    public event Action<string>? Submitted;

    public string Text
    {
        get => m_text;
        set
        {
            if (MaxLength > 0 && value.Length > MaxLength)
                value = value[..MaxLength];
            if (m_text == value)
                return;
            m_text = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    public void Focus(bool focus)
    {
        HasFocus = focus;
        if (focus)
            PointerRouter.Current.Typing = this;
        m_blinkStart = World.Time.RealTime;
        Show();
    }

    protected internal override void OnCreate() => Show();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        HasFocus = false;
    }

    protected override void OnReleased(Vector3 point, bool isOver)
    {
        if (isOver)
            Focus(true);
    }

    protected internal override void Tick()
    {
        if (!HasFocus)
            return;
        if (World.Input.IsPressed && PointerRouter.Current.Over != this || World.Input.IsKeyPressed("Escape"))
        {
            Focus(false);
            return;
        }

        foreach (char typed in World.Input.Typed)
        {
            if (HasFocus)
                Take(typed);
        }

        float since = World.Time.RealTime - m_blinkStart;
        Caret?.Object.SetActive(HasFocus && (int)(since / BlinkSeconds) % 2 == 0);
    }

    private void Take(char typed)
    {
        m_blinkStart = World.Time.RealTime;
        if (typed is '\r' or '\n')
        {
            Submitted?.Invoke(m_text);
            Focus(false);
        }
        else if (typed == '\b')
        {
            int pair = m_text.Length > 1 && char.IsLowSurrogate(m_text[^1]) ? 2 : 1;
            if (m_text.Length > 0)
                Text = m_text[..^pair];
        }
        else if (!char.IsControl(typed))
        {
            Text += typed;
        }
    }

    private void Show()
    {
        Label.Text = m_text;
        Placeholder?.Object.SetActive(m_text.Length == 0 && !HasFocus);
        if (Caret == null)
            return;
        Caret.Object.SetActive(HasFocus);
        Caret.AnchoredPosition = Caret.AnchoredPosition with { X = Math.Min(Label.PreferredWidth, Label.Rect.Width) };
    }
}
