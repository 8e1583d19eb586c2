using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Lets something turn up in a room: one thing at the beginning, and others now and then.</summary>
public sealed class RandomTemplateSpawner : Component
{
    public List<Template> m_templates = [];

    /// <summary>Seconds between two of the things that turn up later.</summary>
    public float m_minDelay = 5;

    public float m_maxDelay = 10;
    public List<Template> m_timedTemplates = [];

    private float m_nextSpawn;
    private float m_counter;

    protected override void OnFirstRun()
    {
        Spawn(m_templates);
        m_nextSpawn = LookRandom.Range(m_minDelay, m_maxDelay);
    }

    protected override void Tick()
    {
        if (m_timedTemplates.Count == 0)
            return;
        m_counter += World.Time.Delta;
        if (m_counter <= m_nextSpawn)
            return;
        m_counter = 0;
        m_nextSpawn = LookRandom.Range(m_minDelay, m_maxDelay);
        Spawn(m_timedTemplates);
    }

    private static void Spawn(List<Template> templates)
    {
        if (templates.Count > 0)
            templates[LookRandom.Next(templates.Count)].Copy().SetActive(true);
    }
}
