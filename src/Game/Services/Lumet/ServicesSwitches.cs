using Plumora.Engine;
using Plumora.Game.Framework;

namespace Lumet;

/// <summary>
/// What testers can make the services pretend. Kept with the device's settings, but only testers' builds begin with it: whoever plays there
/// afterwards would wait for purchases for ever.
/// </summary>
public sealed class ServicesSwitches
{
    private readonly HashSet<string> m_chosen = [];

    public static ServicesSwitches Current => World.Current.Slot<ServicesSwitches>();

    /// <summary>The player's age decides what is allowed; without this, all is.</summary>
    public bool HasAgeCheck
    {
        get => Is(nameof(HasAgeCheck));
        set => Set(nameof(HasAgeCheck), value);
    }

    /// <summary>The player lives where advertisers have to ask.</summary>
    public bool HasTcf
    {
        get => Is(nameof(HasTcf));
        set => Set(nameof(HasTcf), value);
    }

    public bool HasAppleSignIn
    {
        get => Is(nameof(HasAppleSignIn));
        set => Set(nameof(HasAppleSignIn), value);
    }

    /// <summary>The shop takes its time: a purchase stays pending until billing starts the next time.</summary>
    public bool LeavesPurchasesPending
    {
        get => Is(nameof(LeavesPurchasesPending));
        set => Set(nameof(LeavesPurchasesPending), value);
    }

    private bool Is(string name) => (m_chosen.Contains(name) || BuildConfig.IsCheatsEnabled) && World.Current.Settings.GetInt("Services" + name) != 0;

    private void Set(string name, bool isOn)
    {
        m_chosen.Add(name);
        World.Current.Settings.SetInt("Services" + name, isOn ? 1 : 0);
        World.Current.Settings.Save();
    }
}
