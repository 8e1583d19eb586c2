using Lumet;
using Zendra.Lumet.TcfConsent;
using static Lumet.Consents;
using ErrorCode = Zendra.Lumet.TcfConsent.ErrorCode;

namespace Plumora.Game.Services;

/// <summary>The player's choice about advertisers, on the device and at the services.</summary>
public sealed class TcfTests : IDisposable
{
    private readonly ServicesWorld m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void A_dialog_needs_a_start_and_stands_alone()
    {
        ServicesSwitches.Current.HasTcf = true;
        using var consent = ConsentFactory.Create(m_world.Session);
        var told = new List<string>();
        consent.DialogShowing += (_, isOptions) => told.Add("showing " + isOptions);
        consent.DialogDismissed += (_, isOptions) => told.Add("gone " + isOptions);
        Assert.Equal(new Result(false, ErrorCode.NotInitialized, "Consent has not been initialized."), Finish(consent.ShowDialogAsync(false, TestContext.Current.CancellationToken)));
        Assert.True(Finish(consent.InitializeAsync(null, TestContext.Current.CancellationToken)));
        Assert.True(consent.IsDialogRequired());

        var held = new HeldDialogs();
        VornSDK.Dialogs = held;
        var first = consent.ShowDialogAsync(false, TestContext.Current.CancellationToken);
        m_world.Pump();
        Assert.Equal(ErrorCode.DialogAlreadyShowing, Finish(consent.ShowDialogAsync(true, TestContext.Current.CancellationToken)).ErrorCode);
        held.Answered!(true);
        Assert.True(Finish(first));
        m_world.Pump();
        Assert.Equal(["showing False", "gone False"], told);
        Assert.Equal((false, true), (consent.IsDialogRequired(), consent.IsOptionsDialogRequired()));

        var cut = consent.ShowDialogAsync(true, TestContext.Current.CancellationToken);
        m_world.Pump();
        consent.Dispose();
        held.Answered!(true);
        m_world.Pump(0.3);
        Assert.Equal((true, 3), (cut.IsCanceled, told.Count));
        Assert.Equal(ErrorCode.AlreadyDisposed, Finish(consent.InitializeAsync(null, TestContext.Current.CancellationToken)).ErrorCode);
    }

    /// <summary>Two devices of one player: the younger choice wins on both.</summary>
    [Fact]
    public void The_last_choice_counts_everywhere()
    {
        ServicesSwitches.Current.HasTcf = true;
        Choose(false);
        string first = TcfDevice.Current.GetTcfString(), firstData = TcfDevice.Current.ExportBackup();
        Assert.Equal((first, Answer.Yes), (GetTcfConsent()!.AnswerProperties["tcstring"], GetTcfConsent()!.Answer));
        Assert.All(Vendors(), vendor => Assert.NotEqual(Answer.Yes, vendor.Answer));

        m_world.Clock.Now += TimeSpan.FromHours(1);
        Choose(true);
        string second = TcfDevice.Current.GetTcfString();
        Assert.Equal((second, false), (GetTcfConsent()!.AnswerProperties["tcstring"], first == second));
        Assert.Contains(Vendors(), vendor => vendor.Answer == Answer.Yes);

        TcfDevice.Current.ImportBackup(firstData);
        using var other = ConsentFactory.Create(m_world.Session);
        Finish(other.InitializeAsync(null, TestContext.Current.CancellationToken));
        Assert.Equal(second, TcfDevice.Current.GetTcfString());
    }

    private List<Consent> Vendors()
    {
        List<Consent> known = [];
        new Consents(m_world.Session).GetConsents(null, answered => known = answered, static (_, message) => Assert.Fail(message));
        m_world.Pump();
        return known.FindAll(static consent => consent.Id.StartsWith("vendor-", StringComparison.Ordinal));
    }

    private void Choose(bool isAgreed)
    {
        m_world.Dialogs.AdConsent = isAgreed;
        using var consent = ConsentFactory.Create(m_world.Session);
        Finish(consent.InitializeAsync(null, TestContext.Current.CancellationToken));
        Finish(consent.ShowDialogAsync(true, TestContext.Current.CancellationToken));
        m_world.Pump(1);
    }

    private T Finish<T>(Task<T> task)
    {
        for (int i = 0; i < 50 && !task.IsCompleted; i++)
            m_world.Pump();
        Assert.True(task.IsCompleted, "No answer");
#pragma warning disable xUnit1031 // It is complete.
        return task.Result;
#pragma warning restore xUnit1031
    }
}
