namespace Plumora.Game.Services;

public sealed partial class HatchServices
{
    public void HideAds(string placement) { }
}
