using Plumora.Engine;

namespace Lumet;

/// <summary>What testers can make the services pretend. Kept with the device's settings.</summary>
public sealed class ServicesSwitches
{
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

    private static bool Is(string name) => World.Current.Settings.GetInt("Services" + name) != 0;

    private static void Set(string name, bool isOn)
    {
        World.Current.Settings.SetInt("Services" + name, isOn ? 1 : 0);
        World.Current.Settings.Save();
    }
}
