/*
 * Takes the level to set up and reads the pre-game booster, gift, streak and tutorial fields into
 * discards.
 */
namespace Plumora.Board;

public partial class CrumbixGameLogic
{
    protected virtual void InitializeLevel(Level level)
    {
        _ = (m_isPyrraAndVexelPreGameBooster, m_isThudraPreGameBooster, m_isPyrraVexelThudraPreGameBooster);
        _ = (m_giftHeroes, m_giftExtraTurns, m_streakHeroes, m_levelHasTutorial);
        throw new NotImplementedException();
    }
}
