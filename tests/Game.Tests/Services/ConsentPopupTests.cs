using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

public sealed class ConsentPopupTests : IDisposable
{
    private readonly GameStage m_device = new();
    private readonly SetAccounts m_accounts = new();

    private HatchServices Services => m_device.Services;

    public void Dispose() => m_device.Dispose();

    [Theory]
    [InlineData(12, false)]
    [InlineData(13, true)]
    public void The_login_waits_for_an_age_whatever_else_closes_the_question(int age, bool isAllowed)
    {
        ServicesSwitches.Current.HasAgeCheck = true;
        m_device.World.Settings.Save();
        m_device.StartAt(m_accounts, null, "--cheats");
        m_device.Popups.CanOpenPopups = false;
        m_device.World.StepSeconds(3);
        Assert.False(m_device.Popups.IsPopupOpen<PopupAgeInput>());
        m_device.Popups.CanOpenPopups = true;
        m_device.World.StepSeconds(1);
        var popup = m_device.Get<PopupAgeInput>();
        m_device.PressBack();
        popup.OnOverlayTapped();
        popup.Object.GetBelow<Slider>()!.Value = 0.4f;
        m_device.Tap(popup, "Continue");
        m_device.Settle();
        Assert.True(popup.IsOpened);

        m_device.Popups.CloseAllPopups();
        m_device.World.StepSeconds(2);
        Assert.False(popup.IsAlive);
        popup = m_device.Get<PopupAgeInput>();
        Assert.True(popup.IsOpened && Services.IsLoginInProgress);
        popup.Object.GetBelow<Slider>()!.Value = age + 0.4f;
        m_device.Tap(popup, "Continue");
        m_device.FinishLogin();
        Assert.Equal((isAllowed, isAllowed), (Services.AC_IsLogin3rdPartyEnabled, Services.AC_IsPushMessagesEnabled));
    }

    /// <summary>A child may come after a grown-up, on the same device and in the same run.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_plays_next_is_asked_for_everything_anew(bool isErased)
    {
        ServicesSwitches.Current.HasAgeCheck = true;
        m_device.World.Settings.Save();
        m_device.StartAt(m_accounts, null, "--cheats");
        GiveAge(40);
        Assert.True(Services.AC_IsLogin3rdPartyEnabled);
        m_device.Dialogs.Asked.Clear();
        if (isErased)
        {
            HatchServices.ResetProgress(keepUserId: false);
            ServicesSwitches.Current.HasAgeCheck = true;
        }
        else
        {
            m_device.Tokens.Set("ServicesPlayer", null);
            m_device.Disk.DeleteFolder(m_device.Disk.Root + "/users");
            m_device.World.Settings.Remove("LastUserId");
            m_device.World.Settings.Save();
            m_device.StartAt(m_accounts, null, "--cheats");
        }

        GiveAge(9);
        Assert.Equal((false, true), (Services.AC_IsLogin3rdPartyEnabled, m_device.Dialogs.Asked.Contains("AskTerms")));
    }

    [Theory]
    [InlineData("{}", true)]
    [InlineData("""{"TCF_IsEnabled": false}""", false)]
    public void Advertisers_ask_only_while_the_remote_configuration_lets_them(string configuration, bool isAsked)
    {
        ServicesSwitches.Current.HasTcf = true;
        m_device.World.Settings.Save();
        string token = "token";
        m_accounts.Answer<ReadAppConfiguration>(new SignedText(configuration, AppConfiguration.Sign(configuration, token)));
        m_device.StartAt(m_accounts, null, "--cheats");
        m_device.FinishLogin();
        Assert.Equal(isAsked, m_device.Dialogs.Asked.Contains("AskAdConsent"));
        Assert.Equal(isAsked, Services.TcfConsent?.IsOptionsDialogRequired() ?? false);
        // These services have no files to give.
        Assert.DoesNotContain(m_device.Errors, static error => !error.StartsWith("Failed to download", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(Consents.Answer.NotAnswered, true)]
    [InlineData(Consents.Answer.Obsolete, false)]
    public void Offers_made_for_the_player_are_asked_for_once(Consents.Answer before, bool isAsked)
    {
        m_device.Begin();
        var answered = new Consents.Consent { Id = "personalised-ads-and-ua", Answer = before };
        ServicesFile.Write("consents.json", new List<Consents.Consent> { answered });
        m_device.StartAt(m_accounts);
        m_device.World.StepSeconds(3);
        Assert.Equal(isAsked, m_device.Popups.IsPopupOpen<PopupZendraAdsConsent>());
        if (!isAsked)
            return;
        var popup = m_device.Get<PopupZendraAdsConsent>();
        Assert.Equal("Fine with me", m_device.Text(popup, "Yes"));
        m_device.Tap(popup, "Yes");
        m_device.FinishLogin();
        Services.DoLogin(NetworkProvider.ProviderFacebook, false, AppleUser.None);
        m_device.FinishLogin();
        Assert.Equal(Consents.Answer.Yes, Services.ReceivedConsents!.Find(consent => consent.Id == answered.Id)!.Answer);
    }

    private void GiveAge(int age)
    {
        Assert.True(m_device.World.StepUntil(() => m_device.Popups.IsPopupOpen<PopupAgeInput>(), 600), "Nobody asks for an age");
        m_device.Settle();
        var popup = m_device.Get<PopupAgeInput>();
        popup.Object.GetBelow<Slider>()!.Value = age;
        m_device.Tap(popup, "Continue");
        m_device.FinishLogin();
    }

    [Fact]
    public void The_terms_come_back_until_they_are_accepted()
    {
        m_device.StartAt(m_accounts);
        VornSDK.Dialogs = new ServiceDialogs();
        Browser.Opener = static _ => { };
        m_device.World.StepSeconds(2);
        var popup = m_device.Get<PopupTerms>();
        m_device.PressBack();
        m_device.Tap(popup, "No");
        m_device.World.StepSeconds(2);
        popup = m_device.Get<PopupTerms>();
        Assert.True(popup.IsOpened && Services.IsLoginInProgress);
        m_device.Tap(popup, "Yes");
        m_device.FinishLogin();
        Assert.False(m_device.Popups.IsAnyPopupOpen);
    }
}
