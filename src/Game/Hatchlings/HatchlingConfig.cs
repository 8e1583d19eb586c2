using System.Reflection;
using System.Text.Json.Serialization;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>How a hatchling looks, speaks and behaves. Agents work on a <see cref="Copy"/>, to which scenes can add habits.</summary>
public sealed partial class HatchlingConfig
{
    public string m_displayNameId = "";
    public string m_quote = "";

    /// <summary>Its own look, below any outfit.</summary>
    public List<string> m_skinConfig = [];

    /// <summary>Bold, dreamy, grumpy or curious: its lines and its habits.</summary>
    public string m_temper = "";

    [JsonIgnore]
    public List<BTConfig> m_btConfigs = [];

    [JsonIgnore]
    public List<string> m_speechGroups = [];

    private readonly Dictionary<string, BTNodeConfig> m_btNodeConfigs = [];

    /// <summary>That of the hatchling.</summary>
    public string Name { get; internal set; } = "";

    public string DisplayName => Localizer.Localize(m_displayNameId);

    public string Quote => m_quote;

    public List<string> SkinConfig => m_skinConfig;

    public List<string> SpeechGroups => m_speechGroups;

    public HatchlingConfig Copy()
    {
        var own = new HatchlingConfig
        {
            Name = Name,
            m_displayNameId = m_displayNameId,
            m_quote = m_quote,
            m_skinConfig = [.. m_skinConfig],
            m_temper = m_temper,
            m_btConfigs = [.. m_btConfigs],
            m_speechGroups = [.. m_speechGroups],
        };
        own.RebuildBTNodeConfigs();
        return own;
    }

    /// <summary>Of two habits with one name the later holds.</summary>
    public void RebuildBTNodeConfigs()
    {
        if (m_btConfigs.Count == 0)
            return;
        m_btNodeConfigs.Clear();
        foreach (var node in m_btConfigs.SelectMany(static set => set.m_configs))
            m_btNodeConfigs[node.nodeName] = node;
    }

    public void AddBTConfig(BTConfig config, bool rebuildNow)
    {
        m_btConfigs.Add(config);
        if (rebuildNow)
            RebuildBTNodeConfigs();
    }

    /// <summary>The configuration of the branch that a method builds; that method carries a <see cref="BTSubTreeAttribute"/>.</summary>
    public T GetConfigByMethod<T>(Delegate branch) where T : BTNodeConfig, new()
    {
        string id = GetConfigIdByMethod(branch.Method);
        return m_btNodeConfigs.GetValueOrDefault(id) as T ?? new T { nodeName = id };
    }

    public static string GetConfigIdByMethod(MethodInfo branch) =>
        branch.GetCustomAttribute<BTSubTreeAttribute>()?.Name ?? throw new ArgumentException($"{branch.Name} builds no branch that can be configured.");
}
