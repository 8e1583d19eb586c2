using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The card of one room in the view of the whole island.</summary>
public sealed partial class WorldEntry : Component
{
    private const float LockedOpacity = 0.4f;

    private RoomData m_roomData = null!;

    public bool IsLocked => m_overlay.ActiveSelf;

    public void SetData(RoomData room) => m_roomData = room;

    public void UpdateEntry() => m_areaBar.UpdateAreaBar(m_roomData);

    public void ShowPicture()
    {
        if (Pictures.Get(m_roomData.m_cardBackground) is { } picture)
            m_worldImage.Sprite = picture;
        else
            RoomPreviews.Show(m_worldImage, m_roomData.Id);
    }

    public void SetLock(bool isLocked)
    {
        m_overlay.SetActive(isLocked);
        m_button.Interactable = !isLocked;
        m_worldImage.Color = Color.White.WithAlpha(isLocked ? LockedOpacity : 1);
    }

    public void StartUnlock()
    {
        if (!IsLocked)
            return;
        AudioWrapper.Instance.PostEvent("ui_hatchling_unlocked");
        m_lockBreak.SetActive(true);
        SetLock(false);
    }

    public void ShowTick(bool isShown)
    {
        m_areaBar.SetComplete(isShown);
        if (isShown)
            m_areaBar.AnimateComplete();
    }

    public void OnEntryClicked()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupWorldView>()?.Close();
        if (m_roomData.Id != GameManager.Instance!.CurrentRoomId && IslandMenus.Instance is { Transitioning: false } menus)
            menus.GoToSelectedRoom(m_roomData.Id, IslandMenus.TransitionStyle.Circle);
    }

    private void RattleLock()
    {
        AudioWrapper.Instance.PostEvent("ui_basicchest_rattle");
        m_lock.StopTweens();
        m_lock.Transform.LocalAngle = 0;
        m_lock.RotateTo(16, 0.6f).SetEase(Ease.Punch);
    }
}
