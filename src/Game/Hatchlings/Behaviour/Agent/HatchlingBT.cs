using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling that lives in a room.</summary>
public sealed partial class HatchlingBT : Component
{
    public string m_hatchlingId = "";

    /// <summary>The figure, on an object of its own below this one.</summary>
    public Figure m_skelAnim = null!;

    /// <summary>Above its head, where what it says is seen.</summary>
    public SceneObject m_speechOffset = null!;

    /// <summary>A copy that is only shown: the room doesn't know it.</summary>
    public bool m_isDummy;

    public string HatchlingId => m_hatchlingId;

    public Figure SkelAnim => m_skelAnim;

    public SceneObject SpeechOffset => m_speechOffset;

    public bool IsDummy => m_isDummy;

    /// <summary>Something else moves it: its tree rests, and begins anew afterwards.</summary>
    public bool IsExternalAnimation { get; set; }

    public bool IsExternalSpeechEnabled { get; set; } = true;

    /// <summary>In a jump.</summary>
    public bool IsAnimated { get; set; }

    public bool IsOnDecoration { get; private set; }

    public bool DisableFalling { get; set; }

    public bool IsNew { get; private set; }

    /// <summary>How brisk it is at an ordinary walk.</summary>
    public float Acceleration { get; private set; }

    /// <summary>The decoration that was tapped for it, for one tick.</summary>
    public Decoration? ClickedDeco { get; set; }

    public Decoration? DecorationToUse { get; private set; }

    public bool IsUserClickedDecoHandling => false;

    public bool GetBlackboardFlag(string key) => false;

    public void SetOutfit(string? outfitId) { }

    public void SetInitialPosition() { }

    /// <summary>It has just moved in, and stands where newcomers do.</summary>
    public void SetAsNew() { }

    public void ShowRoomIntro() { }

    public void OnClick() { }

    public void Dance() { }

    public void SayText(string text, Sprite? icon, float showTime, Sprite? icon2 = null) { }

    public void ClearSpeechItems() { }

    public void RebuildBT() { }

    public void DetachFromParent() { }

    /// <summary>The show of a decoration is over.</summary>
    public void UseDecorationComplete(Decoration? decoration) { }

    public bool IsTargetInRange(SceneObject? target, float range) => false;

    public bool IsPointInRangeOnFloor(Vector3 point, float range) => false;

    /// <summary>Chooses the point to walk to: around a target, or anywhere near without one.</summary>
    public void SelectWalkToTarget(SceneObject? target, float radiusMin, float radiusMax) { }

    /// <summary>Looks at a target. True when that needs another animation than before.</summary>
    public bool SelectLookAtAnimation(SceneObject? target) => false;

    public void InteractWithDecoSubTree(BTBuilder builder) { }

    public void JumpOffTargetSubTree(BTBuilder builder) { }
}
