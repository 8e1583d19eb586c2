using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>The letter that invites into the next area. A tap opens the envelope, or Enter.</summary>
public sealed partial class PopupInvitationLetter : PopupGiftUnboxing
{
    private int m_roomIndex;
    private SceneObject? m_areaPreviewGraphic;
    private bool m_isDebugOpen;
    private bool m_isStopHalfWay;

    public void Open(int roomIndex)
    {
        AudioWrapper.Instance.PostEvent(m_audioEventOnLetterTapped);
        m_roomIndex = roomIndex;
        Open();
    }

    public void OnJoinTapped()
    {
        if (!IsClosing)
            Close();
    }

    public override void DebugOpen()
    {
        m_isDebugOpen = true;
        Open(1);
    }

    public void DebugOpenHalfway()
    {
        m_isStopHalfWay = true;
        DebugOpen();
    }

    /// <summary>Called by the envelope's animation.</summary>
    public void DebugOnEnvelopeRotated()
    {
        if (m_isStopHalfWay)
            m_animator!.Enabled = false;
    }

    /// <summary>Its button waits for nothing: it comes out of the envelope with the letter.</summary>
    protected override void OnEnabled() { }

    protected override void UpdateView()
    {
        if (IslandData.Instance?.GetHatchlingInfo(GameConfig.GetRoomConfig(m_roomIndex)?.roomHatchlings?.FirstOrDefault()?.hatchling) is not { } hatchling)
            return;
        m_bird.SetHatchling(hatchling, (OutfitInfo?)null);
        m_bird.Idle();
        m_invitationText.SetText(() => StringUtils.Format(
            Localizer.Localize("TID_LBL_INVITATION"), Localizer.Localize(GameManager.Instance!.m_rooms[m_roomIndex].m_title), m_bird.Hatchling?.config.DisplayName));
        m_areaPreviewParent.DestroyAllChildren(immediately: true);
        var room = GameManager.Instance!.m_rooms[m_roomIndex];
        var view = m_areaPreviewParent.AddPicture("Area", "island/card_unknown").Fill();
        m_areaPreviewGraphic = view.Object;
        if (Pictures.Get(room.m_invitationGraphic) is { } picture)
            view.Sprite = picture;
        else
            RoomPreviews.Show(view, room.Id);
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        StartRoutine(WaitForTap());
    }

    protected override void OnEnterClosed()
    {
        m_areaPreviewGraphic?.Remove();
        m_areaPreviewGraphic = null;
        m_isDebugOpen = m_isStopHalfWay = false;
        base.OnEnterClosed();
    }

    private IEnumerator WaitForTap()
    {
        yield return null;
        while (!m_isDebugOpen && !World.Input.IsPressed && !World.Input.IsKeyPressed("Enter"))
            yield return null;
        SetAnimTrigger("EnvelopeOpening");
        AudioWrapper.Instance.PostEvent(m_audioEventOnLetterOpen);
    }
}
