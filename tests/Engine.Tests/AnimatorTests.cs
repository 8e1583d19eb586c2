namespace Plumora.Engine;

public sealed class AnimatorTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly SceneObject m_piece = new("Piece");
    private readonly SceneObject m_body;
    private readonly Animator m_animator;
    private readonly Listener m_listener;

    public AnimatorTests()
    {
        m_body = new SceneObject("Body", m_piece);
        m_listener = m_piece.Add<Listener>();
        m_animator = m_piece.Add<Animator>().Load("piece");
        m_world.Step();
    }

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void A_fall_runs_through_its_states_and_leaves_the_piece_as_it_was()
    {
        m_animator.SetTrigger("Anticipate");
        m_world.StepSeconds(0.1);
        Assert.Equal(["anticipated"], m_listener.Log);
        m_animator.SetTrigger("FallDown");
        m_world.StepSeconds(0.2);
        Assert.Equal("Falling", m_animator.GetState());
        Assert.NotEqual(1, m_body.Transform.LocalScale.Y);
        m_animator.SetTrigger("Contact");
        m_world.StepSeconds(0.5);
        Assert.Equal("Idle", m_animator.GetState());
        Assert.Equal(System.Numerics.Vector3.One, m_body.Transform.LocalScale);
        Assert.Equal(System.Numerics.Vector3.Zero, m_body.Transform.LocalPosition);
    }

    [Fact]
    public void A_flag_holds_its_state_and_nothing_stops_a_destruction()
    {
        m_animator.SetFlag("Shaking", true);
        m_world.StepSeconds(3);
        Assert.Equal("Shaking", m_animator.GetState());
        m_animator.SetFlag("Shaking", false);
        m_world.Step();
        Assert.Equal("Idle", m_animator.GetState());

        m_animator.SetTrigger("Destroy");
        m_world.StepSeconds(0.05);
        m_animator.SetTrigger("Contact");
        m_world.StepSeconds(1);
        Assert.Equal(["particles", "destroyed"], m_listener.Log);
    }

    [Fact]
    public void What_sprouts_is_never_seen_full_grown_first()
    {
        var body = new SceneObject("Body", new SceneObject("Mushroom"));
        var animator = body.Parent!.Add<Animator>().Load("mushroom");
        animator.ShowAtOnce();
        Assert.Equal(0, body.Transform.LocalScale.X);
        m_world.StepSeconds(0.6);
        Assert.Equal("Awake", animator.GetState());
        Assert.InRange(body.Transform.LocalScale.X, 0.9f, 1.1f);
    }

    [Fact]
    public void What_it_does_not_know_is_skipped()
    {
        m_animator.SetTrigger("Sing");
        Assert.False(m_animator.HasParameter("Sing"));
        Assert.Equal("", m_animator.GetState(7));
        var bare = new SceneObject("Bare").Add<Animator>().Load("no such animator");
        bare.SetTrigger("Destroy");
        m_world.Step();
        Assert.Equal("", bare.GetState());
    }

    private sealed class Listener : Component
    {
        public List<string> Log { get; } = [];

        public void OnAnimationAnticipationFinished() => Log.Add("anticipated");

        public void SpawnParticlesOnDestroy() => Log.Add("particles");

        public void OnDestroyAnimationFinished() => Log.Add("destroyed");
    }
}
