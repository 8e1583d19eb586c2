using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Fits one thing (its object) to screens that are narrower than 9 by 16.</summary>
public sealed class NarrowScreenSizeHandler : Component
{
    public const float ReferenceAspectRatio = 0.5625f;
    public const float AspectRatioMinimum = 0.46182266f;

    public HandlerType handlerType;

    // Of a camera: half its view's height.
    public float m_cameraDefaultSize;
    public float m_cameraNarrowestSize;

    // Of a canvas: whether it follows the width (0) or the height (1).
    public float m_canvasScalerMatchDefaultValue;
    public float m_canvasScalerMatchNarrowestValue;

    public float m_transformScaleNarrowestValue;
    public float m_heightNarrowValue;

    private Vector3 m_initialScale;
    private Vector2 m_initialRectSize;
    private bool m_wasNarrowPreviously;

    public enum HandlerType
    {
        Canvas = 0,
        Camera = 1,

        /// <summary>This and the next one make room for a notch, which no screen of a desktop has.</summary>
        Transition = 2,
        TransitionTopBottom = 3,
        Scale = 4,
        Height = 5,
    }

    public static bool IsNarrowScreen => AspectRatio < ReferenceAspectRatio;

    private static float AspectRatio => World.Current.Screen.Width / World.Current.Screen.Height;

    /// <summary>0 on the narrowest screen that is supported and 1 at 9 by 16, going on beyond both.</summary>
    public static float GetInterpolationCoefficient() =>
        (AspectRatio - AspectRatioMinimum) / (ReferenceAspectRatio - AspectRatioMinimum);

    public void CheckScreenSize()
    {
        float t = IsNarrowScreen ? GetInterpolationCoefficient() : 1;
        switch (handlerType)
        {
            case HandlerType.Canvas:
                Get<Canvas>()!.Match = Blend(m_canvasScalerMatchNarrowestValue, m_canvasScalerMatchDefaultValue, t);
                break;
            case HandlerType.Camera:
                Get<Camera>()?.HalfHeight = Blend(m_cameraNarrowestSize, m_cameraDefaultSize, t);
                break;
            case HandlerType.Scale or HandlerType.Height when Transform is UIRect rect && (IsNarrowScreen || m_wasNarrowPreviously):
                if (handlerType == HandlerType.Scale)
                    rect.LocalScale = m_initialScale * Blend(m_transformScaleNarrowestValue, 1, t);
                else
                    rect.SizeDelta = IsNarrowScreen ? m_initialRectSize with { Y = m_heightNarrowValue } : m_initialRectSize;
                m_wasNarrowPreviously = IsNarrowScreen;
                break;
        }
    }

    protected override void OnFirstRun()
    {
        if (Transform is UIRect rect)
            (m_initialScale, m_initialRectSize) = (rect.LocalScale, rect.Size);
        World.Screen.Resized += CheckScreenSize;
        CheckScreenSize();
    }

    protected override void OnDestroyed() => World.Screen.Resized -= CheckScreenSize;

    private static float Blend(float narrowest, float usual, float t) => narrowest + t * (usual - narrowest);
}
