using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Asks before an outfit's next level is paid.</summary>
public sealed partial class PopupOutfitUpgradeConfirmation : PopupBase
{
    public Action? OnConfirmed { get; set; }

    public void SetData(int craftingPrice, int coinPrice, int level)
    {
        m_craftingPrice.Text = craftingPrice.ToString(CultureInfo.InvariantCulture);
        m_hardCurrencyPrice.Text = coinPrice.ToString(CultureInfo.InvariantCulture);
        OutfitPedestal.ShowFrame(m_frames, level);
    }

    public void ShowOutfit(string hatchlingId, string outfitId) => HatchlingPictureManager.Instance?.GetHatchlingPicture(hatchlingId, outfitId, (_, picture) =>
    {
        if (IsAlive && picture != null)
            m_outfitIcon.Sprite = picture;
    }, false);

    public void OkTapped()
    {
        if (!IsOpened)
            return;
        Sounds.ButtonPress();
        OnConfirmed?.Invoke();
        Close();
    }

    public override void OnOverlayTapped() { }

    public override void DebugOpen()
    {
        SetData(60, 3000, 2);
        ShowOutfit("ch1_h1_pip", "ch1_h1_outfit1");
        Open();
    }
}
