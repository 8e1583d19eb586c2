using System.Text.Json;
using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>What the device keeps of the player's choice about advertisers, with the dialogs that ask for it.</summary>
public sealed class TcfDevice
{
    private const string FileName = "tcf.json", Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
    private const int Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3;

    private Choice? m_choice = ServicesFile.Read<Choice>(FileName);
    private int m_status = Unknown;

    public static TcfDevice Current => World.Current.Slot<TcfDevice>();

    /// <summary>What the next calls fail with; for tests and testers.</summary>
    public (int Code, string Message)? Fault { get; set; }

    public void Initialize(bool isChild, ITcfListener listener) => Application.Post(() =>
    {
        if (!Fails(listener))
            listener.OnSuccess(m_status = isChild ? NotRequired : m_choice != null ? Obtained : Required);
    });

    public void ShowDialog(bool isOptionsDialog, ITcfListener listener) => Application.Post(() =>
    {
        if (Fails(listener))
            return;
        listener.OnDialogShowing();
        VornSDK.Dialogs.AskAdConsent(isOptionsDialog, isAgreed => Application.Post(() =>
        {
            Keep(new Choice(isAgreed, World.Current.Time.Provider.GetUtcNow().ToUnixTimeMilliseconds() / 100));
            listener.OnSuccess(m_status = Obtained);
        }));
    });

    public int GetStatus() => m_status;

    public bool IsOptionsDialogRequired() => m_status is Required or Obtained;

    /// <summary>Whoever chose has gone, with everything that was theirs.</summary>
    public void Forget()
    {
        Keep(null);
        m_status = Unknown;
    }

    public void SetDebugSettings(bool isChild, bool isConsentLocation, bool clearData)
    {
        if (clearData)
            Keep(null);
        m_status = isChild || !isConsentLocation ? NotRequired : m_choice != null ? Obtained : Required;
    }

    public void ClearDebugSettings()
    {
    }

    /// <summary>A text whose second to seventh letters tell when the player chose, in tenths of a second; empty before that.</summary>
    public string GetTcfString()
    {
        if (m_choice is not { } choice)
            return "";
        char[] text = ['C', .. Enumerable.Range(0, 6).Select(place => Digits[(int)(choice.Created >> (6 * (5 - place)) & 63)]), choice.IsAgreed ? 'B' : 'A'];
        return new string(text);
    }

    public string ExportBackup() => m_choice is { } choice ? JsonSerializer.Serialize(choice) : "";

    public void ImportBackup(string json) => Keep(JsonSerializer.Deserialize<Choice>(json));

    /// <summary>A JSON array with the numbers of the vendors that the player agreed to.</summary>
    public string GetAdditionalConsentsData() => m_choice is { IsAgreed: true } ? $"[{Consents.VendorNumber}]" : "[]";

    private bool Fails(ITcfListener listener)
    {
        if (Fault is not { } fault)
            return false;
        listener.OnError(m_status, fault.Code, fault.Message);
        return true;
    }

    private void Keep(Choice? choice)
    {
        m_choice = choice;
        ServicesFile.Write(FileName, choice);
    }

    private sealed record Choice(bool IsAgreed, long Created);
}
