using Plumora.Board;
using Plumora.Engine;
using TurnData = Plumora.Game.Level.Match3Tutorial.TurnData;

namespace Plumora.Game.Level;

public sealed partial class LessonsFeature
{
    private static readonly Dictionary<string, Template> s_lessons = new()
    {
        ["c_swap"] = Lesson<Match3Tutorial_1_intro>("m1", Move("4,4 > 4,3", "2,3 3,3 4,3 4,4")),
        ["c_bird"] = Lesson<Match3Tutorial_2_intro>(
            "m2",
            Move("4,4 > 4,3", "2,3 3,3 4,3 5,3 4,4"),
            Move("4,3 > 5,3", "4,3 5,3 6,3 7,3 8,3", DirFlags.Right)),
        ["c_corner"] = Lesson<Match3Tutorial>(
            "m3",
            UseTop,
            Move("4,3 > 3,3", "1,3 2,3 3,3 4,3 3,4 3,5", text: "TID_M3TUT3_1"),
            Move("3,3 > 4,3 3,4 2,3 3,2", "0,3 1,3 2,3 3,3 4,3 5,3 6,3 7,3 3,0 3,1 3,2 3,4 3,5 3,6 3,7", text: "TID_M3TUT3_2")),
        ["c_five"] = Lesson<Match3Tutorial>(
            "m4",
            UseTop,
            Move("3,4 > 3,3", "1,3 2,3 3,3 4,3 5,3 3,4", text: "TID_M3TUT4_1"),
            Move("3,3 > 4,3", "3,3 4,2 5,2 6,2 7,2 4,3 5,3 6,3 7,3 4,4 5,4 6,4 7,4", text: "TID_M3TUT4_2")),
        ["c_flock"] = Lesson<Match3Tutorial_ClearAllBirds>("m5", Light("2,2 6,2 4,4 2,6 6,6")),
        ["c_coconuts"] = Lesson<Match3Tutorial>("m6", UseTop, Move("4,4 > 4,5", "3,5 4,5 5,5 4,4 3,6 5,6", text: "TID_M3TUT6_1")),
        ["c_pigs"] = Lesson<Match3Tutorial_7_intro>("m7", Light("3,1 5,3 2,5"), Move("7,3 > 6,3", "5,3 6,2 6,3 6,4 7,3")),
        ["c_square"] = Lesson<Match3Tutorial>(
            "m8",
            UseTop,
            Move("3,5 > 2,5", "1,5 2,5 3,5 1,6 2,6", text: "TID_M3TUT8_1"),
            Move("2,5 > 3,5 2,6 1,5 2,4", "2,5 3,5", text: "TID_M3TUT8_2")),
        ["c_fuse"] = Lesson<Match3Tutorial_10_intro>("m10", Move("3,4 > 3,3", "1,3 2,3 3,3 3,4 4,3")),
        ["c_windmill"] = Lesson<Match3Tutorial>("m11", UseTop, Move("4,4 > 3,4 4,5 5,4 4,3", "4,4 3,4 4,5 5,4 4,3", text: "TID_M3TUT11_1")),
        ["c_mud"] = Lesson<Match3Tutorial_12_intro>(
            "m12", Light("1,2 2,2 3,2 5,2 6,2 7,2 2,3 3,3 5,3 1,4 2,4 3,4 5,4 6,4 7,4 1,5 2,5 3,5 5,5 6,5 7,5")),
        ["c_goo"] = Lesson<Match3Tutorial_14_intro>("m14", Move("3,3 > 3,2", "1,2 2,2 3,2 4,2 3,3")),
        ["c_frog"] = Lesson<Match3Tutorial_Frog>("m15", Light("2,5 6,5")),
        ["c_gems"] = Lesson<Match3Tutorial_Gemblock>("m16", Move("5,4 > 5,3", "3,3 4,3 5,3 5,4 4,2")),
        ["c_moves"] = Lesson<Match3Tutorial_ExtraMoves>("m17", Move("4,4 > 4,3", "2,3 3,3 4,3 4,4 2,2")),
        ["c_fish"] = Lesson<Match3Tutorial_19_intro>("m19", Move("4,4 > 4,3", "2,3 3,3 4,3 4,4 5,3")),
        ["c_lagoon"] = Lesson<Match3Tutorial_ChainedBasket>("m20", Light("1,7 7,7 4,6 4,2")),
        ["c_marbles"] = Lesson<Match3Tutorial_GemMarble>("m21", Light("3,1 5,1 2,2 6,2 1,3 7,3 1,5 7,5 2,6 6,6 3,7 5,7")),
        ["c_crates"] = Lesson<Match3Tutorial_23_intro>("m23"),
        ["c_vortex"] = Lesson<Match3Tutorial_watervortex>(
            "m24", Light("0,1 1,1 2,1 3,1 4,1 5,1 6,1 7,1 8,1 0,5 1,5 2,5 3,5 4,5 5,5 6,5 7,5 8,5")),
        ["c_ice"] = Lesson<Match3Tutorial_Ice>("m25"),
        ["c_nest"] = Lesson<Match3Tutorial_BombEggs>(
            "m26", Light("2,4 3,4 2,5 3,5"), Move("3,2 > 3,3", "1,3 2,3 3,3 3,2 2,4 3,4 2,5 3,5")),
        ["c_grandhog"] = Lesson<Match3Tutorial_Grandhog>("m30", Light("3,4 4,4 5,4 3,5 4,5 5,5 0,4 8,4 4,2 4,6")),
        ["c_mushrooms"] = Lesson<Match3Tutorial_Mushroom>("m33", Move("4,4 > 4,3")),
        ["c_vacuum"] = Lesson<Match3Tutorial_VacuumPig>("m34"),
        ["c_portals"] = Lesson<Match3Tutorial_Portal>(
            "m35", static lesson => lesson.arrowRoot = PortalArrows.Template.Copy(lesson.Object), Light("0,6 3,6 6,6 3,5 0,4 3,4 6,4"), Move("6,4 > 6,3", "4,3 5,3 6,3 6,4")),
        ["c_truffle"] = Lesson<Match3Tutorial_TruffleHog>("m37"),
        ["c_grass"] = Lesson<Match3Tutorial_Grass>(
            "m38",
            static lesson =>
            {
                lesson.m_customCharacter = true;
                lesson.tutorialPyrraSprite = Pictures.Get("lessons/speaker_pyrra");
                lesson.tutorialVexelSprite = Pictures.Get("lessons/speaker_vexel");
                lesson.tutorialThudraSprite = Pictures.Get("lessons/speaker_thudra");
            },
            Light("4,3 3,4 5,4"),
            Move("4,5 > 4,4", "2,4 3,4 4,4 5,4 4,5"),
            Move("4,4 > 5,4", "1,4 2,4 3,4 4,4 5,4 6,4 7,4", DirFlags.Right),
            Move("1,3 > 2,3", "0,3 1,3 2,3 3,3 4,3 5,3 6,3 7,3", DirFlags.Right),
            Move("0,2 > 1,2", "0,2 1,2 2,2 3,2 4,2 5,2 6,2", DirFlags.Right)),
        ["c_rolls"] = Lesson<Match3Tutorial_GrassRoll>(
            "m39", Move("1,7 > 2,7", "2,5 2,6 2,7 1,7 1,6"), Move("0,4 > 1,4", "0,4 1,3 1,4 1,5 1,6")),
        ["c_summit"] = Lesson<Match3Tutorial_Level40>("m40", Light("4,8 3,7 4,7 5,7 2,6 3,6 4,6 5,6 6,6")),
        ["c_bellyflop"] = Lesson<Match3Tutorial_ClearPyrra>("m44", Light("1,4 7,4 4,8")),
        ["c_limpets"] = Lesson<Match3Tutorial_Metal_Intro>("m47", Light("2,2 6,2 2,3 6,3 2,5 6,5 2,6 6,6")),
        ["c_hoppers"] = Lesson<Match3Tutorial_spawner_tile>("m53", Light("3,8 5,8 1,7 7,7 0,5 8,5")),
        ["c_fourwinds"] = Lesson<Match3Tutorial_ClearVexel>("m57", static lesson => LetSpeak(lesson, "vexel"), Light("5,2 2,3 6,5 3,6")),
        ["c_shootingstar"] = Lesson<Match3Tutorial_ClearThudra>("m91", static lesson => LetSpeak(lesson, "thudra"), Light("4,8")),
    };

    /// <summary>The large bird at the lower edge would sit on the shown move.</summary>
    private static void UseTop(Match3Tutorial lesson) => lesson.m_useTopLayout = true;

    /// <summary>Pyrra speaks wherever nobody else is named.</summary>
    private static void LetSpeak(Match3Tutorial lesson, string bird) =>
        (lesson.m_characterOverride, lesson.m_characterSprite) = (true, Pictures.Get("lessons/speaker_" + bird));

    /// <summary>
    /// The finger shows this move, and no other cells can be touched. More cells may follow, for a piece that can be dragged anywhere.
    /// </summary>
    internal static TurnData Move(string move, string lit = "", int directions = 0, string? text = null) => new()
    {
        forcedMoves = [.. Cells(move.Replace(">", ""))],
        highlightedTiles = [.. Cells(lit)],
        heroAllowedDirectionMask = directions,
        m_overlayText = text,
    };

    /// <summary>Something to look at.</summary>
    internal static TurnData Light(string lit) => new() { highlightedTiles = [.. Cells(lit)] };

    private static IEnumerable<IntVec2> Cells(string cells) =>
        cells.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static cell => cell.Split(',')).Select(static cell => new IntVec2(int.Parse(cell[0]), int.Parse(cell[1])));
}
