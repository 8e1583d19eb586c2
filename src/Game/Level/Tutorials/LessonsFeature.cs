using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The lessons of the first levels, each under the name of its level.</summary>
public sealed partial class LessonsFeature : Feature, IHasLevelTutorials
{
    public Template? FindTutorial(string levelName) => s_lessons.GetValueOrDefault(levelName);

    /// <summary>A level's lesson with the records of its turns. The id is the one in the log of play.</summary>
    internal static Template Lesson<T>(string id, Action<T> dress, params Match3Tutorial.TurnData[] turns) where T : Match3Tutorial, new() =>
        new("Tutorial " + id, made =>
        {
            made.Tag = Match3Tutorial.LessonTag;
            var lesson = made.Add(new T { m_tutorialIdForAnalytics = id, turns = turns });
            dress(lesson);
        });

    internal static Template Lesson<T>(string id, params Match3Tutorial.TurnData[] turns) where T : Match3Tutorial, new() =>
        Lesson<T>(id, static _ => { }, turns);
}
