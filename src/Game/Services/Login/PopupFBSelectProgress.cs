using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Two islands, of which the player keeps one: that of this device, or that of the account. It can't be left without a choice.</summary>
public sealed partial class PopupFBSelectProgress : PopupBase
{
    private const int Device = 0, Account = 1;

    private static int s_debugOpened;

    private Action<int>? m_onLoad;
    private int m_selectedProgress;

    public void Open(int levelA, int gemsA, int levelB, int gemsB, Action<int>? onLoad)
    {
        ShowSelection(false);
        OptionA_Level.Text = levelA.ToString(CultureInfo.InvariantCulture);
        OptionA_HardCoins.Text = gemsA.ToString(CultureInfo.InvariantCulture);
        OptionB_Level.Text = levelB.ToString(CultureInfo.InvariantCulture);
        OptionB_HardCoins.Text = gemsB.ToString(CultureInfo.InvariantCulture);
        m_onLoad = onLoad;
        Open();
    }

    public override void OnBackButtonPress() { }

    /// <summary>Shows each of its two views in turn.</summary>
    public override void DebugOpen()
    {
        Open(6, 0, 107, 2049, null);
        if (s_debugOpened++ % 2 == 1)
            Select(Account);
    }

    private void Select(int option)
    {
        Log.Info("Selection option: " + option);
        m_selectedProgress = option;
        Selected_Level.Text = (option == Device ? OptionA_Level : OptionB_Level).Text;
        Selected_HardCoins.Text = (option == Device ? OptionA_HardCoins : OptionB_HardCoins).Text;
        ShowSelection(true);
    }

    private void OnCancel()
    {
        Sounds.ButtonPress();
        ShowSelection(false);
    }

    private void OnLoad()
    {
        if (IsClosing)
            return;
        Sounds.ButtonPress();
        m_onLoad?.Invoke(m_selectedProgress);
        Close();
    }
}
