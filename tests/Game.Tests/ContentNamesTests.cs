using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game;

/// <summary>Many people write content side by side. A name that two of them chose would hide one's work without a word.</summary>
public sealed class ContentNamesTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("content").FullName;
    private readonly List<string> m_errors = [];

    public ContentNamesTests() => Log.Sink = (severity, line) =>
    {
        if (severity == LogSeverity.Error)
            m_errors.Add(line);
    };

    public void Dispose()
    {
        Log.Sink = null;
        Directory.Delete(m_folder, recursive: true);
    }

    [Fact]
    public void No_name_stands_twice_in_the_games_content()
    {
        using var world = ReadAll(ContentFiles.Default);
        Assert.True(m_errors.Count == 0, string.Join('\n', m_errors));
    }

    [Fact]
    public void A_name_that_stands_twice_is_told_with_both_files_and_the_first_holds()
    {
        Write("sounds/", """{ "tap": {} }""", """{ "tap": { "like": "tap" } }""");
        Write("particles/", """{ "puff": { "most": 1 } }""", """{ "puff": { "most": 2 } }""");
        Write("figures/puppet/", """{ "skins": { "plain": {} }, "animations": { "NOD": { "length": 1 } } }""",
            """{ "skins": { "plain": {} }, "animations": { "NOD": { "length": 2 }, "BOW": { "like": "NOD" } } }""");
        File.WriteAllText(Path.Combine(m_folder, "figures/puppet.json"), "{}");
        Write("localization/", "<texts><text><text_id>TID_A</text_id><en-EN>one</en-EN></text></texts>",
            "<texts><text><text_id>TID_A</text_id><en-EN>two</en-EN></text></texts>", ".xml");
        Write("config/", """{ "gameConfig": { "maxLivesCount": 1, "boosterPrices": [{ "boosterType": "BoosterHammer" }] } }""",
            """{ "gameConfig": { "maxLivesCount": 2, "boosterPrices": [{ "boosterType": "BoosterHammer" }] }, "gameConfg": {} }""");

        using var world = ReadAll(new ContentFiles(m_folder));
        string[] twice =
        [
            "SoundBank :: a sound stands twice: tap, in sounds/a.json and in sounds/b.json",
            "ParticleData :: an effect stands twice: puff, in particles/a.json and in particles/b.json",
            "FigureReader :: puppet's animation stands twice: NOD, in figures/puppet/a.json and in figures/puppet/b.json",
            "FigureReader :: puppet's skin stands twice: plain, in figures/puppet/a.json and in figures/puppet/b.json",
            "Localization data contains duplicate key: TID_A, in localization/a.xml and in localization/b.xml",
            "BuiltInConfig :: a value stands twice: gameConfig.maxLivesCount, in config/a.json and in config/b.json",
            "BuiltInConfig :: a value stands twice: gameConfig.boosterPrices[boosterType, BoosterHammer], in config/a.json and in config/b.json",
            "BuiltInConfig :: config/b.json adds to gameConfg, which is no record",
        ];
        Assert.Equal(twice, m_errors);
        Assert.Equal((1, 1f, "one"), (ParticleData.Get("puff")!.Most, FigureLibrary.Get("puppet")!.FindAnimation("BOW")!.Length, Localizer.Localize("TID_A")));
    }

    [Fact]
    public void Further_files_add_to_a_record_behind_its_own_entries()
    {
        Write("config/", """{ "masterConfig": { "levelsCount": 9 }, "gameConfig": { "coinsPerUnusedBird": [3], "offlineGachaConfig": { "maxLevel": 7 } } }""",
            """{ "calendar": { "raid": "monday" } }""");
        File.WriteAllText(Path.Combine(m_folder, "config/gameConfig.json"),
            """{ "coinsPerUnusedBird": [1, 2], "offlineGachaConfig": { "rewardList": [] }, /* lives */ "maxLivesCount": 5 }""");
        var config = new BuiltInConfig(new ContentFiles(m_folder));
        Assert.Equal("""{"coinsPerUnusedBird":[1,2,3],"offlineGachaConfig":{"rewardList":[],"maxLevel":7},"maxLivesCount":5}""", config.Read("gameConfig"));
        Assert.Equal(("""{"levelsCount":9}""", """{"raid":"monday"}""", "{}"), (config.Read("masterConfig"), config.Read("calendar"), config.Read("gameData")));
        Assert.Empty(m_errors);
    }

    private static World ReadAll(ContentFiles content)
    {
        var world = new World { OnFault = (_, fault) => throw fault, Content = content };
        _ = new SoundBank(content);
        _ = ParticleData.Names;
        foreach (string path in content.List("figures", ".json").Where(path => path.Count(letter => letter == '/') == 1))
            FigureLibrary.Get(Path.GetFileNameWithoutExtension(path));
        foreach (string path in content.List("animators", ".json"))
            AnimatorData.Get(path["animators/".Length..^".json".Length]);
        new SceneObject("Localizer").Add<Localizer>();
        _ = BuiltInConfig.Current;
        return world;
    }

    private void Write(string folder, string first, string second, string ending = ".json")
    {
        Directory.CreateDirectory(Path.Combine(m_folder, folder));
        File.WriteAllText(Path.Combine(m_folder, folder, "a" + ending), first);
        File.WriteAllText(Path.Combine(m_folder, folder, "b" + ending), second);
    }
}
