using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Backend.Boards;

/// <summary>
/// What is kept of a board: when it runs, and the players on it. Everybody else follows from its key, so that nobody needs to be stored.
/// </summary>
public sealed class Board : IJsonOnDeserialized
{
    public string kind = "";

    /// <summary>Where it is kept, and whom it is filled with.</summary>
    public string key = "";

    public int league;

    /// <summary>In ms. Nobody's levels count before the first or after the last.</summary>
    public long start, end;

    /// <summary>In ms: after this time every seat is taken. 0 where its kind alone says when.</summary>
    public long filling;

    /// <summary>Somebody whose game had told all that it had to has seen how it ended: from now on nothing moves.</summary>
    public bool isFinal;

    public List<Seat> players = [];

    /// <summary>What testers have given to somebody who is made up, by seat.</summary>
    public Dictionary<int, int> given = [];

    public bool Exists => key.Length > 0;

    /// <summary>Without its kind nobody knows what it counts: it is as lost as one of which nothing can be read.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (Exists && !BoardVisits.HasKind(this))
            throw new JsonException("No such kind of board");
    }

    /// <summary>A player on their seat, as others see them.</summary>
    public sealed class Seat
    {
        public int number;
        public string playerId = "";
        public int nameSeed;
        public int imageSeed;
        public bool hasPass;
        public int score;
    }
}
