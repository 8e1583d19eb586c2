using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>A key on its way to the chests, or whatever else flies in its place.</summary>
public sealed class FlyingGachaToken : Component
{
    private static readonly (string Name, string Icon)[] s_keys =
    [
        ("IconNormal", "icons/gacha_token"), ("IconGood", "icons/gacha_token_good"),
        ("IconHelp", "icons/gacha_token_help"), ("IconSeasonAds", "icons/gacha_token_season_ads"),
    ];

    public static Template Template { get; } = new("Flying key", static made =>
    {
        made.Add<FlyingGachaToken>();
        made.AddPicture("Glow", "ui/glow", Color.FromHex("FFE9A8")).Sized(340, 340);
        foreach (var (name, icon) in s_keys)
            made.AddPicture(name, icon).Sized(160, 160);
    }, isRect: true);

    public void HideAll()
    {
        foreach (var (name, _) in s_keys)
            Object.Find(name)!.SetActive(false);
    }

    public void Show(string name) => Object.Find(name)!.SetActive(true);
}
