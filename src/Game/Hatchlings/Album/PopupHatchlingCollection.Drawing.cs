using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>While a page is looked at, those beside it are drawn where nobody sees it: then turning to them doesn't stutter.</summary>
public sealed partial class PopupHatchlingCollection
{
    private const float OutOfView = 9000;
    private const int MostFramesToDraw = 60;

    private readonly HashSet<string> m_drawnRooms = [];
    private Routine? m_drawing;

    private void DrawNeighbours()
    {
        m_drawnRooms.Add(m_roomId);
        m_drawing?.Stop();
        m_drawing = StartRoutine(CoDrawNeighbours());
    }

    private IEnumerator CoDrawNeighbours()
    {
        var aside = Object.Parent!.AddBox("Pages to come").At(OutOfView, 0);
        try
        {
            var rooms = RoomsOfTab;
            int shown = CalculateLocalRoomIndex(m_roomId);
            foreach (int step in (int[])[1, -1])
            {
                var room = rooms[(shown + step + rooms.Count) % rooms.Count];
                if (m_drawnRooms.Contains(room.roomId))
                    continue;
                yield return null;
                foreach (var model in LookAhead(room))
                {
                    var card = CollectionScreenHatchling.Card.Copy<CollectionScreenHatchling>(aside);
                    card.Setup(model, true);
                    yield return null;
                    for (int frame = 0; frame < MostFramesToDraw && !Pictures.Prepare(aside); frame++)
                        yield return null;
                    card.Object.Remove();
                }

                m_drawnRooms.Add(room.roomId);
            }
        }
        finally
        {
            aside.Remove();
        }
    }

    /// <summary>Who is new there is of interest only when the page is opened.</summary>
    private List<CollectionScreenHatchling.Model> LookAhead(RoomModel room)
    {
        var news = (m_latestInvitableHatchling, m_latestHatchlingWithNewOutfits);
        var models = ListHatchlings(room);
        (m_latestInvitableHatchling, m_latestHatchlingWithNewOutfits) = news;
        return models;
    }
}
