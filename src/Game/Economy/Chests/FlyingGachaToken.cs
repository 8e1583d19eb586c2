/*
 * Builds one flying object that can look like four different keys: the template lays four icons of
 * equal size on one spot over a glow. The template itself hides none of them, so a caller picks
 * one through ShowSeasonKey, or calls HideAll and switches on a public icon.
 */
using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>A key on its way to the chests, or whatever else flies in its place.</summary>
public sealed class FlyingGachaToken : Component
{
    public SceneObject keyNormal = null!;
    public SceneObject keyHard = null!;
    public SceneObject keySeasonNormal = null!;
    public SceneObject keySeasonHard = null!;

    public static Template Template { get; } = new("Flying key", static made =>
    {
        made.AddPicture("Glow", "ui/glow", Color.FromHex("FFE9A8")).Sized(340, 340);
        made.Add(new FlyingGachaToken
        {
            keyNormal = AddKey(made, "IconNormal", "icons/gacha_token"),
            keyHard = AddKey(made, "IconGood", "icons/gacha_token_good"),
            keySeasonNormal = AddKey(made, "IconSeason", "icons/key_season_standard"),
            keySeasonHard = AddKey(made, "IconSeasonGood", "icons/key_season_grand"),
        });
    }, isRect: true);

    /// <summary>
    /// The glow is left on, so whatever is shown next still has its shine.
    /// </summary>
    public void HideAll()
    {
        keyNormal.SetActive(false);
        keyHard.SetActive(false);
        keySeasonNormal.SetActive(false);
        keySeasonHard.SetActive(false);
    }

    /// <summary>
    /// Everything is hidden first, otherwise a token used before could show two keys at once.
    /// </summary>
    public void ShowSeasonKey()
    {
        HideAll();
        keySeasonNormal.SetActive(true);
    }

    private static SceneObject AddKey(SceneObject made, string name, string icon) => made.AddPicture(name, icon).Sized(160, 160).Object;
}
