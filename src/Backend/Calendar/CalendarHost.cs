using Plumora.Backend.Players;
using srv;

namespace Plumora.Backend.Calendar;

/// <summary>Lets testers begin and end events for themselves.</summary>
internal sealed class CalendarHost : FeatureHost
{
    private const long MsPerMinute = 60_000;

    public override void AddCalls(CallBook calls) => calls.Add("/dev/event", static (visit, call) => Switch(visit, call), onlyWithCheats: true);

    /// <summary>What a tester has begun isn't in the calendar, and goes on all the same.</summary>
    public override void BringBack(Visit visit, PlayerStatusResponse known)
    {
        if (!visit.Settings.HasCheats)
            return;
        var running = known.events.Select(static info => (Name: info.type.ToString(), Start: info.startTime, End: info.endTime));
        if (known.hatchlingDive is { } dive)
            running = running.Append(("Dive", dive.startTime, dive.endTime));
        if (known.campaignData is { } campaign)
            running = running.Append(("Campaign", campaign.startTime, campaign.endTime));
        foreach (var (name, start, end) in running.Where(entry => entry.End > visit.NowMs && entry.Start != visit.FindOpen(entry.Name)?.StartMs))
            visit.Own<EventSwitches>().switches[name] = new EventSwitches.Switch { start = start, end = end, isOwn = true };
    }

    private static PlayerStatusResponse Switch(Visit visit, Call call)
    {
        string[] names = call.Text("name").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        string[] known = visit.Hosts.OfType<IScheduled>().Select(static host => host.EventName).ToArray();
        if (names is ["all"])
            names = known;
        if (Array.Find(names, name => !known.Contains(name)) is { } unknown)
            throw new RefusedCallException($"There is no event \"{unknown}\". Events: {string.Join(", ", known)}");
        foreach (string name in names)
            Switch(visit, name, call.Text("mode"), call);
        foreach (var host in visit.Hosts)
            host.Close(visit);
        visit.Refresh();
        return new PlayerStatusResponse();
    }

    private static void Switch(Visit visit, string name, string mode, Call call)
    {
        var switches = visit.Own<EventSwitches>().switches;
        switch (mode)
        {
            case "calendar":
                switches.Remove(name);
                break;
            case "off":
                switches[name] = new EventSwitches.Switch();
                break;
            case "on":
                visit.SwitchOn(name, call.Number("minutes"));
                break;
            case "end" when visit.FindOpen(name) is { } open:
                switches[name] = new EventSwitches.Switch { start = open.StartMs, end = visit.NowMs + MsPerMinute, isOwn = visit.IsSwitchedOn(name) };
                break;
            case "end":
                break;
            default:
                throw new RefusedCallException($"\"{mode}\" is none of calendar, off, on, end");
        }
    }
}
