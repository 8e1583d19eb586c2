using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupHatchlingDive
{
    private const string GrandChestSkin = "DiveGrand";

    /// <summary>On the jetty above the first level, from the top of the map.</summary>
    private const float HatchlingStart = -560;

    private const float GrandChestHeight = 470;

    private SceneObject m_mapItemParent = null!;
    private SceneObject m_hatchlingProgress = null!;
    private Figure m_hatchling = null!;
    private SceneObject m_lastHatchlingPos = null!;
    private SceneObject m_fishParent = null!;
    private SceneObject m_blockInput = null!;
    private SceneObject m_claimChestBG = null!;
    private Figure m_grandChest = null!;
    private SceneObject m_grandChestGlow = null!;
    private DiveFloor m_floor = null!;
    private MicroMissionUI m_microMissionUI = null!;
    private ButtonPlayLevelHatchlingDive m_buttonPlay = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupHatchlingDive>(static popup =>
    {
        popup.m_isFullScreen = true;
        popup.ComesFromBelow();
        popup.m_moveInEasing = Ease.OutCubic;
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_hideStatusBar = true;
        var made = popup.Object.Fill();
        var water = made.AddPicture("Water", "dive/water").Blocking();
        water.Object.Add<CoverWindow>();
        made.AddBox("Bubbles").Anchor(0.5f, 0).At(0, -60).Add<ParticleEffect>().Load("dive_bubbles");
        popup.AddWay(made);
        popup.Cave.Water = water;
        popup.AddHeader(made);
        popup.m_buttonPlay = ButtonPlayLevelHatchlingDive.Template.Copy<ButtonPlayLevelHatchlingDive>(made);
        popup.m_buttonPlay.Object.Anchor(0.5f, 0).At(0, 190);
        popup.m_claimChestBG = made.AddCover("Behind the chest", 0.2f);
        popup.m_blockInput = made.AddCover("Wait", 0);
    });

    private ScrollView Scroller { get; set; } = null!;

    private DiveCave Cave { get; set; } = null!;

    private void AddWay(SceneObject made)
    {
        Scroller = made.AddScroll("Way").Fill();
        Scroller.Object.Add<SpanWindow>();
        var content = Scroller.Content.Object;
        Cave = DiveCave.AddTo(content, Scroller);
        m_fishParent = Cave.Fish;
        content.AddPicture("Jetty", "dive/jetty").Anchor(0.5f, 1).Pivot(1, 1).At(110, HatchlingStart - 12);
        m_floor = DiveFloor.AddTo(content, GrandChestHeight);
        m_mapItemParent = content.AddBox("Map").Anchor(0.5f, 1).Pivot(0.5f, 1).Sized(MapItemPos.Width, 100);
        AddGrandChest(content);
        m_hatchlingProgress = content.AddBox("Diver").Anchor(0.5f, 1).Sized(0, 0);
        m_hatchling = m_hatchlingProgress.AddCharacter("hatchling", "diver", AnimIdle).At(0, -38).Scaled(1.35f);
    }

    private void AddGrandChest(SceneObject content)
    {
        var place = content.AddBox("Great chest").Anchor(0.5f, 0).At(-70, GrandChestHeight).Sized(380, 330);
        m_grandChestGlow = place.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9A8")).Sized(820, 820).Object;
        m_grandChestGlow.Add(new Spin { DegreesPerSecond = 9 });
        m_grandChest = place.AddCharacter("chest", GrandChestSkin, "EVENT_NoAnimation").At(0, 6).Scaled(1.3f);
        place.Add(new Button()).Clicked += OnTapGrandChest;
        m_lastHatchlingPos = place.AddBox("Beside it").At(285, -76).Sized(0, 0);
    }

    private void AddHeader(SceneObject made)
    {
        var header = made.AddBox("Header").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -94).Sized(1060, 130);
        header.AddTitle("TID_DIVE_TITLE", 700);
        HatchlingDiveTimer.AddTo(header, 54).Anchor(0.5f, 1).At(0, -122).Sized(360, 70);
        header.AddCloseButton(OnCloseButtonPressed).At(-56, -14);
        m_microMissionUI = MicroMissionUI.Template.Copy<MicroMissionUI>(header);
        m_microMissionUI.showProgressAnim = false;
        m_microMissionUI.Object.Anchor(0, 1).At(82, -130);
    }

    /// <summary>One at a time swims by, wherever the player looks.</summary>
    private void CreateFish()
    {
        m_fishParent.DestroyAllChildren(immediately: true);
        float deep = Scroller.Offset + Rect.Height * 0.5f + 100 * LookRandom.Next(5);
        DiveFish.MakeTemplate(deep / Math.Max(1, m_scrollViewContentHeight)).Copy(m_fishParent).At(0, -deep);
        m_nextFish?.Stop();
        m_nextFish = StartRoutine(CreateFishLater());
    }
}
