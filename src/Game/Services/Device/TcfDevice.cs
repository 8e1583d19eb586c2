using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>What the device keeps of the player's choice about advertisers, with the dialogs that ask for it.</summary>
public sealed class TcfDevice
{
    private const int Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3;

    private int m_status = Unknown;

    public static TcfDevice Current => World.Current.Slot<TcfDevice>();

    public void Initialize(bool isChild, ITcfListener listener) => Application.Post(() =>
    {
        m_status = isChild ? NotRequired : Required;
        listener.OnSuccess(m_status);
    });

    public void ShowDialog(bool isOptionsDialog, ITcfListener listener) => Application.Post(() =>
    {
        listener.OnDialogShowing();
        VornSDK.Dialogs.AskAdConsent(isOptionsDialog, _ => Application.Post(() =>
        {
            m_status = Obtained;
            listener.OnSuccess(m_status);
        }));
    });

    public int GetStatus() => m_status;

    public bool IsOptionsDialogRequired() => m_status is Required or Obtained;

    public void SetDebugSettings(bool isChild, bool isConsentLocation, bool clearData)
    {
    }

    public void ClearDebugSettings()
    {
    }

    public string GetTcfString() => "";

    public string ExportBackup() => "";

    public void ImportBackup(string json)
    {
    }

    /// <summary>A JSON array with the numbers of the vendors that the player agreed to.</summary>
    public string GetAdditionalConsentsData() => "[]";
}
