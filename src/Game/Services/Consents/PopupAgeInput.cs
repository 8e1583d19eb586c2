using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Asks for the player's age, which decides what is allowed. The login waits for it, so only an answer closes it.</summary>
public sealed class PopupAgeInput : PopupBase
{
    private const int POPUP_VERSION = 1;
    private const int OldestAge = 100;
    private const float SecondsBetweenLooks = 0.5f;

    private Slider m_AgeSlider = null!;
    private Label m_ageValue = null!;
    private Button m_continueButton = null!;
    private bool m_isSending;
    private bool m_isOnlyLook;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupAgeInput>(popup =>
    {
        var made = popup.DressQuestion("TID_AGE_TITLE", "services/cake", "TID_AGE_TEXT");
        made.AddPerchedBird("pyrra", -384, "CHEER_3");
        made.AddPerchedBird("glint", 384, "CHEER_1");
        popup.m_ageValue = made.AddLabel("Age", "0", 130, Color.FromHex("FFC42E")).Outlined(Color.FromHex("A8560E"), 9).Sized(400, 130);
        popup.m_AgeSlider = made.AddSlider("Slider", 760, OldestAge);
        popup.m_AgeSlider.Step = 1;
        popup.m_continueButton = made.AddTextButton("Continue", "TID_BUTTON_CONTINUE", popup.OnContinue, width: 540);
        popup.m_AgeSlider.Changed += _ => popup.ShowAge();
        popup.ShowAge();
    });

    /// <summary>Nothing waits for the answer of a tester who wants to see the question.</summary>
    public override void DebugOpen()
    {
        m_isOnlyLook = true;
        base.DebugOpen();
    }

    public override void OnBackButtonPress()
    {
        if (m_isOnlyLook)
            base.OnBackButtonPress();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        GameAnalytics.AgeCheckShown(POPUP_VERSION);
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        m_isOnlyLook = false;
        if (HasBeenOpen)
            GameAnalytics.AgeCheckClosed(POPUP_VERSION);
    }

    private void ShowAge()
    {
        m_ageValue.Text = ((int)m_AgeSlider.Value).ToString(CultureInfo.InvariantCulture);
        m_continueButton.Interactable = m_AgeSlider.Value > 0 && !m_isSending;
    }

    private void OnContinue()
    {
        if (m_isSending || IsClosing)
            return;
        Sounds.ButtonPress();
        StartRoutine(SetAge((int)m_AgeSlider.Value));
    }

    private IEnumerator SetAge(int age)
    {
        Log.Info("HatchServices :: Set player age START!");
        m_isSending = true;
        ShowAge();
        var answer = new Answer<string>();
        if (Hatch.Services is { Consents: { } consents } services)
        {
            consents.SetPlayerAge(age, updated =>
            {
                Log.Info("HatchServices :: Set player age SUCCESS! Got updated consents!");
                services.ReceivedConsents = updated;
                services.ApplyFEVs();
                answer.Succeed();
            }, (code, message) =>
            {
                Log.Error($"Error when requesting consents: Code {code}: {message}");
                answer.Fail(message);
            });
        }
        else
        {
            answer.Fail("");
        }

        while (answer.KeepWaiting)
            yield return Wait.Seconds(SecondsBetweenLooks);
        Log.Info("HatchServices :: Set player age END!");
        m_isSending = false;
        Hatch.Services?.SetFinishAgePrompt();
        Close();
    }
}
