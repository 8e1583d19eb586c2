using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Something that is unwrapped. Only its own button leads on.</summary>
public partial class PopupGiftUnboxing : PopupBase
{
    public override void OnBackButtonPress() { }

    protected override void OnEnterClosing()
    {
        AudioWrapper.Instance.PostEvent("ui_claimreward");
        base.OnEnterClosing();
    }
}
