using System.Drawing;

namespace Lumet;

/// <summary>Adverts and promotion pages in named places. The adverts are pretend ones.</summary>
public sealed class Ads(Session session) : LumetService(session)
{
    private const float VideoSeconds = 3;
    private const double RestSeconds = 1;

    private readonly Dictionary<string, Placement> m_placements = [];
    private Action<string, State>? m_stateChanged;
    private Action<string, RewardResult, string>? m_rewardResult;
    private Action<string, int>? m_newContent;

    public enum State
    {
        Hidden = 0,
        Shown = 1,
        Expanded = 2,
        Ready = 3,
        Failed = 4,
    }

    public enum RewardResult
    {
        RewardCanceled = 0,
        RewardCompleted = 1,
        RewardConfirmed = 2,
        RewardFailed = 3,
    }

    public enum EventType
    {
        Impression = 0,
        Click = 1,
        Available = 2,
        Unavailable = 3,
    }

    public void AddPlacement(string placement) => Add(placement, null);

    /// <summary>With the place's area in fractions of the screen.</summary>
    public void AddPlacementNormalized(string placement, float x, float y, float width, float height) =>
        Add(placement, new RectangleF(x, y, width, height));

    /// <summary>Answers whether the place shows its advert now.</summary>
    public bool Show(string placement)
    {
        var place = Find(placement);
        if (place.State != State.Ready)
            return false;
        int showing = ++place.Showing;
        Change(place, State.Shown);
        VornSDK.Dialogs.ShowAdvert(
            new Advert(placement, place.IsVideo, place.IsVideo ? VideoSeconds : 0, place.Area),
            answer => Application.Post(() => End(place, showing, answer)));
        return true;
    }

    public void Hide(string placement)
    {
        var place = Find(placement);
        if (place.State != State.Shown)
            return;
        VornSDK.Dialogs.HideAdvert(placement);
        int showing = place.Showing;
        Application.Post(() => End(place, showing, AdvertAnswer.Cancel));
    }

    public void SetStateChangedHandler(Action<string, State> handler) => m_stateChanged = handler;

    public void SetRewardResultHandler(Action<string, RewardResult, string> handler) => m_rewardResult = handler;

    public void SetNewContentHandler(Action<string, int> handler) => m_newContent = handler;

    /// <summary>The pages of a place have something new; for testers.</summary>
    public void SetNewContent(string placement, int amountOfNewItems) => Post(() => m_newContent?.Invoke(placement, amountOfNewItems));

    public void TrackEvent(string placement, EventType type, string? id = null)
    {
        ThrowIfDisposed();
        if (type is EventType.Available or EventType.Unavailable)
        {
            string name = type == EventType.Available ? "ads_placement_available" : "ads_placement_unavailable";
            Analytics.LogStatic(name, new Dictionary<string, object> { ["placement"] = placement });
            return;
        }

        if (Find(placement).State != State.Shown)
            throw new InvalidOperationException($"You are not allowed to post {type} event for the given placement");
        if (type is EventType.Impression or EventType.Click)
            EventLog.Current.Add("ads_" + type.ToString().ToLowerInvariant(), new Dictionary<string, string> { ["placement"] = placement, ["id"] = id ?? "" });
    }

    public void StartSession()
    {
    }

    public override void Dispose()
    {
        foreach (var place in m_placements.Values.Where(place => !IsDisposed && place.State == State.Shown))
            VornSDK.Dialogs.HideAdvert(place.Name);

        base.Dispose();
    }

    private void Add(string placement, RectangleF? area)
    {
        ThrowIfDisposed();
        if (string.IsNullOrEmpty(placement))
            throw new ArgumentException("Placement identifier cannot be null or empty", nameof(placement));
        var place = new Placement(placement, area);
        if (m_placements.TryAdd(placement, place))
            Post(() => Change(place, State.Ready));
    }

    /// <summary>Whoever waits for a video hears of the reward before it is gone, whatever became of it.</summary>
    private void End(Placement place, int showing, AdvertAnswer answer)
    {
        if (IsDisposed || place.Showing != showing || place.State != State.Shown)
            return;
        if (answer != AdvertAnswer.Fail && place.IsVideo)
        {
            var result = answer == AdvertAnswer.Done ? RewardResult.RewardCompleted : RewardResult.RewardCanceled;
            Post(() => m_rewardResult?.Invoke(place.Name, result, ""));
        }

        Change(place, answer == AdvertAnswer.Fail ? State.Failed : State.Hidden);
        Post(() => Change(place, State.Ready), RestSeconds);
    }

    private void Change(Placement place, State state)
    {
        place.State = state;
        Post(() => m_stateChanged?.Invoke(place.Name, state));
    }

    private void Post(Action callback, double seconds = 0) => Application.Post(() =>
    {
        if (!IsDisposed)
            callback();
    }, seconds);

    private Placement Find(string placement)
    {
        ThrowIfDisposed();
        return m_placements.GetValueOrDefault(placement ?? "") ?? throw new ArgumentException(placement + " is not a valid placement identifier");
    }

    private sealed class Placement(string name, RectangleF? area)
    {
        public string Name { get; } = name;
        public RectangleF? Area { get; } = area;
        public bool IsVideo { get; } = area == null;

        /// <summary>Until it is ready there is nothing to show, as after it was hidden.</summary>
        public State State { get; set; } = State.Hidden;

        public int Showing { get; set; }
    }
}
