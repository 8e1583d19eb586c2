using System.Collections;
using System.Reflection;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Templates are authored by names: a misspelt one shows nothing, plays nothing, and nobody is told.</summary>
public sealed class TemplateNamesTests : IDisposable
{
    private readonly LevelStage m_stage = new("1 2 1\n2 3 2\n1 4 1");

    private static Match3GameData Data => Match3GameData.Instance!;

    /// <summary>Kinds that only stand for others until the level is built, and the booster that is no piece.</summary>
    private static bool IsOnBoard(TileObject.Type type) =>
        type is not (TileObject.Type.Empty or TileObject.Type.MatchableRandom or TileObject.Type.MatchableRandom1
            or TileObject.Type.MatchableRandom2 or TileObject.Type.MatchableRandom3 or TileObject.Type.StaticRandom or TileObject.Type.Hammer);

    [Fact]
    public void Everything_that_templates_name_exists()
    {
        var bank = new SoundBank(ContentFiles.Default);
        var missing = new SortedSet<string>();
        var types = Enum.GetValues<TileObject.Type>().Where(IsOnBoard).ToList();
        var templates = types.Select(type => Data.GetTileObjectViewTemplate(type)!)
            .Concat(Data.m_heroesLaunching.Select(info => info.viewTemplate)).Distinct();
        foreach (var template in templates)
        {
            // Only looked at: hidden, so that nothing of it runs.
            var piece = new SceneObject("Hidden") { ActiveSelf = false };
            var copy = template.Copy(piece);
            var figures = copy.GetAllBelow<Figure>(includeHidden: true);
            foreach (var component in copy.GetAllBelow<Component>(includeHidden: true))
            {
                if (component is Picture { Sprite: null } picture && picture.Object.ActiveSelf && picture.Name is not ("Content" or "Picture"))
                    missing.Add($"{template.Name}: picture of {picture.Name}");
                foreach (var field in component.GetType().GetFields())
                {
                    foreach (string name in TextsOf(field.GetValue(component)))
                    {
                        bool isThere = IsAnimation(field) ? figures.Exists(figure => figure.Data!.FindAnimation(name) != null)
                            : field.Name == "m_skins" ? figures.Exists(figure => figure.Data!.FindSkin(name) != null)
                            : !IsSound(field) || bank.FindRecipe(name) != null;
                        if (!isThere)
                            missing.Add($"{template.Name}: {component.GetType().Name}.{field.Name} {name}");
                    }
                }
            }
        }

        Assert.Empty(missing);
    }

    public void Dispose() => m_stage.Dispose();

    private static bool IsAnimation(FieldInfo field) => field.Name.StartsWith("m_anim", StringComparison.Ordinal);

    private static bool IsSound(FieldInfo field) =>
        field.Name.Contains("audioEvent", StringComparison.OrdinalIgnoreCase) || field.Name.StartsWith("m_sound", StringComparison.Ordinal);

    private static IEnumerable<string> TextsOf(object? value) => value switch
    {
        string text => text.Length > 0 ? [text] : [],
        IEnumerable texts => texts.OfType<string>().Where(text => text.Length > 0),
        _ => [],
    };
}
