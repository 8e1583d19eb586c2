using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using srv;

namespace Plumora.Backend.Races;

/// <summary>Boards that a player joins by hand, of races and of parties. The event's record knows enough of them to lay them anew.</summary>
internal static class JoinedBoards
{
    extension(Visit visit)
    {
        /// <summary>The player waits for the others until the queue has ended.</summary>
        public void JoinBoard(BoardKind kind, string id, MiniEventInfo info, long end)
        {
            (info.boardStart, info.boardPoints) = (visit.QueueEnd, 0);
            visit.FindJoined(kind, id, info, end);
            visit.Own<JoinGifts>().owed++;
        }

        /// <summary>If it is lost, it comes back with what the player had there. None if versions before have written the record.</summary>
        public Boards.Board? FindJoined(BoardKind kind, string id, MiniEventInfo info, long end)
        {
            if (visit.FindBoard(id) is not { } board)
            {
                if (info.boardStart == 0)
                    return null;
                board = visit.Join(kind, id, info.boardStart, end);
            }

            // An old copy of the server's file has the board with less than the game knows.
            visit.RaiseScore(board, info.boardPoints);
            (info.boardStart, info.boardPoints) = (board.start, visit.FindSeat(board)?.score ?? 0);
            return board;
        }
    }
}
