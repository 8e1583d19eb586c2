namespace Plumora.Board;

public class GameEventsTests
{
    [Fact]
    public void ListenersMayComeAndGoDuringAnEvent()
    {
        GameEventsHandlers events = new();
        List<string> heard = [];
        Listener last = new("last", heard);
        Listener late = new("late", heard);
        Listener first = new("first", heard);
        first.OnTurnStarted = () =>
        {
            events.RemoveHandler(last);
            events.AddHandler(late);
        };
        events.AddHandler(first);
        events.AddHandler(new Listener("middle", heard));
        events.AddHandler(last);

        events.TurnStarted();
        Assert.Equal(["first", "middle"], heard);

        first.OnTurnStarted = null;
        heard.Clear();
        events.TurnStarted();
        Assert.Equal(["first", "middle", "late"], heard);
        Assert.Throws<ArgumentException>(() => events.AddHandler(late));
    }

    private sealed class Listener(string name, List<string> heard) : IGameEvents
    {
        public Action? OnTurnStarted { get; set; }

        public void TurnStarted()
        {
            heard.Add(name);
            OnTurnStarted?.Invoke();
        }
    }
}
