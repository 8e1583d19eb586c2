namespace Plumora.Game.Level;

/// <summary>The truffle hog. Boosters rest until the player has met him.</summary>
public sealed class Match3Tutorial_TruffleHog : Match3Tutorial
{
    private bool m_hasDimmedBoosters;

    private static IEnumerable<IngameBoosterButton> Boosters =>
        GameHUD.Instance is { } hud
            ? new IngameBoosterButton?[] { hud.m_hammerPowerUpButton, hud.m_powerUpButton, hud.m_colorRemoverPowerUpButton }.OfType<IngameBoosterButton>()
            : [];

    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_TRUFFLE_HOG_TUT1");
            DimBoosters();
        },
        static () => { },
        () => TextOnTop("TID_TRUFFLE_HOG_TUT2"),
        UndimBoosters);

    protected override void OnDestroyed()
    {
        UndimBoosters();
        base.OnDestroyed();
    }

    private void DimBoosters()
    {
        m_hasDimmedBoosters = true;
        foreach (var booster in Boosters)
        {
            booster.DimForTutorial();
            booster.IsBoosterTutorial = true;
        }
    }

    private void UndimBoosters()
    {
        if (!m_hasDimmedBoosters)
            return;
        m_hasDimmedBoosters = false;
        foreach (var booster in Boosters)
        {
            booster.IsBoosterTutorial = false;
            booster.UndimAfterTutorial();
            booster.RefreshCounter();
        }
    }
}
