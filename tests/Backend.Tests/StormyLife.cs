using Plumora.Game;
using Plumora.Game.Player;

namespace Plumora.Backend;

/// <summary>How somebody gets along on a <see cref="StormyWay"/>, with a game that may be killed at any moment.</summary>
internal static class StormyLife
{
    private const int MostTries = 300;

    extension(GameStage device)
    {
        /// <summary>Until the server has heard of everything.</summary>
        public void ExchangeAll()
        {
            for (int i = 0; device.Sync() != GameRequestError.NoError || device.Inventory.OpHistory.Any() || device.Inventory.OpUpdateHistory.Any(); i++)
            {
                Assert.True(i < MostTries, "the server never heard of everything");
                // After a lost request the game rests for a moment.
                device.World.Step(1);
            }
        }

        /// <summary>Asks until an answer gets through.</summary>
        public T AskOnAndOn<T>(Action<Action<GameRequestError, T?>> ask)
            where T : class
        {
            while (true)
            {
                (bool isOver, T? answer) = (false, null);
                ask((error, response) => (isOver, answer) = (true, error == GameRequestError.NoError ? response : null));
                device.WaitFor(() => isOver);
                if (answer != null)
                    return answer;
            }
        }

        /// <summary>Some frames pass. Answers whether they were the last ones of this run, which happens once in so many times.</summary>
        public bool IsKilledSoon(Random chance, int mostFrames, int onceIn)
        {
            for (int frame = chance.Next(mostFrames); frame >= 0; frame--)
            {
                device.World.Step(0.001);
                Thread.Sleep(1);
            }

            return chance.Next(onceIn) == 0;
        }
    }
}
