using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Tries two animations of a figure by key: T plays the second one, F the first.</summary>
public sealed class TestHatchlingAnimations : Component
{
    public string animFrom = "";
    public string animTo = "";
    public bool playAnimFrom;
    public bool playAnimTo;
    public bool loop;

    private Figure? m_skel;

    protected override void OnFirstRun() => m_skel = Get<Figure>();

    protected override void Tick()
    {
        if (World.Input.IsKeyReleased("T") || playAnimTo)
        {
            playAnimTo = false;
            Play(animTo);
        }

        if (World.Input.IsKeyReleased("F") || playAnimFrom)
        {
            playAnimFrom = false;
            Play(animFrom);
        }
    }

    private void Play(string name)
    {
        if (m_skel?.SetAnimation(0, name, loop) is not { } played)
            return;
        played.Completed += static entry => Log.Info("OnComplete " + entry.Name);
        played.Ended += static entry => Log.Info("OnEnd " + entry.Name);
    }
}
