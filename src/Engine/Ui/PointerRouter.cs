using System.Numerics;

namespace Plumora.Engine;

/// <summary>Brings the pointer to the widget in front, and its release to the widget that was pressed.</summary>
public sealed class PointerRouter
{
    /// <summary>In world units: how far a press may wander before a scroll view takes it for a drag.</summary>
    private const float DragThreshold = 0.16f;

    private readonly World m_world = World.Current;
    private PointerTarget? m_pressed;
    private Vector3 m_pressPoint;
    private bool m_isDragging;
    private PointerTarget? m_over;
    private int m_overFrame = -1;

    public PointerRouter() => m_world.ReadingInput += Route;

    public static PointerRouter Current => World.Current.Slot<PointerRouter>();

    /// <summary>The pointer's place in the world, where the flat camera sees the interface.</summary>
    public Vector3 Point
    {
        get
        {
            var units = m_world.Input.PointerPosition / m_world.Screen.PixelsPerUnit - m_world.Screen.Units / 2;
            return new Vector3(units * m_world.Screen.WorldPerUnit, 0);
        }
    }

    /// <summary>The widget in front under the pointer, or none when the pointer is over the world.</summary>
    public PointerTarget? Over
    {
        get
        {
            if (m_overFrame != m_world.Time.FrameCount || m_over is { IsRunning: false })
            {
                m_overFrame = m_world.Time.FrameCount;
                m_over = FindAt(Point);
            }

            return m_over;
        }
    }

    public bool IsOverInterface => Over != null;

    private PointerTarget? FindAt(Vector3 point)
    {
        var search = new Search(point);
        search.VisitAll(m_world.Scenes.ActiveRoots, -1);
        search.VisitAll(m_world.Scenes.LastingRoots, -1);
        return search.Found;
    }

    private void Route()
    {
        var input = m_world.Input;
        var point = Point;
        if (input.Wheel != 0)
            Over?.Object.GetAbove<ScrollView>()?.ScrollBy(-input.Wheel);
        if (input.IsPressed)
        {
            m_pressed?.Cancel();
            m_pressPoint = point;
            m_isDragging = false;
            m_pressed = Over;
            m_pressed?.Press(point);
        }

        if (m_pressed == null)
            return;
        if (input.IsHeld)
        {
            PassToScrollView(point);
            m_pressed.Hold(point);
        }

        if (input.IsReleased)
        {
            var released = m_pressed;
            m_pressed = null;
            released.Release(point, Over == released);
        }
    }

    private void PassToScrollView(Vector3 point)
    {
        var way = point - m_pressPoint;
        if (m_isDragging || m_pressed!.KeepsDrag || way.Length() < DragThreshold)
            return;
        m_isDragging = true;
        bool isUpright = Math.Abs(way.Y) >= Math.Abs(way.X);
        for (var view = m_pressed.Object.GetAbove<ScrollView>(); view != null; view = view.Object.Parent?.GetAbove<ScrollView>())
        {
            if (!view.CanScroll(isUpright))
                continue;
            if (view == m_pressed)
                return;
            m_pressed.Cancel();
            m_pressed = view;
            view.Press(point);
            return;
        }
    }

    /// <summary>Later in the tree is further in front, unless a drawing layer lifts a subtree above.</summary>
    private ref struct Search(Vector3 point)
    {
        private static readonly int s_interface = RankOf(Array.IndexOf(DrawLayer.Names, "Interface"), 0);
        private int m_rank = int.MinValue;

        public PointerTarget? Found;

        public void VisitAll(List<SceneObject> objects, int rank)
        {
            for (int i = 0; i < objects.Count; i++)
                Visit(objects[i], rank);
        }

        private void Visit(SceneObject at, int rank)
        {
            if (!at.ActiveSelf)
                return;
            if (at.Get<OpacityGroup>() is { Enabled: true, BlocksPointer: false })
                return;
            if (at.Get<DrawLayer>() is { Enabled: true } layer)
                rank = RankOf(layer.Index, layer.Order);
            else if (rank < 0 && at.Transform is UIRect)
                rank = s_interface;
            if (at.Transform is UIRect && rank >= m_rank)
            {
                foreach (var component in at.Components)
                {
                    if (component is not PointerTarget { IsRunning: true } target || !target.Meets(point))
                        continue;
                    Found = target;
                    m_rank = rank;
                }
            }

            if (at.Get<ScrollView>() is { } view && !view.Meets(point))
                return;
            VisitAll(at.ChildList, rank);
        }

        /// <summary>Above 0 for every layer and order.</summary>
        private static int RankOf(int layer, int order) => (layer + 1) * 100_000 + order;
    }
}
