using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Hatchlings;

/// <summary>Tells players from before there were sewing tokens what these are, and gives them some.</summary>
public sealed partial class PopupCraftingInfo : PopupBase
{
    private readonly int m_baseCraftMat = 3000;

    private int m_totalCraftMat;

    private bool IsFirstOfTwo => m_page1.ActiveSelf && m_baseCraftMat < m_totalCraftMat;

    /// <summary>Only for an answer that begins with sewing tokens.</summary>
    public void Open(GachaTokenConsumeResponse compensation)
    {
        if (compensation.giftItems is not [{ type: Inventory.ItemTypes.CraftingToken } tokens, ..])
            return;
        m_totalCraftMat = tokens.count;
        Open();
    }

    public void OnNextTapped()
    {
        if (!IsOpened)
            return;
        if (!IsFirstOfTwo)
        {
            PopupManager.Instance!.StartRoutine(CoCloseFlow());
            return;
        }

        Sounds.ButtonPress();
        SwitchPage();
        ShowAmount(m_totalCraftMat - m_baseCraftMat);
        ShowButton(isNext: false);
        ShowTitle();
    }

    public void SwitchPage()
    {
        m_page1.SetActive(!m_page1.ActiveSelf);
        m_page2.SetActive(!m_page1.ActiveSelf);
    }

    public override void OnBackButtonPress() => OnNextTapped();

    public override void DebugOpen()
    {
        m_totalCraftMat = 5000;
        Open();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        m_page1.SetActive(true);
        m_page2.SetActive(false);
        ShowButton(m_baseCraftMat < m_totalCraftMat);
        ShowTitle();
        ShowAmount(m_baseCraftMat);
    }

    private void ShowButton(bool isNext)
    {
        m_buttonBlue.Object.SetActive(isNext);
        m_buttonGreen.Object.SetActive(!isNext);
    }

    private void ShowTitle() => m_titleText.SetText(m_page1.ActiveSelf ? "TID_INTRO_CRAFTING_TITLE" : "TID_INTRO_CRAFTING_TITLE_COMPENSATION");

    private void ShowAmount(int amount) => m_textCraftMaterial.Text = amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>The tokens are seen until they have flown off, though the popup has gone.</summary>
    private IEnumerator CoCloseFlow()
    {
        var popups = PopupManager.Instance!;
        ShowAmount(m_totalCraftMat);
        var left = AddTokens(popups.Object, out var number);
        number.Text = m_textCraftMaterial.Text;
        left.Transform.Position = m_textCraftMaterial.Object.Parent!.Transform.Position;
        m_flyingCraftMaterial.TargetTransform = popups.StatusBar.CraftCountTransform;
        m_flyingCraftMaterial.Play();
        float seconds = m_flyingCraftMaterial.TotalDuration;
        Close();
        yield return Wait.Seconds(seconds);
        left.SetActive(false);
        yield return Wait.Seconds(1);
        left.Remove();
    }
}
