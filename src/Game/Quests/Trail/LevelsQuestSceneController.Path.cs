using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>Where the path runs.</summary>
public sealed partial class LevelsQuestSceneController
{
    private const float WayToChest = 1.5f;
    private const float StepHeight = 0.01f;

    /// <summary>Its children are the places of the long path, one for each level.</summary>
    public SceneObject m_levelsQuestLevelNodesRoot = null!;

    /// <summary>The same for the path on a single screen, of which the last ones are used.</summary>
    public SceneObject m_singleLifeQuestLevelNodesRoot = null!;

    public Template m_levelNode = null!;
    public Template m_nodeConnector = null!;

    /// <summary>Never show anything: they only say how the scene is looked at.</summary>
    public Camera m_cameraPresetDefault = null!, m_cameraPresetScrolling = null!;

    private readonly List<SceneObject> m_nodeConnectors = [];

    private Vector3 ChestLanding => m_chestParent.Children[0].Transform.Position;

    private void CreateLevelNodes()
    {
        m_activeLevelNodes.Clear();
        m_nodeConnectors.Clear();
        bool isLong = m_model.IsLong;
        var places = (isLong ? m_levelsQuestLevelNodesRoot : m_singleLifeQuestLevelNodesRoot).Children;
        int first = isLong ? 0 : places.Count - m_model.levelCount;
        if (first < 0 || places.Count < m_model.levelCount)
        {
            Log.Error("Invalid scene setup");
            return;
        }

        for (int i = 0; i < m_model.levelCount; i++)
        {
            var node = m_levelNode.Copy<EventLevelNode>(null);
            node.Transform.Position = places[first + i].Transform.Position;
            node.Number = i + 1;
            m_activeLevelNodes.Add(node);
        }

        if (m_activeLevelNodes.Count == 0)
            return;
        var last = m_activeLevelNodes[^1].Transform.Position;
        if (isLong)
            m_chestParent.Transform.Position = m_chestParent.Transform.Position with { X = last.X + WayToChest };
        for (int i = 1; i < m_activeLevelNodes.Count; i++)
            CreateNodeConnectors(m_activeLevelNodes[i - 1].Transform.Position, m_activeLevelNodes[i].Transform.Position);
        CreateNodeConnectors(last, m_chestParent.Children[0].Children[1].Transform.Position);
    }

    private void CreateNodeConnectors(Vector3 from, Vector3 to)
    {
        foreach (float part in (float[])[0.333f, 0.666f])
        {
            var step = m_nodeConnector.Copy();
            step.Transform.Position = (to + (from - to) * part) with { Y = StepHeight };
            m_nodeConnectors.Add(step);
        }
    }

    private void CreateCamera()
    {
        var preset = m_model.IsLong ? m_cameraPresetScrolling : m_cameraPresetDefault;
        m_camera.Transform.LocalAngles = preset.Transform.LocalAngles;
        m_cameraScroller.InitialPosition = preset.Transform.Position;
        m_cameraScroller.Init(GoalXPosition);
    }

    /// <summary>The hatchling stands on the next level, with flags behind it.</summary>
    private void LayOut(int progress)
    {
        for (int i = 0; i < m_activeLevelNodes.Count; i++)
        {
            GetLevelNode(i).SetCleared(i < progress);
            GetLevelNode(i).SetLocked(i > progress);
        }

        m_eventHatchling.Transform.LocalPosition = GetHatchlingNodePosition(progress);
        if (m_model.IsLong)
            m_cameraScroller.JumpToTarget(m_cameraScroller.InitialPosition with { X = m_eventHatchling.Transform.Position.X });
    }
}
