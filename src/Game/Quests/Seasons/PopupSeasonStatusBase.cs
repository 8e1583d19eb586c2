using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Quests;

/// <summary>Base of the popups that announce a campaign: pages to leaf through, and in the end one button that closes them.</summary>
public abstract partial class PopupSeasonStatusBase : PopupBase
{
    private HorizontalScrollSnap scrollSnap = null!;
    private SceneObject m_dots = null!;
    private SceneObject buttonNext = null!;
    private SceneObject buttonAwesome = null!;

    public void OnNext()
    {
        Sounds.ButtonPress();
        scrollSnap.Next();
    }

    public void OnAwesome() => Leave(null);

    protected override void UpdateView()
    {
        base.UpdateView();
        scrollRect.Position = 0;
        scrollSnap.Reset();
        buttonNext.SetActive(pages.Count > 1);
        m_dots.SetActive(pages.Count > 1);
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        AudioWrapper.Instance.PostEvent("ui_campaign_announced");
    }

    protected override void Tick()
    {
        base.Tick();
        buttonAwesome.SetActive(!buttonNext.IsActive);
    }

    protected override void OnExitClosing()
    {
        IslandMenus.Instance?.FeatureButtons.PlaceOf(IslandButton.Place.Events).GetBelow<SeasonButtonBase>()?.Unlock();
        base.OnExitClosing();
    }
}
