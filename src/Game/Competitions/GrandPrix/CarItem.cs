using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>A racer's cart, with their points over it.</summary>
public sealed class CarItem : Component
{
    private const int Kinds = 5;
    private const float LatestStart = 0.2f;
    private const float BobHeight = 20;

    private Label m_pointText = null!;
    private Picture m_carImage = null!, m_pointImage = null!;
    private SceneObject m_rootObject = null!;

    public static Template Template { get; } = new("Cart", static made =>
    {
        made.Sized(168, 260);
        var car = made.Add<CarItem>();
        car.m_rootObject = made.AddBox("Moved").Sized(168, 260);
        car.m_carImage = car.m_rootObject.AddPicture("Cart", "grandPrix/cart_1").At(0, -28).Sized(152, 176);
        car.m_pointImage = car.m_rootObject.AddPicture("Points", "grandPrix/points_other").At(0, 92).Sized(140, 72);
        car.m_pointText = car.m_pointImage.Object.AddLabel("Text", "", 40, Kit.Cream).Fill(10, 14, 10, 2).Outlined(Kit.Brown, 5);
        car.m_pointText.BestFit = true;
    }, isRect: true);

    public int Rank { get; private set; }

    public void Populate(int points, bool isMine, int rank, int lane)
    {
        Rank = rank;
        m_pointText.Text = points.ToString(CultureInfo.InvariantCulture);
        if (lane < Kinds)
            m_carImage.Sprite = Pictures.Get($"grandPrix/cart_{lane + 1}");
        m_pointImage.Sprite = Pictures.Get("grandPrix/points_" + (isMine ? "own" : "other"));
    }

    public void ShowIdle() => StartRoutine(IEShowIdle(LookRandom.Range(0, LatestStart)));

    /// <summary>They don't bob in step.</summary>
    public IEnumerator IEShowIdle(float delay)
    {
        yield return Wait.Seconds(delay);
        m_rootObject.MoveAnchoredY(BobHeight, 1).SetEase(Ease.InOutSine).SetLoops(0);
    }
}
