using Lumet;
using Plumora.Engine;
using static Lumet.Consents;

namespace Plumora.Game.Services;

public sealed class ConsentTests : IDisposable
{
    private readonly ServicesWorld m_world = new();

    public void Dispose() => m_world.Dispose();

    /// <summary>What a player may do, by what is known of their age.</summary>
    [Fact]
    public void Age_decides_only_where_it_is_asked_for()
    {
        Assert.Equal((false, false, false), (IsFeatureEligible(Fev.PushMessages), ShouldPromptForAgeCheck(), IsTcfConsentReady()));
        Get();
        Assert.All(Enum.GetValues<Fev>(), fev => Assert.True(IsFeatureEligible(fev)));
        Assert.Equal((false, false), (ShouldPromptForAgeCheck(), TcfConsentApplies()));

        (ServicesSwitches.Current.HasAgeCheck, ServicesSwitches.Current.HasTcf) = (true, true);
        Get();
        Assert.Equal((false, true, true), (IsFeatureEligible(Fev.PushMessages), ShouldPromptForAgeCheck(), TcfConsentApplies()));
        foreach (var (age, allowed) in (ReadOnlySpan<(int, bool)>)[(12, false), (13, true)])
        {
            Ask((done, failed) => new Consents(m_world.Session).SetPlayerAge(age, done, failed));
            Assert.False(ShouldPromptForAgeCheck());
            Assert.All((Fev[])[Fev.Login3rdParty, Fev.PushMessages, Fev.PersonalizedOffers], fev => Assert.Equal(allowed, IsFeatureEligible(fev)));
        }
    }

    [Theory]
    [InlineData(Answer.Obsolete, "answer-yes", true)]
    [InlineData(Answer.NotAnswered, "answer-yes", true)]
    [InlineData(Answer.Obsolete, "answer-no", false)]
    [InlineData(Answer.No, "answer-yes", false)]
    public void What_nobody_answered_counts_as_the_services_say(Answer answer, string byDefault, bool expected)
    {
        ServicesFile.Write("consents.json", (List<Consent>)
        [
            new Consent { Id = "agecheck" },
            new Consent { Id = "agecheck-surveys", Answer = answer, Properties = { ["default-answer"] = byDefault } },
        ]);
        Assert.Equal((expected, false), (IsFeatureEligible(Fev.Surveys), IsFeatureEligible(Fev.TextChat)));
    }

    [Fact]
    public void A_file_that_somebody_holds_busy_keeps_its_answers()
    {
        ServicesFile.Write("consents.json", (List<Consent>)[new Consent { Id = "tos", Answer = Answer.Yes }]);
        var files = new CutFiles(m_world.World.Data);
        m_world.World.Data = files;
        PatientFile.Pause = static _ => { };
        files.KeepBusy(9);
        Assert.Null(ServicesFile.Read<List<Consent>>("consents.json"));
        ServicesFile.Write("consents.json", (List<Consent>)[]);
        m_world.Restart();
        Assert.Equal(Answer.Yes, Assert.Single(ServicesFile.Read<List<Consent>>("consents.json")!).Answer);
    }

    [Fact]
    public void Answers_stay_on_the_device()
    {
        Assert.Equal(["title", "body", "button-privacy", "button-accept", "button-options"], Get().Single(consent => consent.Id == "personalised-ads-and-ua").Sections.Select(section => section.Id));
        using (var dialog = new TosDialog(m_world.Session))
        {
            var states = new List<TosDialog.TosState>();
            dialog.Show(states.Add);
            m_world.Pump();
            dialog.Initialize(states.Add, (_, message) => Assert.Fail(message));
            m_world.Pump();
            var opened = new List<string>();
            Browser.Opener = opened.Add;
            m_world.Session.Parameters.ServerUrl = "http://127.0.0.1:1";
            m_world.Dialogs.Terms = TermsAnswer.Read;
            dialog.Show(states.Add);
            m_world.Pump();
            Assert.Equal(["http://127.0.0.1:1/privacyweb/terms.html"], opened);
            m_world.Dialogs.Terms = TermsAnswer.Accept;
            dialog.Show(states.Add);
            m_world.Pump();
            Assert.Equal([TosDialog.TosState.TosStateUnknown, TosDialog.TosState.TosStateNotAccepted, TosDialog.TosState.TosStateNotAccepted, TosDialog.TosState.TosStateAccepted], states);
        }

        m_world.Restart();
        Assert.True(IsTcfConsentReady());
        Assert.Equal(Answer.Yes, Get().Single(consent => consent.Id == "tos").Answer);
        Assert.Equal("InvalidParameters", Ask((done, failed) => new Consents(m_world.Session).UpdateAnswer("nothing", "1", Answer.Yes, done, failed)).Error);
    }

    private List<Consent> Get() => Ask((done, failed) => new Consents(m_world.Session).GetConsents(null, done, failed)).Consents!;

    private (List<Consent>? Consents, string? Error) Ask(Action<Action<List<Consent>>, ErrorHandler> start)
    {
        var answers = new List<(List<Consent>?, string?)>();
        start(consents => answers.Add((consents, null)), (code, _) => answers.Add((null, code.ToString())));
        Assert.Empty(answers);
        m_world.Pump();
        return Assert.Single(answers);
    }
}
