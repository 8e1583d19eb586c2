using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Asks ten times a second whether its button may be pressed.</summary>
public sealed class ButtonInteractivity : Component
{
    public Func<Button, bool>? m_IsInteractiveFunc;

    protected override void OnEnabled()
    {
        StopAllRoutines();
        StartRoutine(Ask());
    }

    private IEnumerator Ask()
    {
        while (true)
        {
            if (m_IsInteractiveFunc != null && Get<Button>() is { } button)
                button.Interactable = m_IsInteractiveFunc(button);
            yield return Wait.Seconds(0.1f);
        }
    }
}
