using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>A new quest: its path falls into place, one looks along it to the chest, and the hatchling drops in.</summary>
public sealed partial class LevelsQuestSceneController
{
    private const float DropHeight = 8;
    private const float DropSeconds = 0.7f;
    private const int MostWithoutHurry = 4;

    /// <summary>Over the time of the first look: from the path's start to the chest, and back.</summary>
    public Curve m_introScrollCurve = new((0, 0), (0.08f, 0), (0.5f, 1), (0.62f, 1), (1, 0));

    /// <summary>Levels for which the times below are meant.</summary>
    public int m_averageLevelCount = 8;

    public float m_introScrollMaxTime = 4;
    public float m_delayPerPlate = 0.1f;
    public float m_plateDropSpeed = 1;

    private Routine? m_pan;
    private bool m_skippingAnimation;
    private bool m_readyToDropHatchling;

    private IEnumerator FirstTimeAnimation()
    {
        m_readyToDropHatchling = false;
        using (new InputHold())
        {
            foreach (var node in m_activeLevelNodes)
                node.HoldInAir();
            var landing = m_eventHatchling.Transform.LocalPosition;
            m_eventHatchling.Transform.LocalPosition = landing + new Vector3(0, DropHeight, 0);
            while (Popups.Transition.IsActive)
                yield return null;
            bool isLong = m_model.IsLong;
            if (isLong)
                m_pan = StartRoutine(FirstTimeCameraPan(reverseAnimation: false));
            else
                m_readyToDropHatchling = true;

            int count = m_activeLevelNodes.Count;
            var (speed, pause) = isLong && count > MostWithoutHurry
                ? (m_plateDropSpeed * count / m_averageLevelCount, m_delayPerPlate * m_averageLevelCount / count)
                : (1, 0.5f);
            foreach (var node in m_activeLevelNodes)
            {
                node.Drop(speed);
                if (!m_skippingAnimation)
                    yield return Wait.Seconds(pause);
            }

            if (!m_skippingAnimation)
                yield return Wait.Seconds(1);
            while (!m_readyToDropHatchling)
                yield return null;
            m_eventHatchling.Object.MoveLocal(landing, DropSeconds).SetEase(Ease.InQuad);
            m_eventHatchling.PlayJumpAnimation();
            if (count > 0)
                GetLevelNode(0).SetLocked(false);
            yield return Wait.Seconds(1);
            m_eventHatchling.PlayLoopIdle();
        }

        m_cameraScroller.SetIsUserControllable(m_model.IsLong);
        m_skippingAnimation = false;
    }

    private IEnumerator FirstTimeCameraPan(bool reverseAnimation)
    {
        var (start, end) = reverseAnimation ? (GoalXPosition, m_startX) : (m_startX, GoalXPosition);
        m_cameraScroller.BeginMove(m_cameraScroller.InitialPosition);
        for (float time = 0; time <= m_introScrollMaxTime;)
        {
            time += World.Time.Delta;
            SetCameraX(float.Lerp(start, end, m_introScrollCurve.Evaluate(time / m_introScrollMaxTime)));
            yield return null;
        }

        m_cameraScroller.EndMove();
        m_readyToDropHatchling = true;
    }

    /// <summary>Whoever taps has seen enough.</summary>
    private void OnFirstTimeAnimationSkipped()
    {
        if (m_pan is not { IsRunning: true })
            return;
        m_pan.Stop();
        m_readyToDropHatchling = m_skippingAnimation = true;
    }
}
