using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>A question that somebody waits for. Only its buttons answer it.</summary>
public abstract class ServicePopup<TAnswer> : PopupBase
{
    private Action<TAnswer>? m_answered;

    /// <summary>Told once the popup has closed.</summary>
    public void Open(Action<TAnswer> answered)
    {
        m_answered = answered;
        Open();
    }

    public override void OnBackButtonPress() { }

    protected void Answer(TAnswer answer)
    {
        var answered = m_answered;
        Leave(() => answered?.Invoke(answer));
    }
}
