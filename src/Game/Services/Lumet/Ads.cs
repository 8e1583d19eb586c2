using Plumora.Board;

namespace Lumet;

/// <summary>Adverts and promotion pages in named places. The adverts are pretend ones.</summary>
public sealed class Ads(Session session) : LumetService(session)
{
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
        Add(placement, new System.Drawing.RectangleF(x, y, width, height));

    /// <summary>Answers whether the place shows its advert now.</summary>
    public bool Show(string placement)
    {
        Find(placement);
        return false;
    }

    public void Hide(string placement) => Find(placement);

    public void SetStateChangedHandler(Action<string, State> handler) => m_stateChanged = handler;

    public void SetRewardResultHandler(Action<string, RewardResult, string> handler) => m_rewardResult = handler;

    public void SetNewContentHandler(Action<string, int> handler) => m_newContent = handler;

    public void TrackEvent(string placement, EventType type, string id)
    {
        ThrowIfDisposed();
        Log.Info($"{type} {id} {m_stateChanged}{m_rewardResult}{m_newContent}");
    }

    public void StartSession()
    {
    }

    private void Add(string placement, System.Drawing.RectangleF? area)
    {
        ThrowIfDisposed();
        if (string.IsNullOrEmpty(placement))
            throw new ArgumentException("Placement identifier cannot be null or empty", nameof(placement));
        m_placements.TryAdd(placement, new Placement(area));
    }

    private Placement Find(string placement)
    {
        ThrowIfDisposed();
        return m_placements.GetValueOrDefault(placement ?? "") ?? throw new ArgumentException(placement + " is not a valid placement identifier");
    }

    private sealed record Placement(System.Drawing.RectangleF? Area);
}
