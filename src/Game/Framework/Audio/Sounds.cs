namespace Plumora.Game.Framework;

public static class Sounds
{
    /// <summary>The common button sound.</summary>
    public static void ButtonPress() => AudioWrapper.Instance.PostEvent("ui_select");
}
